/*
 * Holds measurements of batches and can order them by recording time.
 */
import { EntityCollection } from '@/domain/kernel'
import type { BatchMetric } from './BatchMetric'
import { E_BATCH_METRIC } from './vocabulary'

export class BatchMetricCollection extends EntityCollection<BatchMetric> {
  constructor(metrics?: readonly BatchMetric[]) {
    super(E_BATCH_METRIC, metrics)
  }

  /** A copy with the latest measurement first. */
  toSortedByDateDesc(): this {
    // Times 1000 and 5000 give 4000, a positive number, so the later measurement moves forward.
    return this.toSorted((one, other) => other.recordedAt.toMillis() - one.recordedAt.toMillis())
  }
}
