import type { JuteBagDialogResult } from '@/app/components/jute-bags/bag-sheet/juteBagEntry'
import {
  DomainError,
  FARM_HARVEST_GRADE_DOMESTIC,
  type MaybeAsyncResult,
  okAsync,
  type ResultAsync,
} from '@/domain/kernel'
import {
  BATCH_LOCATION_TYPE_BAGGING,
  Batch,
  type BatchId,
  JUTE_BAG_STATUS_BAGGING,
  JUTE_BAG_TYPE_PLASTIC,
  JUTE_BAG_TYPE_STANDARD,
  JuteBag,
  JuteBagDomainError,
  JuteBagHarvestId,
  JuteBagId,
} from '@/domain/processing'
import { cannotAddError } from './useJuteBagErrorsCopy'

/** A bag that is known by its id, or one that is yet to be registered under its number. */
type BagToFill = { id?: JuteBagId; labelNumber: string }

type Entry = Omit<JuteBagDialogResult, 'batchId'>

/**
 * Records what was entered for a bag. The steps build on each other: a bag takes a further share only when all in it are
 * weighed, and is sealed with what is in it then. Steps before a refused one stay recorded.
 */
export const fillJuteBag = (batchId: BatchId, bag: BagToFill, entry: Entry): ResultAsync<unknown> =>
  loadUnfinished(batchId).andThen(batch =>
    loadOrRegister(bag, batch)
      .andThrough(juteBag => weighRows(juteBag, entry.changedRows))
      .andThrough(juteBag => removeHarvests(juteBag, entry.removedBatchIds))
      .andThrough(juteBag => recordShare(juteBag, batch, entry))
      .andThen(juteBag => (entry.isSeal ? juteBag.seal() : okAsync())),
  )

/** The dry weight of a finished batch is on record, so that its shares stay as they were. */
const loadUnfinished = (batchId: BatchId): ResultAsync<Batch> =>
  Batch.loadById<Batch>(batchId).andThrough(batch => batch.ensureLocationTypeIs(BATCH_LOCATION_TYPE_BAGGING))

const loadOrRegister = ({ id, labelNumber }: BagToFill, { grade }: Batch): ResultAsync<JuteBag> => {
  // Weighing a share asks only the share, and would part a sealed bag's contents from its total.
  if (id) return JuteBag.loadById<JuteBag>(id).andThrough(juteBag => juteBag.ensureStatusIs(JUTE_BAG_STATUS_BAGGING))
  const juteBagType = grade === FARM_HARVEST_GRADE_DOMESTIC ? JUTE_BAG_TYPE_PLASTIC : JUTE_BAG_TYPE_STANDARD
  return JuteBag.register(JuteBagId.generate(), { juteBagType, labelNumber }).map(([juteBag]) => juteBag)
}

/** One that somebody has taken out meanwhile is left out. */
const weighRows = (juteBag: JuteBag, rows: Entry['changedRows']): ResultAsync<unknown> =>
  juteBag.getJuteBagHarvests({ resetCache: true }).andThen(shares =>
    oneByOne(rows, ({ juteBagHarvestId, weightInGrams }) => {
      const share = shares.exportArray().find(({ id }) => id === juteBagHarvestId)
      return share ? loadUnfinished(share.batchId).andThen(() => share.weigh({ weightInGrams })) : okAsync()
    }),
  )

const removeHarvests = (juteBag: JuteBag, batchIds: readonly BatchId[]): ResultAsync<unknown> =>
  oneByOne(
    batchIds.filter(id => juteBag.hasHarvestFromBatch(id)),
    id => loadUnfinished(id).andThen(() => juteBag.deleteJuteBagHarvest(id)),
  )

const recordShare = (juteBag: JuteBag, batch: Batch, entry: Entry): ResultAsync<unknown> => {
  const { action, isSeal: isFullNow, thisBatchWeightInGrams: weightInGrams, removedBatchIds } = entry
  if (removedBatchIds.includes(batch.id)) return okAsync()
  if (action === 'add') {
    return batch
      .getController()
      .registerJuteBagHarvest(juteBag, JuteBagHarvestId.generate(), { isFullNow, weightInGrams })
      .mapErr(cause =>
        cause instanceof JuteBagDomainError ? new DomainError(cannotAddError(cause), { cause }) : cause,
      )
  }
  if (weightInGrams === undefined) return okAsync()
  return juteBag.ensureContainsBatch(batch.id).asyncAndThen(() => juteBag.weighJuteBagHarvest(batch.id, weightInGrams))
}

const oneByOne = <Item>(items: readonly Item[], step: (item: Item) => MaybeAsyncResult<unknown>) =>
  items.reduce<ResultAsync<unknown>>((before, item) => before.andThen(() => step(item)), okAsync())
