export { BarrelDoubleScanAction, type ListCommand, type ScanListOptions } from './scanList'
export { useBarrelScanList } from './useBarrelScanList'
