/*
 * Shows one measurement as a muted type on the left and a bold value on the right, for example
 * "Moisture" and "12.5%". The whole metric goes to metricValueLabel, not just its value, because
 * the type decides how the value is worded.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import type { BatchMetricItem } from '@/domain/processing'
import { useBatchMetricsCopy } from './useBatchMetricsCopy'

/** What was measured, and what came out. */
export function MetricRow({ metric }: { metric: BatchMetricItem }) {
  const { colors } = useAppTheme()
  const copy = useBatchMetricsCopy()
  return (
    <View style={styles.row}>
      <Text variant="bodyLarge" style={[styles.type, { color: colors.onSurfaceVariant }]}>
        {copy.metricTypeLabel(metric.type)}
      </Text>
      <Text variant="bodyLarge" style={styles.value}>
        {copy.metricValueLabel(metric)}
      </Text>
    </View>
  )
}

/**
 * The type fills the spare width, while a long value may shrink and wrap, staying aligned to the
 * right.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: styleTokens.spacing.sm },
  type: { flex: 1 },
  value: { flexShrink: 1, fontWeight: '700', textAlign: 'right' },
})
