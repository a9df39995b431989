/*
 * Labels the shared card with the count of barrels waiting at the facility; the count goes into
 * both number and text, and the other props pass through.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { BarrelsAvailableCard } from '@/app/components/home-cards'
import { t } from '@/app/core/texts'

type BarrelsReadyToPickupAtFacilityProps = { count: number; onPress?: () => void; style?: StyleProp<ViewStyle> }

/** How many barrels still stand in the pickup zone. */
export function BarrelsReadyToPickupAtFacility({ count, ...card }: BarrelsReadyToPickupAtFacilityProps) {
  const label = t('facility.pickupBarrels.emptyBarrelsAtFacilityTitle', { count })
  return <BarrelsAvailableCard count={count} label={label} {...card} />
}
