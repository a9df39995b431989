export { BarrelDoubleScanAction, type ListStep, type ScanListOptions } from './scanList'
export { useBarrelScanList } from './useBarrelScanList'
