/*
 * Supplies one title for each value of `BarrelRejectionType`, keyed by that value.
 */
import { t } from '@/app/core/texts'

export const useBarrelRejectedDialogCopy = () => ({
  titleLabels: {
    contextMismatch: t('general.barrelRejectedDialog.contextMismatchTitle'),
    locked: t('general.barrelRejectedDialog.lockedTitle'),
  },
})
