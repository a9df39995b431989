/*
 * Moves a batch from its tumbler to drying tables, and from there to bagging. Both moves follow
 * the same path: read the batch afresh, stop if it is no longer at the expected stage, ask in a
 * sheet, then submit through the guard. The checks before the sheet use the fresh read, whereas
 * the submission works on the batch that the guard hands over.
 */
import { batchLabelNumberLabel, tableSection, useBatchLabels } from '@/app/components/batches'
import { combineAsync, okAsync, type ResultAsync } from '@/domain/kernel'
import {
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
  type Batch,
  type BatchId,
  BatchMetricId,
  type BatchMetricItem,
  DryingTable,
  type DryingTableChoice,
} from '@/domain/processing'
import { readBatchProgress, useReadNews } from '../data'
import { useMoveToBaggingDialogController, useMoveToDryingDialogController } from '../moves'
import type { BatchGuard } from './useBatchGuard'

/** Takes a batch out of its tumbler, and off its tables. */
export const useStageMoves = (batchId: BatchId, guard: BatchGuard) => {
  const { tableSectionsValue } = useBatchLabels()
  const readNews = useReadNews(guard.syncNow)
  const drying = useMoveToDryingDialogController()
  const bagging = useMoveToBaggingDialogController()

  const moveToDrying = async () => {
    const news = await readNews(() => readBatchProgress(batchId))
    // This also ends the move when the read brought nothing, since undefined differs from the
    // tumbler type as well.
    if (news?.batch?.location.type !== BATCH_LOCATION_TYPE_TUMBLER) return
    const choices = await drying.open({
      batchLabel: batchLabelNumberLabel(news.batch.labelNumber),
      // Somebody may have deleted the tumbler.
      tumblerLabelNumber: news.tumbler?.labelNumber ?? '',
    })
    // A closed sheet and an empty list of choices both end here, so a batch never leaves its
    // tumbler without a table to go to.
    if (!choices?.length) return
    // The tables have to be loaded before the controller gets them. If loading fails, the move is
    // skipped.
    guard.submit(batch => readChoices(choices).andThen(stored => batch.getController().moveToDrying(stored)))
  }

  const moveToBagging = async () => {
    const news = await readNews(() => readBatchProgress(batchId))
    if (news?.batch?.location.type !== BATCH_LOCATION_TYPE_DRYING_TABLE) return
    // The metrics measured so far go into the sheet. One that was never recorded is passed as
    // undefined.
    const { color, smell, moisture } = news.batch.getCurrentBatchMetrics()
    const metrics = await bagging.open({
      batchLabel: batchLabelNumberLabel(news.batch.labelNumber),
      tableLines: news.dryingTables.map(table => tableSectionsValue([tableSection(table, batchId)])),
      color: color?.value,
      smell: smell?.value,
      moisture: moisture?.value,
    })
    // Without any measurement from the sheet the batch isn't moved either.
    if (!metrics?.length) return
    // Each step runs only if the one before succeeded: the stage check, the measurements, then the
    // move. The measurements have to come before the move, because they belong to the time on the
    // tables.
    guard.submit(batch =>
      batch
        // Of a batch that a colleague has moved meanwhile, the measurements stay as they were.
        .ensureLocationTypeIs(BATCH_LOCATION_TYPE_DRYING_TABLE)
        .asyncAndThen(() => recordMetrics(batch, metrics))
        .andThen(() => batch.getController().moveToBagging()),
    )
  }

  // Wrapped so that they return nothing and can serve directly as press handlers. The controllers
  // go to the two sheets.
  return {
    moveToDrying: () => void moveToDrying(),
    moveToBagging: () => void moveToBagging(),
    controllers: { drying, bagging },
  }
}

/** The tables of the sheet are older than the last synchronisation. */
const readChoices = (choices: readonly DryingTableChoice[]): ResultAsync<DryingTableChoice[]> =>
  combineAsync(
    ...choices.map(({ dryingTable: { id }, sectionSizeType }) =>
      DryingTable.loadById<DryingTable>(id).map(dryingTable => ({ dryingTable, sectionSizeType })),
    ),
  )

/** One after the other, as the batch reads its measurements again after each. */
const recordMetrics = (batch: Batch, metrics: readonly BatchMetricItem[]): ResultAsync<unknown> =>
  metrics.reduce<ResultAsync<unknown>>(
    (recorded, metric) => recorded.andThen(() => batch.recordBatchMetric(BatchMetricId.generate(), metric)),
    okAsync(),
  )
