import {
  asyncResult,
  type EntityEvent,
  type EntityId,
  type EventContext,
  err,
  type ResultAsync,
  RuntimeError,
  rehearseAndDo,
} from '@/domain/kernel'
import type { Barrel } from '../barrel/Barrel'
import { BARREL_LOCATION_TYPE_FARMER, BarrelLocation } from '../barrel/BarrelLocation'
import { estimateDryWeightByVolumeInGrams } from '../barrel/dryWeightEstimate'
import type { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import type { FarmHarvest } from './FarmHarvest'
import type { FarmHarvestBarrelHistoryItem } from './payloads'

// Steps that a harvest takes together with its barrels.

/** The farmer signed: barrels that waited for it at the farmer leave with whoever collected the signature. */
export function onGrnSigned(harvest: FarmHarvest, grnId: EntityId, context?: EventContext): ResultAsync<EntityEvent> {
  const payload = { farmHarvestId: harvest.id, farmerId: harvest.farmerId }
  return recordWithBarrels(
    harvest,
    () => harvest.harvestIncludedInSignedGrnWithId({ grnId }, context),
    barrel =>
      BarrelLocation.is(BARREL_LOCATION_TYPE_FARMER, barrel.location)
        ? barrel.filledCollectFromFarmerWithFarmHarvestIdAssigned(payload, context)
        : undefined,
  )
}

export function deliverToFacility(harvest: FarmHarvest, context?: EventContext): ResultAsync<EntityEvent> {
  return recordWithBarrels(
    harvest,
    () => harvest.recordThat('FarmHarvestDeliveredToFacility', {}, context),
    barrel => barrel.deliverToFacility(context),
  )
}

/** Records the harvest's event, then that of each barrel, or nothing when one of them would refuse. */
function recordWithBarrels(
  harvest: FarmHarvest,
  recordOnHarvest: () => ResultAsync<EntityEvent>,
  recordOnBarrel: (barrel: Barrel) => ResultAsync<EntityEvent> | undefined,
): ResultAsync<EntityEvent> {
  return asyncResult(async () => {
    const barrels = await harvest.getBarrels()
    if (barrels.isErr()) return err(barrels.error)
    const rehearsed = await barrels.value.throwawayCopies().eachAsync(recordOnBarrel)
    if (rehearsed.isErr()) return err(rehearsed.error)
    const recorded = await recordOnHarvest()
    if (recorded.isErr()) return recorded
    const followed = await barrels.value.eachAsync(recordOnBarrel)
    return followed.andThen(() => recorded)
  })
}

/** Empties the barrels; the harvest keeps what they held. */
export function detachFromBarrels(harvest: FarmHarvest, context?: EventContext): ResultAsync<EntityEvent> {
  return asyncResult(async () => {
    const loaded = await harvest.getBarrels()
    if (loaded.isErr()) return err(loaded.error)
    const barrels = loaded.value
    const agVolumeInLiters = barrels.getTotalHarvestVolume()
    if (!(agVolumeInLiters > 0)) return err(cannotDetach(harvest, 'cannot detach: Farm Harvest volume is empty'))
    const agWeight = barrels.getTotalHarvestWetWeightInGrams()
    if (!(agWeight > 0)) return err(cannotDetach(harvest, 'cannot detatch Farm Harvest wet weight is empty'))
    const totals = { agVolumeInLiters, agWeight, agBarrelsHistory: barrelsHistoryOf(barrels) }

    return rehearseAndDo(harvest, on =>
      barrels
        .eachAsync(barrel => on(barrel).extractHarvest(context))
        .andThen(() => on(harvest).recordThat('FarmHarvestDetachedFromBarrels', totals, context)),
    ).andTee(() => harvest.forgetBarrels())
  })
}

const cannotDetach = (harvest: FarmHarvest, reason: string) => new RuntimeError(`${harvest.id} ${reason}`)

/** What each barrel held, for the time when it no longer does. */
export function barrelsHistoryOf(barrels: FarmHarvestBarrelCollection): FarmHarvestBarrelHistoryItem[] {
  return barrels.exportArray().flatMap(({ barrelType, harvest }) => {
    const harvestVolumeInLiters = harvest?.volumeInLiters
    if (!harvestVolumeInLiters) return []
    const dryWeightEstimationInGrams = estimateDryWeightByVolumeInGrams(harvestVolumeInLiters)
    return [{ barrelType, harvestVolumeInLiters, dryWeightEstimationInGrams }]
  })
}
