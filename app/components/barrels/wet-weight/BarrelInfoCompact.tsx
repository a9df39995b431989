/*
 * Lists five facts about a barrel, each with an icon, a label and a value. Farmer, plot, time and
 * quality come from `useBarrelHarvestInfo`, which has to load them, while the fill level is worked
 * out from the barrel itself and is there at once. The rows are first put together as data and
 * then drawn by a single loop.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { Glyph, type GlyphName, styleTokens, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import {
  BARREL_HARVEST_QUALITY_CONTROL_STATUS_FAIR,
  BARREL_HARVEST_QUALITY_CONTROL_STATUS_GOOD,
  type Barrel,
  type FarmHarvest,
} from '@/domain/collection'
import { formatWeightKg, getVolume, WhichVolume, WhichWeight } from '../measures'
import { useBarrelHarvestInfo } from './useBarrelHarvestInfo'

const useBarrelInfoCompactCopy = () => ({
  farmerLabel: t('hub.wetWeightDialog.farmerLabel'),
  plotLabel: t('hub.wetWeightDialog.plotLabel'),
  timeLabel: t('hub.wetWeightDialog.timeLabel'),
  qualityLabel: t('hub.wetWeightDialog.qualityLabel'),
  fillLevelLabel: t('hub.wetWeightDialog.fillLevelLabel'),
  // Any status but good and fair takes the last text, `undefined` included. So the quality row
  // shows that text, and not the dash, while the harvest is still loading.
  qualityLabelFor(status?: FarmHarvest['qualityControlStatus']) {
    if (status === BARREL_HARVEST_QUALITY_CONTROL_STATUS_GOOD) return t('common.quality.good')
    if (status === BARREL_HARVEST_QUALITY_CONTROL_STATUS_FAIR) return t('common.quality.fair')
    return t('common.quality.none')
  },
})

/**
 * Shown for an empty text as well as for a missing one, since the rows choose it with `||`.
 */
const UNKNOWN = '—'

/** Whose cocoa is in a barrel, how good it is, and how much. */
export function BarrelInfoCompact({ barrel, style }: { barrel: Barrel; style?: StyleProp<ViewStyle> }) {
  const copy = useBarrelInfoCompactCopy()
  const { formatDate } = useFormatDate()
  const { colors } = useAppTheme()
  const { info } = useBarrelHarvestInfo({ barrel })
  // The glyph is also the React key of its row, so no two rows may have the same one.
  const rows: [GlyphName, label: string, value?: string][] = [
    ['account-outline', copy.farmerLabel, info?.farmerName],
    ['tree-outline', copy.plotLabel, info?.farmName],
    ['clock-outline', copy.timeLabel, formatDate(info?.harvestDate)],
    ['star-outline', copy.qualityLabel, copy.qualityLabelFor(info?.qualityControlStatus)],
    [
      'barrel-outline',
      copy.fillLevelLabel,
      `${getVolume(barrel, WhichVolume.Harvest)} L, ${formatWeightKg(barrel, WhichWeight.Dry)}`,
    ],
  ]
  return (
    <View style={[styles.rows, style]}>
      {rows.map(([glyph, label, value]) => (
        <View key={glyph} style={styles.row}>
          <Glyph name={glyph} size={20} color={colors.onSurfaceVariant} />
          <Text variant="bodyMedium" style={[styles.label, { color: colors.onSurfaceVariant }]}>
            {label}
          </Text>
          <Text variant="bodyMedium" numberOfLines={1} style={styles.value}>
            {value || UNKNOWN}
          </Text>
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  rows: { gap: styleTokens.spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm, minHeight: 24 },
  label: { width: 116, fontWeight: '700' },
  value: { flex: 1 },
})
