/*
 * Gives the counter card its picture and title for delivered barrels.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { t } from '@/app/core/texts'
import { DeliveryHandsImage } from '@/app/kit/pictures'
import { CounterCard } from './CounterCard'

type BarrelsDeliveredCardProps = { barrelsCount?: number; onPress?: () => void; style?: StyleProp<ViewStyle> }

/**
 * A missing count becomes 0 here, so the card shows nothing delivered and can't be pressed.
 */
export function BarrelsDeliveredCard({ barrelsCount = 0, onPress, style }: BarrelsDeliveredCardProps) {
  return (
    <CounterCard
      count={barrelsCount}
      label={t('common.barrelsDeliveredCardTitle')}
      image={DeliveryHandsImage}
      onPress={onPress}
      style={style}
    />
  )
}
