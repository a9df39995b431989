/*
 * Supplies the double scan sheet's texts, with a label for each
 * `DoubleScanDialogChangeButtonType`, keyed by its value so that the dialog can index them
 * directly.
 */
import { t } from '@/app/core/texts'

export const useDoubleScanDialogCopy = () => ({
  titleLabel: t('general.doubleScanDialog.title'),
  subtitleLabel: t('general.doubleScanDialog.subtitle'),
  keepButtonLabel: t('general.doubleScanDialog.keepButton'),
  unscanButtonLabel: t('general.doubleScanDialog.unscanButton'),
  changeButtonLabels: {
    changeFillLevel: t('general.doubleScanDialog.changeFillLevelButton'),
    changeWeight: t('general.doubleScanDialog.changeWeightButton'),
  },
})
