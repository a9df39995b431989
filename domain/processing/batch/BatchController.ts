import type { FarmHarvestGradedCollection } from '@/domain/collection'
import {
  asyncResult,
  type CDateTime,
  combine,
  combineAsync,
  DomainError,
  type EntityEvent,
  type EventContext,
  ensureThat,
  entityManager,
  err,
  inDryRunOf,
  type Result,
  type ResultAsync,
  rehearseAndDo,
} from '@/domain/kernel'
import type { DryingTable } from '../drying-table/DryingTable'
import type { DryingTableSectionSizeType } from '../drying-table/sectionSizes'
import { E_DRYING_TABLE } from '../drying-table/vocabulary'
import type { JuteBag } from '../jute-bag/JuteBag'
import type { JuteBagHarvest } from '../jute-bag-harvest/JuteBagHarvest'
import type { JuteBagHarvestCollection } from '../jute-bag-harvest/JuteBagHarvestCollection'
import type { JuteBagHarvestId } from '../jute-bag-harvest/vocabulary'
import type { Tumbler } from '../tumbler/Tumbler'
import { E_TUMBLER } from '../tumbler/vocabulary'
import type { Batch } from './Batch'
import { BATCH_LOCATION_TYPE_BAGGING } from './BatchLocation'
import type { BatchRejectedWeights } from './BatchState'
import { createBatch } from './creating'
import type { BatchId } from './vocabulary'

export interface DryingTableChoice {
  dryingTable: DryingTable
  sectionSizeType: DryingTableSectionSizeType
}

/** The steps that a batch takes together with tumblers, drying tables and jute bags. What is refused records nothing. */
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
    const { batch } = this
    const batchId = batch.id
    const dryingTableIds = choices.map(({ dryingTable }) => dryingTable.id)

    return asyncResult(async () => {
      const fitting = choices.map(choice => choice.dryingTable.ensureIsAvailableForBatch(choice.sectionSizeType))
      const admitted = combine(...fitting, batch.ensureCanMoveToDrying(dryingTableIds))
      if (admitted.isErr()) return err(admitted.error)
      const tumbler = await this.getTumbler()
      if (tumbler.isErr()) return err(tumbler.error)

      return rehearseAndDo(batch, on => {
        const fillTables = () =>
          choices.map(({ dryingTable, sectionSizeType }) =>
            on(dryingTable).fillWith({ batchId, sectionSizeType }, context),
          )
        return on(tumbler.value)
          .free({ batchId }, context)
          .andThen(() => combineAsync(...fillTables()))
          .andThen(() => on(batch).moveToDrying({ dryingTableIds }, context))
      })
    })
  }

  ensureCanMoveToBagging(): Result<unknown> {
    return this.batch.ensureCanMoveToBagging()
  }

  moveToBagging(context?: EventContext): ResultAsync<EntityEvent> {
    const { batch } = this
    return this.ensureCanMoveToBagging()
      .asyncAndThen(() => this.getDryingTables())
      .andThen(tables =>
        rehearseAndDo(batch, on =>
          combineAsync(...tables.map(table => on(table).free({ batchId: batch.id }, context))).andThen(() =>
            on(batch).moveToBagging(context),
          ),
        ),
      )
  }

  /** Puts a share of the batch into the bag. */
  registerJuteBagHarvest(
    juteBag: JuteBag,
    id: JuteBagHarvestId,
    share: { weightInGrams?: number; isFullNow?: boolean } = {},
  ): ResultAsync<JuteBagHarvest> {
    const { batch } = this
    const ofBatch = { ...share, batchId: batch.id, grade: batch.grade }
    return batch
      .ensureLocationTypeIs(BATCH_LOCATION_TYPE_BAGGING)
      .asyncAndThen(() => inDryRunOf(batch, juteBag).registerAndAddHarvest(id, ofBatch))
      .map(([juteBagHarvest]) => juteBagHarvest)
  }

  /** As stored now: bags take shares in without telling the batch. */
  getJuteBagHarvests(): ResultAsync<JuteBagHarvestCollection> {
    this.batch.forgetJuteBagHarvests()
    return this.batch.preload().andThen(batch => batch.getJuteBagHarvests())
  }

  /** Unless all must be weighed, what is not weighed yet counts nothing. */
  getTotalJuteBagHarvestDryWeightInGrams(requireAllWeighed = false): ResultAsync<number> {
    return this.getJuteBagHarvests().andThen(shares =>
      ensureThat(!requireAllWeighed || shares.areAllWeighed(), DomainError, [
        'Some jute bag harvests are not weighed',
      ]).map(() => shares.calcTotalDryWeightInGrams()),
    )
  }

  finishBagging(rejected: BatchRejectedWeights, context?: EventContext): ResultAsync<EntityEvent> {
    return this.getTotalJuteBagHarvestDryWeightInGrams(true).andThen(totalDryWeightInGrams =>
      this.batch.finishBagging({ ...rejected, totalDryWeightInGrams }, context),
    )
  }

  getTumbler(): ResultAsync<Tumbler> {
    const { batch } = this
    return batch
      .getTumblerId()
      .asyncAndThen(id => entityManager().findOne<Tumbler>(E_TUMBLER, id, batch.getFullEntityIdContext()))
      .andThrough(tumbler => tumbler.ensureHasBatch(batch.id))
  }

  getDryingTables(): ResultAsync<DryingTable[]> {
    const { batch } = this
    return batch.getDryingTableIds().asyncAndThen(ids =>
      entityManager()
        .findMany<DryingTable>(E_DRYING_TABLE, ids, batch.getFullEntityIdContext())
        .andThrough(tables => ensureThat(tables.length === ids.length)),
    )
  }
}
