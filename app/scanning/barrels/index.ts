export { BarrelDoubleScanAction, type ScanListOptions } from './scanList'
export { useBarrelScanList } from './useBarrelScanList'
