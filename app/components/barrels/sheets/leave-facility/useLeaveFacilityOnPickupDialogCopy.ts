/*
 * Supplies the leave question's texts; `count` goes to the title only, the other three take no
 * parameter.
 */
import { t } from '@/app/core/texts'

export const useLeaveFacilityOnPickupDialogCopy = (count: number) => ({
  titleLabel: t('general.leaveFacilityOnPickupDialog.title', { count }),
  subtitleLabel: t('general.leaveFacilityOnPickupDialog.subtitle'),
  stayLabel: t('general.leaveFacilityOnPickupDialog.stayLabel'),
  leaveLabel: t('general.leaveFacilityOnPickupDialog.leaveLabel'),
})
