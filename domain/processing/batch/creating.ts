/*
 * Turns graded harvests into one batch in a tumbler. The work runs in three stages inside one
 * recordTogether step: check the rules, read and calculate everything, then record the batch, the
 * tumbler's filling and the harvests' move. The reading has to be finished before the recording
 * starts, because taking a harvest in empties the barrels that the totals and histories come from.
 */
import type { z } from 'zod'
import type {
  FarmHarvest,
  FarmHarvestBarrelCollection,
  FarmHarvestBatchIdAssignedSchema,
  FarmHarvestGradedCollection,
} from '@/domain/collection'
import {
  asyncResult,
  type CDateTime,
  combine,
  combineAsync,
  type EventContext,
  entityManager,
  err,
  type FarmHarvestGrade,
  inDryRunOf,
  type Result,
  ResultAsync,
  recordTogether,
} from '@/domain/kernel'
import type { Tumbler } from '../tumbler/Tumbler'
import type { Batch } from './Batch'
import { newBatchLabelNumber } from './label'
import { type BatchId, E_BATCH } from './vocabulary'

/** A harvest on its way into a batch, with what it keeps of the barrels that it leaves. */
interface Intake {
  harvest: FarmHarvest
  /**
   * The same barrels that gave the totals are the ones that takeIn empties.
   */
  barrels: FarmHarvestBarrelCollection
  /**
   * Worked out ahead, but recorded only after the barrels are empty.
   */
  assignment: z.input<typeof FarmHarvestBatchIdAssignedSchema>
}

/**
 * Empties the harvests' barrels into the tumbler as one new batch. With a dry-run copy of the tumbler all of it is a dry
 * run.
 */
export function createBatch(
  batchId: BatchId,
  tumbler: Tumbler,
  harvests: FarmHarvestGradedCollection,
  context?: EventContext,
  readyAt?: CDateTime,
): ResultAsync<Batch> {
  return recordTogether(on => fillTumbler(batchId, on(tumbler), on(harvests), context, readyAt))
}

function fillTumbler(
  batchId: BatchId,
  tumbler: Tumbler,
  harvests: FarmHarvestGradedCollection,
  context?: EventContext,
  readyAt?: CDateTime,
): ResultAsync<Batch> {
  return asyncResult(async () => {
    // Without readyAt the harvests must be ready now. The grade check also backs the cast in
    // describeBatch.
    const admitted = combine(
      tumbler.ensureIsReadyForBatch(),
      harvests.ensureIsNotEmpty(),
      harvests.ensureHasGrade(),
      harvests.ensureAreReadyForBatch(readyAt),
    )
    // Leaves before anything is read or recorded.
    if (admitted.isErr()) return err(admitted.error)
    const prepared = await combineAsync(
      describeBatch(tumbler, harvests, context),
      harvests.eachAsync(harvest => prepareIntake(harvest, batchId)),
      findBatchClass(),
    )
    if (prepared.isErr()) return err(prepared.error)
    const [description, intakes, Batches] = prepared.value

    // Awaited, so the creation has ended before the tumbler and the harvests get their events. A
    // refusal is not handled here but passed on through the combineAsync below.
    const created = await inDryRunOf(tumbler, Batches).create(batchId, description, context)
    const filled = tumbler.fillWith({ batchId }, context)
    // When several refuse, the harvests tell why.
    return combineAsync(takeIn(intakes, context), created, filled).map(([, [batch]]) => batch)
  })
}

function describeBatch(
  tumbler: Tumbler,
  harvests: FarmHarvestGradedCollection,
  context?: EventContext,
): ResultAsync<Parameters<typeof Batch.create>[1]> {
  // The label's day comes from the merged event context, not straight from the clock: tumbler "07"
  // with a context dated 31 January 2025 gives "07-20250131". A total weight of 0 is left out, so
  // the batch's wetWeight stays undefined, meaning not weighed, rather than zero.
  return combineAsync(
    harvests.getTotalVolumeInLiters(),
    harvests.getTotalWetWeight(),
    entityManager()
      .eventContextProvider.mergeContext(context)
      .andThen(({ dateTime }) => newBatchLabelNumber(tumbler, dateTime)),
  ).map(([volumeInLiters, wetWeight, labelNumber]) => ({
    tumblerId: tumbler.id,
    labelNumber,
    grade: harvests.grade as FarmHarvestGrade,
    volumeInLiters,
    ...(wetWeight > 0 && { wetWeight }),
  }))
}

function prepareIntake(harvest: FarmHarvest, batchId: BatchId): ResultAsync<Intake> {
  return combineAsync(harvest.getBarrels(), harvest.buildBarrelsHistory()).map(([barrels, agBarrelsHistory]) => {
    const agVolumeInLiters = barrels.getTotalHarvestVolume()
    const agWeight = barrels.getTotalHarvestWetWeightInGrams()
    // As with the batch itself, a weight of 0 is left out; getWetTotals later counts such a
    // harvest as 0.
    const assignment = { batchId, agVolumeInLiters, ...(agWeight > 0 && { agWeight }), agBarrelsHistory }
    return { harvest, barrels, assignment }
  })
}

/** A harvest joins the batch once all its barrels are empty. */
function takeIn(intakes: Intake[], context?: EventContext): ResultAsync<unknown> {
  // Within one harvest the order is fixed: when a barrel refuses to give up its content, that
  // harvest is not assigned to the batch.
  return ResultAsync.combine(
    intakes.map(({ harvest, barrels, assignment }) =>
      barrels
        .eachAsync(barrel => barrel.extractHarvest(context))
        .andThen(() => harvest.assignBatchId(assignment, context)),
    ),
  )
}

/** By its name: the class itself imports this module. */
const findBatchClass = () => entityManager().entityFactory.resolveCtor<Batch>(E_BATCH) as Result<typeof Batch>
