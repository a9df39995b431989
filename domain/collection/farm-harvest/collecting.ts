import type { z } from 'zod'
import {
  asyncResult,
  type EntityEvent,
  type EventContext,
  ensureThat,
  err,
  type Result,
  type ResultAsync,
} from '@/domain/kernel'
import type { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import type { FarmHarvest } from './FarmHarvest'
import type { FarmHarvestId } from './ids'
import type { FarmHarvestCollectedSchema, FarmHarvestRejectedSchema } from './payloads'

type CollectedDetails = Omit<z.input<typeof FarmHarvestCollectedSchema>, 'farmerId' | 'plotId'>

export interface CollectOptions extends CollectedDetails {
  /** The barrels join the harvest, but stay at the farmer until the note is signed. */
  keepAtFarmer?: boolean
  /** The cocoa is refused at the farmer. */
  rejected?: z.input<typeof FarmHarvestRejectedSchema>
}

/** Makes one harvest of what a farmer filled into the barrels. Called within a step that both take part in. */
export function collect(
  FarmHarvests: typeof FarmHarvest,
  id: FarmHarvestId,
  barrels: FarmHarvestBarrelCollection,
  options: CollectOptions,
  context?: EventContext,
): ResultAsync<[FarmHarvest, EntityEvent]> {
  return asyncResult(async () => {
    const { rejected, keepAtFarmer } = options
    const hasReason = ensureThat(!rejected || typeof rejected.rejectionReason === 'string')
    if (hasReason.isErr()) return err(hasReason.error)
    const isNotEmpty = barrels.ensureIsNotEmpty()
    if (isNotEmpty.isErr()) return err(isNotEmpty.error)
    // Who may not take the barrels over may not refuse what is in them either.
    const assigned = await assignBarrels(id, barrels.pretend(), keepAtFarmer, context)
    if (assigned.isErr()) return err(assigned.error)

    const made = await FarmHarvests.getEntityFactory().makeNewFromEventContext<FarmHarvest>(FarmHarvests, id, context)
    if (made.isErr()) return err(made.error)
    const collected = await recordCollection(made.value, barrels, options, context)
    return collected.map(event => [made.value, event])
  })
}

/** Everything that a collection records, in order. */
async function recordCollection(
  harvest: FarmHarvest,
  barrels: FarmHarvestBarrelCollection,
  { rejected, keepAtFarmer, ...details }: CollectOptions,
  context?: EventContext,
): Promise<Result<EntityEvent>> {
  const { qualityControlPassedStatus, qualityControlNotes } = details
  if (qualityControlPassedStatus && !rejected) {
    const passed = await barrels.passQualityControlAtFarmerAll(qualityControlPassedStatus, qualityControlNotes, context)
    if (passed.isErr()) return err(passed.error)
  }

  const { farmerId, plotId } = barrels
  const collected = await harvest.recordThat('FarmHarvestCollected', { ...details, farmerId, plotId }, context)
  if (collected.isErr()) return collected

  const ended = rejected
    ? await rejectAll(harvest, barrels, rejected, context)
    : await assignBarrels(harvest.id, barrels, keepAtFarmer, context)
  return ended.andThen(() => collected)
}

function assignBarrels(
  farmHarvestId: FarmHarvestId,
  barrels: FarmHarvestBarrelCollection,
  keepAtFarmer?: boolean,
  context?: EventContext,
): ResultAsync<unknown> {
  const payload = { farmHarvestId, farmerId: barrels.farmerId }
  return barrels.eachAsync(barrel =>
    keepAtFarmer
      ? barrel.filledFarmHarvestIdAssigned(payload, context)
      : barrel.filledCollectFromFarmerWithFarmHarvestIdAssigned(payload, context),
  )
}

/** Without a volume all that the barrels could hold counts as rejected. */
function rejectAll(
  harvest: FarmHarvest,
  barrels: FarmHarvestBarrelCollection,
  { rejectionReason, rejectedVolume = barrels.getTotalBarrelsVolume() }: z.input<typeof FarmHarvestRejectedSchema>,
  context?: EventContext,
): ResultAsync<unknown> {
  return barrels
    .rejectAtFarmerAll(rejectionReason, context)
    .andThen(() => harvest.reject({ rejectionReason, rejectedVolume }, context))
}
