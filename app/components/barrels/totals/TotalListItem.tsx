/*
 * Draws one row for a group of barrels: how many there are, a badge for the group and, where the
 * caller asks for them, their litres and their weight. Count and totals all come from `barrels`,
 * while `group` goes to the badge alone, so the caller must pass barrels that belong to that
 * group.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { BarrelBadge } from '../BarrelBadge'
import {
  type Barrels,
  type BarrelsGroupByVolume,
  calculateVolumeTotalLitres,
  calculateWeightTotalKg,
} from '../collections'
import { approximateMark, type WhichVolume, type WhichWeight } from '../measures'

type TotalListItemProps = {
  group: BarrelsGroupByVolume
  barrels: Barrels
  /**
   * Without it the row has no litres; with it, it also chooses which volume is added up.
   */
  withVolume?: WhichVolume
  /**
   * Chooses the weight to add up and, through `approximateMark`, what stands before it.
   */
  withWeight?: WhichWeight
  barrelsColor?: string
  style?: StyleProp<ViewStyle>
}

/** What the barrels of one size add up to. */
export function TotalListItem({ group, barrels, withVolume, withWeight, barrelsColor, style }: TotalListItemProps) {
  return (
    <View style={[styles.row, style]}>
      <Text variant="titleMedium">{barrels.length} x</Text>
      <BarrelBadge group={group} color={barrelsColor} style={styles.badge} />
      {withVolume && (
        <Text variant="titleMedium">
          {t('common.liters', { count: calculateVolumeTotalLitres(barrels, withVolume) })}
        </Text>
      )}
      {withWeight && (
        <Text variant="titleMedium" style={styles.weight}>
          {approximateMark(withWeight)}
          {t('common.weight', { count: calculateWeightTotalKg(barrels, withWeight) })}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  // Large texts go on in the next line.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: styleTokens.spacing.sm },
  badge: { flexGrow: 1 },
  weight: { minWidth: 104, textAlign: 'right' },
})
