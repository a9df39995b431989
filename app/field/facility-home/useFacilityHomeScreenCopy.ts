/*
 * Looks up the texts of the facility home, passing the facility's name, which may be undefined,
 * into the title.
 */
import { t } from '@/app/core/texts'

export const useFacilityHomeScreenCopy = (facilityName: string | undefined) => ({
  leaveLabel: t('common.leave'),
  titleLabel: t('facility.home.title', { facilityName }),
  subtitleLabel: t('facility.home.subtitle'),
  hintLabel: t('facility.home.hint'),
  pickupLabel: t('facility.home.pickupLabel'),
  pickupLabelSmall: t('facility.home.pickupLabelSmall'),
  deliverLabel: t('facility.home.deliverLabel'),
})
