export { BatchTransferConfirm } from './BatchTransferConfirm'
export { MoistureInput, parseMoisture } from './MoistureInput'
export { MoveToBaggingDialog, useMoveToBaggingDialogController } from './MoveToBaggingDialog'
export { MoveToDryingDialog, useMoveToDryingDialogController } from './MoveToDryingDialog'
