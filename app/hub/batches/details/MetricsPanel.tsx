/*
 * Shows a row for each metric it is given, in the given order, in a panel whose footer calls the
 * caller's handler for the history.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { MetricRow } from '@/app/components/batches/metrics'
import { t } from '@/app/core/texts'
import { InfoPanel } from '@/app/kit/controls'
import type { BatchMetricItem } from '@/domain/processing'

type MetricsPanelProps = {
  /**
   * The type is the key of a row, so a type should occur once in the list.
   */
  metrics: readonly BatchMetricItem[]
  onViewHistory: () => void
  style?: StyleProp<ViewStyle>
}

/** How a batch was measured last. */
export function MetricsPanel({ metrics, onViewHistory, style }: MetricsPanelProps) {
  return (
    <InfoPanel footerLabel={t('hub.batchDetails.viewMetricsHistoryCta')} onFooterPress={onViewHistory} style={style}>
      {metrics.map(metric => (
        <MetricRow key={metric.type} metric={metric} />
      ))}
    </InfoPanel>
  )
}
