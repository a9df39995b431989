export { DryingTableBatches, DryingTableInfo } from './DryingTableInfo'
export {
  type DryingTableFlash,
  type DryingTableSelection,
  DryingTablesList,
  DryingTablesListMode,
  useDryingTablesListCopy,
} from './DryingTablesList'
export { DryingTableSectionSlider } from './section-slider/DryingTableSectionSlider'
export { dryingTableShrinkSizeTypes, isDryingTableSelectable } from './sectionRules'
export { DRYING_TABLES_ORDER, useSdkDryingTables } from './useSdkDryingTables'
