/*
 * Supplies the mismatch texts. Both maps have the keys `empty` and `dirty`, but the dialog reads
 * them with different statuses: the subtitle with the known one, the confirm button with the
 * expected one.
 */
import { t } from '@/app/core/texts'

export const useConfirmStatusMismatchScanDialogCopy = () => ({
  titleLabel: t('general.confirmStatusMismatchScanDialog.title'),
  subtitleLabels: {
    empty: t('general.confirmStatusMismatchScanDialog.subtitleEmpty'),
    dirty: t('general.confirmStatusMismatchScanDialog.subtitleDirty'),
  },
  confirmButtonLabels: {
    empty: t('general.confirmStatusMismatchScanDialog.confirmButtonEmpty'),
    dirty: t('general.confirmStatusMismatchScanDialog.confirmButtonDirty'),
  },
  cancelButtonLabel: t('general.confirmStatusMismatchScanDialog.cancelButton'),
})
