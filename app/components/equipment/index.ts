export { EquipmentList, type RowFlash } from './EquipmentList'
export { EquipmentRow } from './EquipmentRow'
export { EquipmentScanTitle } from './EquipmentScanTitle'
