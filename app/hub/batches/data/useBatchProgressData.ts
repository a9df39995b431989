import { useLoader } from '@/app/frame/queries'
import { combineAsync, ok, okAsync, type ResultAsync } from '@/domain/kernel'
import {
  Batch,
  type BatchComment,
  type BatchId,
  type BatchMetric,
  type BatchWetTotals,
  DryingTable,
  type DryingTableId,
  Tumbler,
  withoutDeparted,
} from '@/domain/processing'

/** A batch with what was said and measured of it, and with what it lies in or on. */
type BatchProgress = {
  batch?: Batch
  wetTotals?: BatchWetTotals
  tumbler?: Tumbler
  /** In the order in which the batch names them. */
  dryingTables: readonly DryingTable[]
  /** The newest first, as the metrics. */
  comments: readonly BatchComment[]
  metrics: readonly BatchMetric[]
}

const NOTHING: BatchProgress = { dryingTables: [], comments: [], metrics: [] }

/** Nothing when the batch has left its tumbler, or the tumbler can't be read. */
const readTumbler = (batch: Batch): ResultAsync<Tumbler | undefined> =>
  batch
    .getTumblerId()
    .asyncAndThen((id): ResultAsync<Tumbler | undefined> => Tumbler.loadById<Tumbler>(id))
    .orElse(() => ok(undefined))

/** All of them or none: some of the tables would tell of less cocoa than there is. */
const readDryingTables = (batch: Batch): ResultAsync<DryingTable[]> =>
  batch
    .getDryingTableIds()
    .asyncAndThen(ids => combineAsync(...ids.map((id: DryingTableId) => DryingTable.loadById<DryingTable>(id))))
    .andThen(withoutDeparted)
    .orElse(() => okAsync([]))

/** As it is stored now. */
export const readBatchProgress = (batchId: BatchId): ResultAsync<BatchProgress> =>
  Batch.loadById<Batch>(batchId).andThen(batch =>
    combineAsync(batch.loadComments(), batch.loadMetrics()).andThen(([comments, metrics]) =>
      combineAsync(batch.getController().getWetTotals(), readTumbler(batch), readDryingTables(batch)).map(
        ([wetTotals, tumbler, dryingTables]) => ({
          batch,
          wetTotals,
          tumbler,
          dryingTables,
          comments: comments.toSortedByDateDesc().exportArray(),
          metrics: metrics.toSortedByDateDesc().exportArray(),
        }),
      ),
    ),
  )

type BatchOptions = { batchId: BatchId; runWhen: boolean; key?: readonly unknown[] }

/** What the screen of a batch shows. A load that fails leaves the last answer there; `load` tries again. */
export const useBatchProgressData = ({ batchId, runWhen, key = [] }: BatchOptions) => {
  const load = useLoader<BatchProgress>(
    { runWhen },
    {
      name: 'useBatchProgressData',
      initial: NOTHING,
      key: [batchId, ...key],
      read: () => readBatchProgress(batchId),
    },
  )
  // What is known of this batch stays on the screen, also when it could not be read again after a change.
  const isCurrent = load.result.batch?.id === batchId
  return { ...load.result, isError: load.error !== undefined, load: { ...load, isCurrent } }
}
