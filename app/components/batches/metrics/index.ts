export { MetricHistoryCard, type MetricHistoryRecord, toMetricRecords } from './MetricHistoryCard'
export { MetricRow } from './MetricRow'
export { MetricsHistoryDialog, useMetricsHistoryDialogController } from './MetricsHistoryDialog'
export { METRIC_ORDER, useBatchMetricsCopy } from './useBatchMetricsCopy'
