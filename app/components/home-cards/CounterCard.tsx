/*
 * Dresses the primary counter card in one of two looks, depending on whether there is anything to
 * count.
 */
import type { ImageSourcePropType, StyleProp, ViewStyle } from 'react-native'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { PrimaryCounterCard } from '@/app/kit/cards/PrimaryCounterCard'

type CounterCardProps = {
  count?: number
  label: string
  image: ImageSourcePropType
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** Leads to the barrels that it counts, when there are any. */
export function CounterCard({ count, label, image, onPress, style }: CounterCardProps) {
  const { colors } = useAppTheme()
  // Both 0 and undefined make it inactive: no arrow, no press, a transparent background and no
  // shadow. A count of 3 turns all of that around. The caller's `style` comes last and wins over
  // either look.
  const isActive = Boolean(count)
  const activeLook = { backgroundColor: colors.surfaceDim, borderColor: colors.surfaceDim, ...styleTokens.shadow[3] }
  return (
    <PrimaryCounterCard
      count={count}
      label={label}
      image={image}
      withArrow={isActive}
      disabled={!isActive}
      onPress={onPress}
      cardStyle={[isActive ? activeLook : { backgroundColor: 'transparent' }, style]}
    />
  )
}
