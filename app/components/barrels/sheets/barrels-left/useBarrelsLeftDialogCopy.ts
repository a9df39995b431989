/*
 * Supplies the sheet's texts; `count` is handed to the title alone, the other texts take no
 * parameter.
 */
import { t } from '@/app/core/texts'

export const useBarrelsLeftDialogCopy = (count: number) => ({
  titleLabel: t('general.barrelsLeftDialog.title', { count }),
  subtitleLabel: t('general.barrelsLeftDialog.subtitle'),
  backButtonLabel: t('general.barrelsLeftDialog.backButton'),
  finishButtonLabel: t('general.barrelsLeftDialog.finishButton'),
})
