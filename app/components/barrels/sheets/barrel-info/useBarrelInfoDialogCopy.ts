/*
 * Looks up the texts of the barrel info sheet anew on each call.
 */
import { t } from '@/app/core/texts'

export const useBarrelInfoDialogCopy = () => ({
  titleLabel: t('general.barrelInfoDialog.title'),
  changeFillLevelCtaLabel: t('general.barrelInfoDialog.changeFillLevelCta'),
  closeCtaLabel: t('general.barrelInfoDialog.closeCta'),
})
