import type { StyleProp, ViewStyle } from 'react-native'
import { BarrelsAvailableCard } from '@/app/components/home-cards'
import { useFacilityPickupScreenCopy } from './useFacilityPickupScreenCopy'

type BarrelsReadyToPickupAtFacilityProps = { count: number; onPress?: () => void; style?: StyleProp<ViewStyle> }

/** How many barrels still stand in the pickup zone. */
export function BarrelsReadyToPickupAtFacility({ count, ...card }: BarrelsReadyToPickupAtFacilityProps) {
  const copy = useFacilityPickupScreenCopy()
  return <BarrelsAvailableCard count={count} label={copy.emptyBarrelsLabel(count)} {...card} />
}
