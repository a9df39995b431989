export { BottomSheet } from './BottomSheet'
export { SheetHeader } from './SheetHeader'
export { afterSheetClose, type ModalController, SHEET_CLOSE_MS, useModalController } from './useModalController'
export { useModalControllerRef } from './useModalControllerRef'
