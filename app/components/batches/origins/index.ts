export { OriginCard } from './OriginCard'
export { OriginDialog, useOriginDialogController } from './OriginDialog'
export { type BatchOrigin, readBatchOrigin } from './readBatchOrigin'
