/*
 * Shows the current moisture of a batch, records a new value and opens the history of earlier
 * ones. Recording asks for a value in a dialog and submits it through the guard, which hands over
 * the stored batch to record on. The panel holds what the view needs, and the controllers belong
 * to the two dialogs, which have to be rendered for the actions to get an answer.
 */
import { toMetricRecords, useMetricsHistoryDialogController } from '@/app/components/batches/metrics'
import type { UserId } from '@/domain/kernel'
import {
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_METRIC_TYPE_MOISTURE,
  type Batch,
  type BatchMetric,
  BatchMetricId,
} from '@/domain/processing'
import { useRecordMoistureDialogController } from './RecordMoistureDialog'
import type { BatchGuard } from './useBatchGuard'

type MoistureOptions = {
  batch?: Batch
  metrics: readonly BatchMetric[]
  getUserName: (userId: UserId) => string
  guard: BatchGuard
}

/** How moist a batch is while it dries, and was. */
export const useMoisture = ({ batch, metrics, getUserName, guard }: MoistureOptions) => {
  const recordMoisture = useRecordMoistureDialogController()
  const history = useMetricsHistoryDialogController()

  const record = async () => {
    const value = await recordMoisture.open({})
    // Only a dialog closed without a value ends here. A test for falsy values would also throw
    // away a measured 0.
    if (value === undefined) return
    guard.submit(stored =>
      stored
        // A batch in bags keeps what was measured last before it went there.
        .ensureLocationTypeIs(BATCH_LOCATION_TYPE_DRYING_TABLE)
        .asyncAndThen(() =>
          stored.recordBatchMetric(BatchMetricId.generate(), { type: BATCH_METRIC_TYPE_MOISTURE, value }),
        ),
    )
  }

  return {
    panel: {
      moisture: batch?.getCurrentBatchMetrics()[BATCH_METRIC_TYPE_MOISTURE]?.value,
      onRecord: () => void record(),
      onViewHistory() {
        // The records are built on the press, from the metrics of the latest render.
        const records = toMetricRecords(metrics, getUserName)
        void history.open({ records, initialFilter: BATCH_METRIC_TYPE_MOISTURE })
      },
    },
    controllers: { recordMoisture, history },
  }
}
