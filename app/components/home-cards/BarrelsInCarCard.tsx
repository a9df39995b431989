/*
 * Gives the counter card its picture and title for the barrels in the car. The count is passed on
 * even when undefined, and the card can't be pressed until it is above zero.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { t } from '@/app/core/texts'
import { FullCarImage } from '@/app/kit/pictures'
import { CounterCard } from './CounterCard'

type BarrelsInCarCardProps = { barrelsCount?: number; onPress?: () => void; style?: StyleProp<ViewStyle> }

/** A missing count is still on its way. */
export function BarrelsInCarCard({ barrelsCount, onPress, style }: BarrelsInCarCardProps) {
  return (
    <CounterCard
      count={barrelsCount}
      label={t('common.barrelsInCarCardTitle')}
      image={FullCarImage}
      onPress={onPress}
      style={style}
    />
  )
}
