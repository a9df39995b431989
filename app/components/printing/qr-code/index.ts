export { QrCodeDialog } from './QrCodeDialog'
export { useQrCodeDialogController } from './useQrCodeDialogController'
export { useQrCodeDialogCopy } from './useQrCodeDialogCopy'
