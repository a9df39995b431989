export {
  BluetoothPermissionBlocked,
  ensureBluetoothPermission,
  ensureBluetoothScanPermission,
} from './bluetoothPermission'
export { imageCplConverter, textCplConverter } from './cpcl'
export * from './grn-label'
export { type MonochromeBitmap, renderMonochromeBitmap, shrinkImage } from './monochromeBitmap'
export { printerLabel } from './printerDevices'
export { QrCodeDialog, useQrCodeDialogController } from './QrCodeDialog'
export { buildQrCodeLabel, buildSignatureLabel } from './qrLabels'
export { qrModuleCount } from './qrModules'
export { useBluetoothBlockedAlert } from './useBluetoothBlockedAlert'
export { usePrinter } from './usePrinter'
export { ZebraPrinter } from './ZebraPrinter'
export { zplEscape } from './zpl'
