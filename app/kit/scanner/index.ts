export { QRScanner, useQRScannerCopy } from './QRScanner'
export { useCamera } from './useCamera'
export { useCodeSearch, useIsLeft } from './useCodeSearch'
