/*
 * Shows a bold count with its title centred beneath, both in the same theme colour.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { useAppTheme } from '@/app/core/theme'

/**
 * A string `count` is shown as it stands, so a caller can format the number itself.
 */
type BarrelTypeCountItemProps = { title: string; count: number | string; style?: StyleProp<ViewStyle> }

/** A number over what it counts. */
export function BarrelTypeCountItem({ title, count, style }: BarrelTypeCountItemProps) {
  // The colour comes from a hook, so it is added inline to the stylesheet below, which is built
  // once when the module loads.
  const { colors } = useAppTheme()
  return (
    <View style={[styles.item, style]}>
      <Text variant="headlineSmall" style={[styles.count, { color: colors.onSurfaceVariant }]}>
        {count}
      </Text>
      <Text variant="bodyMedium" style={[styles.title, { color: colors.onSurfaceVariant }]}>
        {title}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  item: { alignItems: 'center' },
  count: { fontWeight: '700' },
  title: { textAlign: 'center' },
})
