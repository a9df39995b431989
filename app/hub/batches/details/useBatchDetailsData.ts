/*
 * Reads what the details of a batch need and gives it as one result. The batch comes first, then
 * its comments, metrics and harvests, and then the places of its history, the origins and the
 * weights. A tumbler, table or origin that is not found is reported and becomes undefined, while
 * other failures fail the whole read. Until there is an answer, the loader starts from a value
 * with empty lists.
 */
import { type TableSection, tableSection } from '@/app/components/batches'
import { type BatchOrigin, readBatchOrigin } from '@/app/components/batches/origins'
import { type Capture, useSentry } from '@/app/frame/crash-reports'
import { useLoader } from '@/app/frame/queries'
import {
  type CDateTime,
  combineAsync,
  ErrorHandler,
  ifDefinedAsync,
  NotFound,
  okAsync,
  type ResultAsync,
  type UserId,
} from '@/domain/kernel'
import {
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
  Batch,
  type BatchComment,
  type BatchId,
  type BatchLocation,
  type BatchLocationType,
  type BatchMetric,
  type BatchWetTotals,
  DryingTable,
  Tumbler,
} from '@/domain/processing'

type Place = {
  /** Missing when the batch was in none, or nobody knows the tumbler any more. */
  tumblerLabelNumber?: string
  /** Those that are still known. */
  dryingTables?: readonly TableSection[]
}

/** A stay of the batch, and who brought it there. */
export type BatchHistoryEntry = Place & {
  /**
   * Position and kind, as in 2-tumbler. The position keeps two stays of the same kind apart.
   */
  key: string
  locationType: BatchLocationType
  startedAt: CDateTime
  startedBy: UserId
}

type BatchDetails = {
  batch?: Batch
  wetTotals?: BatchWetTotals
  /** What lies in its bags, once it is finished. */
  dryWeightInGrams?: number
  /** The newest first, as all the lists of what happened. */
  comments: readonly BatchComment[]
  metrics: readonly BatchMetric[]
  history: readonly BatchHistoryEntry[]
  origins: readonly BatchOrigin[]
}

/**
 * Stands outside the hook, so that each render hands the loader the same object.
 */
const NOTHING: BatchDetails = { comments: [], metrics: [], history: [], origins: [] }

/** All that is known of a batch. What was deleted since is reported and left out: the rest is worth showing. */
const batchReader = (batchId: BatchId, capture: Capture) => {
  // Turns a NotFound into a success with undefined, so that one deleted piece does not fail
  // everything it is combined with. The first map changes only the type, to allow for that
  // undefined. The batch itself is not read through this, so a missing batch is a failure.
  const ifKnown = <Piece>(piece: ResultAsync<Piece>): ResultAsync<Piece | undefined> =>
    piece
      .map((found): Piece | undefined => found)
      .orElse(
        ErrorHandler.when(NotFound, error => {
          capture(error, { section: 'load', batchId })
          return undefined
        }),
      )

  // The kind of place decides what the id is: a single one for a tumbler, a list for drying
  // tables. Other kinds give an empty place without a read.
  const readPlace = ({ type, id }: BatchLocation): ResultAsync<Place> => {
    if (type === BATCH_LOCATION_TYPE_TUMBLER) {
      return ifKnown(Tumbler.loadById<Tumbler>(id)).map(tumbler => ({ tumblerLabelNumber: tumbler?.labelNumber }))
    }
    if (type === BATCH_LOCATION_TYPE_DRYING_TABLE) {
      // A table that is gone adds nothing: of three ids with one deleted, the sections come from
      // the other two.
      return combineAsync(...id.map(tableId => ifKnown(DryingTable.loadById<DryingTable>(tableId)))).map(tables => ({
        dryingTables: tables.flatMap(table => (table ? tableSection(table, batchId) : [])),
      }))
    }
    return okAsync({})
  }

  const readHistory = ({ location, locationChangedAt, locationChangedBy, locationHistory }: Batch) => {
    // The present stay is not part of the stored history, so it is brought into the same shape and
    // put at its end before the order is turned.
    const present = { location, startedAt: locationChangedAt, startedBy: locationChangedBy }
    // The spread makes a new array, so reverse leaves the batch's own history as it is. A tumbler
    // and a drying table in the history and a present bagging give 0-bagging, 1-drying-table and
    // 2-tumbler. As the index counts from the newest, the keys of older stays shift when the batch
    // moves on.
    return combineAsync(
      ...[...locationHistory, present].reverse().map(({ location, startedAt, startedBy }, index) =>
        readPlace(location).map(
          (place): BatchHistoryEntry => ({
            ...place,
            key: `${index}-${location.type}`,
            locationType: location.type,
            startedAt,
            startedBy,
          }),
        ),
      ),
    )
  }

  // The dry weight is asked for only when the batch has bagged totals. The four combined reads are
  // taken apart by position in the map that follows, so a change to their order has to be made in
  // both places.
  return (): ResultAsync<BatchDetails> =>
    Batch.loadById<Batch>(batchId).andThen(batch =>
      combineAsync(batch.loadComments(), batch.loadMetrics(), batch.loadFarmHarvests()).andThen(
        ([comments, metrics, harvests]) =>
          combineAsync(
            readHistory(batch),
            combineAsync(...harvests.exportArray().map(harvest => ifKnown(readBatchOrigin(harvest)))),
            ifDefinedAsync(batch.baggedTotals, () => batch.getController().getDryWeightInGrams()),
            batch.getController().getWetTotals(),
          ).map(([history, origins, dryWeightInGrams, wetTotals]) => ({
            batch,
            wetTotals,
            dryWeightInGrams,
            comments: comments.toSortedByDateDesc().exportArray(),
            metrics: metrics.toSortedByDateDesc().exportArray(),
            history,
            origins: origins.filter(origin => origin !== undefined),
          })),
      ),
    )
}

type BatchDetailsOptions = { batchId: BatchId; runWhen: boolean; key?: readonly unknown[] }

/** What the screen of a batch's details shows. */
export const useBatchDetailsData = ({ batchId, runWhen, key = [] }: BatchDetailsOptions) => {
  const { capture } = useSentry('useBatchDetailsData')
  // The batch id is in the key, so another batch is another read. What the caller adds, such as a
  // count of writes, brings a new read of the same batch.
  return useLoader<BatchDetails>(
    { runWhen },
    { name: 'useBatchDetailsData', initial: NOTHING, key: [batchId, ...key], read: batchReader(batchId, capture) },
  )
}
