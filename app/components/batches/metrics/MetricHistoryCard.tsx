/*
 * Turns measurements into display records and shows one record as a card. toMetricRecords looks up
 * the author's name beforehand through the function it is given, so the card itself needs no
 * access to users. The card passes place, author and date to BatchRecordCard and leaves the
 * measured value to MetricRow.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import type { CDateTime, UserId } from '@/domain/kernel'
import type { BatchLocation, BatchMetric, BatchMetricId, BatchMetricItem } from '@/domain/processing'
import { BatchRecordCard } from '../BatchRecordCard'
import { MetricRow } from './MetricRow'
import { useBatchMetricsCopy } from './useBatchMetricsCopy'

/**
 * Records keep the order of the metrics they were made from; nothing here sorts them.
 */
export type MetricHistoryRecord = {
  id: BatchMetricId
  metric: BatchMetricItem
  /** Where the batch was when it was measured. */
  location: BatchLocation
  recordedAt: CDateTime
  /** Empty when nobody knows who it was. */
  authorName: string
}

/** What people measured, with their names. */
export const toMetricRecords = (
  metrics: readonly BatchMetric[],
  getUserName: (userId: UserId) => string,
): MetricHistoryRecord[] =>
  metrics.map(({ id, metric, location, recordedAt, recordedBy }) => ({
    id,
    metric,
    location,
    recordedAt,
    authorName: getUserName(recordedBy),
  }))

export function MetricHistoryCard({ record, style }: { record: MetricHistoryRecord; style?: StyleProp<ViewStyle> }) {
  const { recordedAtLabel } = useBatchMetricsCopy()
  return (
    <BatchRecordCard
      locationType={record.location.type}
      authorName={record.authorName}
      dateLabel={recordedAtLabel(record.recordedAt)}
      style={style}
    >
      <MetricRow metric={record.metric} />
    </BatchRecordCard>
  )
}
