export { RejectSilently } from './RejectSilently'
export { ScanScreen } from './ScanScreen'
export { ScanSheets } from './ScanSheets'
export { useScanning } from './useScanning'
