import {
  asyncResult,
  combineAsync,
  type EntityEvent,
  type EntityId,
  type EventContext,
  entityManager,
  err,
  ok,
  okAsync,
  type ResultAsync,
  RuntimeError,
  recordTogether,
} from '@/domain/kernel'
import type { Barrel } from '../barrel/Barrel'
import { BARREL_LOCATION_TYPE_FARMER, BARREL_LOCATION_TYPE_TRANSIT, BarrelLocation } from '../barrel/BarrelLocation'
import { estimateDryWeightByVolumeInGrams } from '../barrel/dryWeightEstimate'
import type { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import type { FarmHarvest } from './FarmHarvest'
import type { FarmHarvestBarrelHistoryItem } from './payloads'

// Steps that a harvest takes together with its barrels.

/** The farmer signed: barrels that waited for it at the farmer leave with whoever collected the signature. */
export function onGrnSigned(harvest: FarmHarvest, grnId: EntityId, context?: EventContext): ResultAsync<EntityEvent> {
  return recordWithBarrels(
    harvest,
    own => own.harvestIncludedInSignedGrnWithId({ grnId }, context),
    barrel => leaveFarmer(harvest, barrel, context),
  )
}

function leaveFarmer({ id, farmerId }: FarmHarvest, barrel: Barrel, context?: EventContext): ResultAsync<unknown> {
  return BarrelLocation.is(BARREL_LOCATION_TYPE_FARMER, barrel.location)
    ? barrel.filledCollectFromFarmerWithFarmHarvestIdAssigned({ farmHarvestId: id, farmerId }, context)
    : okAsync()
}

export function deliverToFacility(harvest: FarmHarvest, context?: EventContext): ResultAsync<EntityEvent> {
  return recordWithBarrels(
    harvest,
    own => own.recordThat('FarmHarvestDeliveredToFacility', {}, context),
    barrel => bringToFacility(harvest, barrel, context),
  )
}

/**
 * The server may take a barrel's part of a collection later than the harvest's, or that of another driver. Then each brings
 * what is in their car, and the answer is whether there was any. Called within a step.
 */
export function deliverCarried(harvest: FarmHarvest, context?: EventContext): ResultAsync<boolean> {
  return combineAsync(harvest.getBarrels(), entityManager().eventContextProvider.mergeContext(context)).andThen(
    ([barrels, { userId }]) => {
      const isCarried = ({ location }: Barrel) =>
        BarrelLocation.is(BARREL_LOCATION_TYPE_FARMER, location) ||
        (BarrelLocation.is(BARREL_LOCATION_TYPE_TRANSIT, location) && location.id === userId)
      const carried = barrels.filter(isCarried)
      if (carried.length === 0) return okAsync(false)
      const delivered = harvest.deliveredToFacilityAt
        ? okAsync<unknown>(undefined)
        : harvest.recordThat('FarmHarvestDeliveredToFacility', {}, context)
      return delivered
        .andThen(() => carried.eachAsync(barrel => bringToFacility(harvest, barrel, context)))
        .map(() => true)
    },
  )
}

/** In the books, a barrel that came late may still be at the farmer. */
function bringToFacility(harvest: FarmHarvest, barrel: Barrel, context?: EventContext): ResultAsync<unknown> {
  return leaveFarmer(harvest, barrel, context).andThen(() => barrel.deliverToFacility(context))
}

/** Records the harvest's event, then that of each barrel. When both refuse, the barrel tells why. */
function recordWithBarrels(
  harvest: FarmHarvest,
  recordOnHarvest: (harvest: FarmHarvest) => ResultAsync<EntityEvent>,
  recordOnBarrel: (barrel: Barrel) => ResultAsync<unknown>,
): ResultAsync<EntityEvent> {
  return recordTogether(on =>
    asyncResult(async () => {
      const barrels = await on(harvest).getBarrels()
      if (barrels.isErr()) return err(barrels.error)
      const recorded = await recordOnHarvest(on(harvest))
      const followed = await barrels.value.eachAsync(recordOnBarrel)
      return followed.andThen(() => recorded)
    }),
  )
}

/** Empties the barrels; the harvest keeps what they held. */
export function detachFromBarrels(source: FarmHarvest, context?: EventContext): ResultAsync<EntityEvent> {
  return recordTogether(on => {
    const harvest = on(source)
    return harvest
      .getBarrels()
      .andThen(barrels =>
        sumUp(harvest, barrels)
          .asyncAndThen(totals => barrels.eachAsync(barrel => barrel.extractHarvest(context)).map(() => totals))
          .andThen(totals => harvest.recordThat('FarmHarvestDetachedFromBarrels', totals, context)),
      )
      .andTee(() => harvest.forgetBarrels())
  })
}

function sumUp(harvest: FarmHarvest, barrels: FarmHarvestBarrelCollection) {
  const agVolumeInLiters = barrels.getTotalHarvestVolume()
  if (!(agVolumeInLiters > 0)) return err(cannotDetach(harvest, 'cannot detach: Farm Harvest volume is empty'))
  const agWeight = barrels.getTotalHarvestWetWeightInGrams()
  if (!(agWeight > 0)) return err(cannotDetach(harvest, 'cannot detatch Farm Harvest wet weight is empty'))
  return ok({ agVolumeInLiters, agWeight, agBarrelsHistory: barrelsHistoryOf(barrels) })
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
