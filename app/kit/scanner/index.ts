export { QRScanner } from './QRScanner'
export { useCamera } from './useCamera'
export { useQRScannerCopy } from './useQRScannerCopy'
