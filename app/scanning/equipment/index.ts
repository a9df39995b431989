export { useDryingTableScan, useTumblerScan } from './useEquipmentScan'
