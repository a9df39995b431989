/*
 * Draws a picture beside a large total and, below, one column for each item by way of
 * `BarrelTypeCountItem`. The total is taken as given, not summed from the items, which may count
 * something else, such as litres.
 */
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { BarrelTypeCountItem } from './BarrelTypeCountItem'

/**
 * The titles serve as React keys, which is why they must differ.
 */
type TotalsSummaryProps = {
  image: ImageSourcePropType
  total: number
  /** No two with the same title. */
  items: readonly { title: string; count: number }[]
}

/** The head of a list of barrels: how many there are, and what they add up to. */
export function TotalsSummary({ image, total, items }: TotalsSummaryProps) {
  const { colors } = useAppTheme()
  // Goes on every column but the last, so that lines stand only between neighbours: with three
  // items, those at index 0 and 1 get one. A single item gets none.
  const divider = { borderRightWidth: 1, borderRightColor: colors.outlineVariant }
  return (
    <View style={styles.summary}>
      <View style={styles.totalRow}>
        <Image source={image} resizeMode="contain" style={styles.image} aria-hidden />
        <Text variant="displayLarge" style={styles.total}>
          {total}
        </Text>
      </View>
      <View style={styles.columns}>
        {items.map(({ title, count }, index) => (
          <BarrelTypeCountItem
            key={title}
            title={title}
            count={count}
            style={[styles.column, index < items.length - 1 && divider]}
          />
        ))}
      </View>
    </View>
  )
}

/**
 * `flex: 1` shares the row equally among the columns, whatever the length of their titles.
 */
const styles = StyleSheet.create({
  summary: { gap: styleTokens.spacing.md },
  totalRow: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: styleTokens.spacing.md },
  image: { width: 64, height: 90 },
  total: { fontWeight: '700' },
  columns: { flexDirection: 'row' },
  column: { flex: 1, paddingHorizontal: styleTokens.spacing.xs },
})
