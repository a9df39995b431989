import type { FarmHarvest, FarmHarvestGradedCollection } from '@/domain/collection'
import {
  type CDateTime,
  combine,
  combineAsync,
  DomainError,
  type EntityEvent,
  type EventContext,
  ensureThat,
  entityManager,
  findInDryRunOf,
  inDryRunOf,
  type Result,
  ResultAsync,
  recordTogether,
} from '@/domain/kernel'
import type { DryingTable } from '../drying-table/DryingTable'
import { freeFromDeparted } from '../drying-table/departedBatches'
import type { DryingTableSectionSizeType } from '../drying-table/sectionSizes'
import { E_DRYING_TABLE } from '../drying-table/vocabulary'
import type { JuteBag } from '../jute-bag/JuteBag'
import type { JuteBagHarvest } from '../jute-bag-harvest/JuteBagHarvest'
import type { JuteBagHarvestCollection } from '../jute-bag-harvest/JuteBagHarvestCollection'
import type { JuteBagHarvestId } from '../jute-bag-harvest/vocabulary'
import type { Tumbler } from '../tumbler/Tumbler'
import { E_TUMBLER } from '../tumbler/vocabulary'
import type { Batch } from './Batch'
import {
  BATCH_LOCATION_TYPE_BAGGING,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
} from './BatchLocation'
import type { BatchRejectedWeights } from './BatchState'
import { createBatch } from './creating'
import type { BatchId } from './vocabulary'

export interface DryingTableChoice {
  dryingTable: DryingTable
  sectionSizeType: DryingTableSectionSizeType
}

/** What went into the tumbler. */
export type BatchWetTotals = Pick<Batch, 'volumeInLiters' | 'wetWeight'>

/** The steps that a batch takes together with tumblers, drying tables and jute bags. */
export class BatchController {
  constructor(readonly batch: Batch) {}

  /** Without a date-time the harvests must be ready now. */
  static createBatch(
    batchId: BatchId,
    tumbler: Tumbler,
    harvests: FarmHarvestGradedCollection,
    context?: EventContext,
    readyAt?: CDateTime,
  ): ResultAsync<Batch> {
    return createBatch(batchId, tumbler, harvests, context, readyAt)
  }

  moveToDrying(choices: readonly DryingTableChoice[], context?: EventContext): ResultAsync<EntityEvent> {
    const dryingTableIds = choices.map(({ dryingTable }) => dryingTable.id)
    return recordTogether(on => {
      const batch = on(this.batch)
      const chosen = choices.map(choice => ({ ...choice, dryingTable: on(choice.dryingTable) }))
      const ensureTheyFit = () =>
        chosen.map(({ dryingTable, sectionSizeType }) => dryingTable.ensureIsAvailableForBatch(sectionSizeType))
      const fill = ({ dryingTable, sectionSizeType }: DryingTableChoice) =>
        dryingTable.fillWith({ batchId: batch.id, sectionSizeType }, context)

      return freeFromDeparted(
        chosen.map(({ dryingTable }) => dryingTable),
        context,
      )
        .andThen(() => combine(...ensureTheyFit(), batch.ensureCanMoveToDrying(dryingTableIds)))
        .andThen(() => batch.getController().leaveTumbler(context))
        .andThen(() => combineAsync(...chosen.map(fill)))
        .andThen(() => batch.moveToDrying({ dryingTableIds }, context))
    })
  }

  ensureCanMoveToBagging(): Result<unknown> {
    return this.batch.ensureCanMoveToBagging()
  }

  /** It leaves its tumbler, too: the server may have heard late that it ever was in there. */
  moveToBagging(context?: EventContext): ResultAsync<EntityEvent> {
    return recordTogether(on => {
      const batch = on(this.batch)
      return batch
        .ensureCanMoveToBagging()
        .asyncAndThen(() => batch.getController().getDryingTables())
        .andThen(tables => combineAsync(...tables.map(table => table.free({ batchId: batch.id }, context))))
        .andThen(() => batch.getController().leaveTumbler(context))
        .andThen(() => batch.moveToBagging(context))
    })
  }

  /** Puts a share of the batch into the bag. */
  registerJuteBagHarvest(
    juteBag: JuteBag,
    id: JuteBagHarvestId,
    share: { weightInGrams?: number; isFullNow?: boolean } = {},
  ): ResultAsync<JuteBagHarvest> {
    return recordTogether(on => {
      const batch = on(this.batch)
      return batch
        .ensureLocationTypeIs(BATCH_LOCATION_TYPE_BAGGING)
        .asyncAndThen(() => on(juteBag).registerAndAddHarvest(id, { ...share, batchId: batch.id, grade: batch.grade }))
        .map(([juteBagHarvest]) => juteBagHarvest)
    })
  }

  /** As stored now: bags take shares in without telling the batch. */
  getJuteBagHarvests(): ResultAsync<JuteBagHarvestCollection> {
    this.batch.forgetJuteBagHarvests()
    return this.batch.loadJuteBagHarvests()
  }

  /** Unless all must be weighed, what is not weighed yet counts nothing. */
  getTotalJuteBagHarvestDryWeightInGrams(requireAllWeighed = false): ResultAsync<number> {
    return this.getJuteBagHarvests().andThen(shares =>
      ensureThat(!requireAllWeighed || shares.areAllWeighed(), DomainError, [
        'Some jute bag harvests are not weighed',
      ]).map(() => shares.calcTotalDryWeightInGrams()),
    )
  }

  /**
   * As its harvests say: one that went into another batch first never came into this one. The server archives them while
   * the batch is bagged; from then on, only the batch itself knows.
   */
  getWetTotals(): ResultAsync<BatchWetTotals> {
    const { batch } = this
    return batch.loadFarmHarvests().map(harvests => {
      const isWet = batch.ensureLocationTypeIs(BATCH_LOCATION_TYPE_TUMBLER, BATCH_LOCATION_TYPE_DRYING_TABLE).isOk()
      if (harvests.length === 0 && !isWet) return batch
      const total = (weigh: (harvest: FarmHarvest) => number | undefined) =>
        harvests.reduce((sum, harvest) => sum + (weigh(harvest) ?? 0), 0)
      return { volumeInLiters: total(one => one.agVolumeInLiters), wetWeight: total(one => one.agWeight) || undefined }
    })
  }

  /**
   * As its bags say: colleagues fill them until they hear that the batch is finished. The server archives a batch's
   * harvests with the first of its bags; from then on, only the recorded total knows of them all.
   */
  getDryWeightInGrams(): ResultAsync<number> {
    const { batch } = this
    return combineAsync(batch.loadFarmHarvests(), this.getTotalJuteBagHarvestDryWeightInGrams()).map(
      ([harvests, inBags]) =>
        harvests.length > 0 ? inBags : Math.max(inBags, batch.baggedTotals?.totalDryWeightInGrams ?? 0),
    )
  }

  finishBagging(rejected: BatchRejectedWeights, context?: EventContext): ResultAsync<EntityEvent> {
    // A step, so that a share which comes at the same moment is counted, or refused.
    return recordTogether(on => {
      const batch = on(this.batch)
      return batch
        .getController()
        .getTotalJuteBagHarvestDryWeightInGrams(true)
        .andThen(totalDryWeightInGrams => batch.finishBagging({ ...rejected, totalDryWeightInGrams }, context))
    })
  }

  getTumbler(): ResultAsync<Tumbler> {
    const { batch } = this
    return batch
      .getTumblerId()
      .asyncAndThen(id => findInDryRunOf<Tumbler>(batch, E_TUMBLER, id))
      .andThrough(tumbler => tumbler.ensureHasBatch(batch.id))
  }

  /** All that hold a part of the batch, whether it knows of them or not. */
  getDryingTables(): ResultAsync<DryingTable[]> {
    const { batch } = this
    return entityManager()
      .findMany<DryingTable>(E_DRYING_TABLE, {}, batch.getFullEntityIdContext())
      .map(tables => tables.flatMap(table => (table.findSectionByBatchId(batch.id) ? inDryRunOf(batch, table) : [])))
  }

  /** One that went to another batch meanwhile stays as it is. */
  private leaveTumbler(context?: EventContext): ResultAsync<unknown> {
    const { batch } = this
    return entityManager()
      .findMany<Tumbler>(E_TUMBLER, { batchId: batch.id }, batch.getFullEntityIdContext())
      .andThen(tumblers =>
        ResultAsync.combine(tumblers.map(tumbler => inDryRunOf(batch, tumbler).free({ batchId: batch.id }, context))),
      )
  }
}
