export { DryingTableBatches, DryingTableInfo } from './DryingTableInfo'
