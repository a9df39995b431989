/*
 * Shows a barrel picture, a bold count and a label in a plain card. The count is required and
 * drawn as it comes, so zero appears as 0 and the card stays just as pressable.
 */
import { Image, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { BarrelEmptyImage } from '@/app/kit/pictures'
import { PlainCard } from './PlainCard'

type BarrelsAvailableCardProps = {
  label: string
  count: number
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** How many barrels wait to be dealt with. */
export function BarrelsAvailableCard({ label, count, onPress, style }: BarrelsAvailableCardProps) {
  return (
    <PlainCard onPress={onPress} style={style}>
      <Image source={BarrelEmptyImage} resizeMode="contain" style={styles.image} aria-hidden />
      <Text variant="titleLarge" style={styles.count}>
        {count}
      </Text>
      <Text variant="bodyLarge" style={styles.label}>
        {label}
      </Text>
    </PlainCard>
  )
}

/**
 * The label may shrink, so a long one wraps instead of pushing out of the row.
 */
const styles = StyleSheet.create({
  image: { width: 26, height: 34 },
  count: { fontWeight: '700' },
  label: { flexShrink: 1 },
})
