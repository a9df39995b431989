/*
 * Labels the shared card with the count of barrels without cocoa; the count goes into both number
 * and text, while press handler and style pass through untouched.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { BarrelsAvailableCard } from '@/app/components/home-cards'
import { t } from '@/app/core/texts'

type EmptyBarrelsInCarCardProps = { count: number; onPress?: () => void; style?: StyleProp<ViewStyle> }

/** How many barrels without cocoa are still in the car. */
export function EmptyBarrelsInCarCard({ count, ...card }: EmptyBarrelsInCarCardProps) {
  return (
    <BarrelsAvailableCard
      count={count}
      label={t('facility.deliverEmpty.emptyBarrelsInCarTitle', { count })}
      {...card}
    />
  )
}
