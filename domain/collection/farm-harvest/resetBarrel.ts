import {
  asyncResult,
  type EventContext,
  err,
  errAsync,
  InvalidArgument,
  inDryRunOf,
  NotFound,
  type ResultAsync,
  RuntimeError,
} from '@/domain/kernel'
import type { Barrel } from '../barrel/Barrel'
import { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import { FarmHarvest } from './FarmHarvest'
import { E_FARM_HARVEST, FarmHarvestId } from './ids'

/**
 * Takes a barrel back to empty and available at its facility. What it holds is rejected first, as a harvest of its own
 * when it shares one with other barrels; the answer is that rejected harvest.
 */
export function resetBarrel(
  barrel: Barrel,
  reason?: string,
  context?: EventContext,
): ResultAsync<FarmHarvest | undefined> {
  return asyncResult(async () => {
    if (!barrel.harvest) return barrel.resetToEmpty({}, context).map(() => undefined)
    if (!reason) return err(new InvalidArgument('Harvest rejection reason is required for a filled barrel'))
    const rejectedVolume = barrel.harvest.volumeInLiters

    const harvest = await loadHarvestOf(barrel)
    if (harvest.isErr()) return err(harvest.error)
    const barrels = await harvest.value.getBarrels()
    if (barrels.isErr()) return err(barrels.error)
    if (!barrels.value.has(barrel)) return err(new RuntimeError('Barrels/harvest mismatch'))
    // Who may reject a harvest may not always empty its barrel, and a rejected harvest stays rejected.
    const rehearsed = await empty(barrel.throwawayCopy(), reason, context)
    if (rehearsed.isErr()) return err(rehearsed.error)

    const isAlone = barrels.value.length === 1
    const own = isAlone ? harvest : await splitOffAlone(barrel, harvest.value, context)
    if (own.isErr()) return err(own.error)
    const rejected = await own.value.reject({ rejectionReason: reason, rejectedVolume }, context)
    if (rejected.isErr()) return err(rejected.error)
    return empty(barrel, reason, context).map(() => {
      own.value.forgetBarrels()
      return own.value
    })
  })
}

const empty = (barrel: Barrel, note: string, context?: EventContext) =>
  barrel.rejectHarvestAfterPickup({ note }, context).andThen(() => barrel.resetToEmpty({}, context))

function loadHarvestOf(barrel: Barrel): ResultAsync<FarmHarvest> {
  const id = barrel.farmHarvestId
  // A barrel that was filled, but not collected yet.
  if (!id) return errAsync(new NotFound(`Entity of type ${E_FARM_HARVEST} not found by ID=${id}`))
  return FarmHarvest.loadById(id, barrel.getFullEntityIdContext()).map(harvest => inDryRunOf(barrel, harvest))
}

function splitOffAlone(barrel: Barrel, source: FarmHarvest, context?: EventContext): ResultAsync<FarmHarvest> {
  const alone = FarmHarvestBarrelCollection.new(source.farmerId, source.plotId, [barrel])
  return FarmHarvest.createFromSplitting(FarmHarvestId.generate(), source, alone, undefined, context).map(
    ([harvest]) => harvest,
  )
}
