/*
 * Looks up the pickup texts; the barrel label is a function, as it needs the count.
 */
import { t } from '@/app/core/texts'

export const useFacilityPickupScreenCopy = () => ({
  titleLabel: t('facility.pickupBarrels.headerTitle'),
  confirmCtaLabel: t('facility.pickupBarrels.confirmCta'),
  emptyBarrelsLabel: (count: number) => t('facility.pickupBarrels.emptyBarrelsAtFacilityTitle', { count }),
})
