export { QRScanner, useQRScannerCopy } from './QRScanner'
export { useCamera } from './useCamera'
