export { DryingTableBatches, DryingTableInfo } from './DryingTableInfo'
export { DRYING_TABLES_ORDER, useSdkDryingTables } from './useSdkDryingTables'
