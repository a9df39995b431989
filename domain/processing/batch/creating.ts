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
} from '@/domain/kernel'
import type { Tumbler } from '../tumbler/Tumbler'
import type { Batch } from './Batch'
import { newBatchLabelNumber } from './label'
import { type BatchId, E_BATCH } from './vocabulary'

/** A harvest on its way into a batch, with what it keeps of the barrels that it leaves. */
interface Intake {
  harvest: FarmHarvest
  barrels: FarmHarvestBarrelCollection
  assignment: z.input<typeof FarmHarvestBatchIdAssignedSchema>
}

/**
 * Empties the harvests' barrels into the tumbler as one new batch, or records nothing. With a dry-run copy of the tumbler
 * all of it is a dry run.
 */
export function createBatch(
  batchId: BatchId,
  tumbler: Tumbler,
  harvests: FarmHarvestGradedCollection,
  context?: EventContext,
  readyAt?: CDateTime,
): ResultAsync<Batch> {
  const fill = { batchId }

  return asyncResult(async () => {
    const admitted = combine(
      tumbler.ensureIsReadyForBatch(),
      harvests.ensureIsNotEmpty(),
      harvests.ensureHasGrade(),
      harvests.ensureAreReadyForBatch(readyAt),
    )
    if (admitted.isErr()) return err(admitted.error)
    const prepared = await combineAsync(
      describeBatch(tumbler, harvests, context),
      inDryRunOf(tumbler, harvests).eachAsync(harvest => prepareIntake(harvest, batchId)),
      findBatchClass(),
    )
    if (prepared.isErr()) return err(prepared.error)
    const [description, intakes, BatchClass] = prepared.value
    const Batches = inDryRunOf(tumbler, BatchClass)

    const rehearsed = await combineAsync(
      takeIn(intakes.map(toThrowawayCopy), context),
      Batches.pretend().create(batchId, description, context),
      tumbler.throwawayCopy().fillWith(fill, context),
    )
    if (rehearsed.isErr()) return err(rehearsed.error)

    // Only a dry run misses that the id is taken, so the batch comes first.
    const created = await Batches.create(batchId, description, context)
    if (created.isErr()) return err(created.error)
    const filled = await combineAsync(tumbler.fillWith(fill, context), takeIn(intakes, context))
    return filled.map(() => created.value[0])
  })
}

function describeBatch(
  tumbler: Tumbler,
  harvests: FarmHarvestGradedCollection,
  context?: EventContext,
): ResultAsync<Parameters<typeof Batch.create>[1]> {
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
    const assignment = { batchId, agVolumeInLiters, ...(agWeight > 0 && { agWeight }), agBarrelsHistory }
    return { harvest, barrels, assignment }
  })
}

const toThrowawayCopy = ({ harvest, barrels, assignment }: Intake): Intake => ({
  harvest: harvest.throwawayCopy(),
  barrels: barrels.throwawayCopies(),
  assignment,
})

/** A harvest joins the batch once all its barrels are empty. */
function takeIn(intakes: Intake[], context?: EventContext): ResultAsync<unknown> {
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
