import { useModalController } from '@/app/kit/sheets'

type QrCodeDialogData = {
  title: string
  /** What the code says. */
  payload: string
  /** Stands under the code, on the display and on paper. */
  caption: string
}

export const useQrCodeDialogController = () => useModalController<QrCodeDialogData>()
export type QrCodeDialogController = ReturnType<typeof useQrCodeDialogController>
