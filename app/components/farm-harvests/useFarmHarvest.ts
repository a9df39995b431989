/*
 * Loads a farm harvest, alone or together with its farmer and farm, through the entity manager and
 * the Farmer entity. Failures come back as error results.
 */
import { FarmHarvest } from '@/domain/collection'
import { asyncResult, type EntityId, entityManager, err, type ResultAsync } from '@/domain/kernel'
import { type Farm, Farmer } from '@/domain/registry'

export type FarmHarvestOrigin = { farmHarvest: FarmHarvest; farmer: Farmer; farm: Farm }

const getFarmHarvestById = (id: EntityId): ResultAsync<FarmHarvest> => entityManager().findOne(FarmHarvest, id)

/**
 * Goes from harvest to farmer to the farmer's farms, then picks the farm that has the harvest's
 * plot. The first step that fails ends the chain with its error.
 */
const getFarmHarvestOrigin = (id: EntityId): ResultAsync<FarmHarvestOrigin> =>
  asyncResult(async () => {
    const farmHarvest = await getFarmHarvestById(id)
    if (farmHarvest.isErr()) return err(farmHarvest.error)
    const farmer = await Farmer.loadById<Farmer>(farmHarvest.value.farmerId)
    if (farmer.isErr()) return err(farmer.error)
    const farms = await farmer.value.getFarms()
    return farms
      .andThen(found => found.findByPlotId(farmHarvest.value.plotId))
      .map(farm => ({ farmHarvest: farmHarvest.value, farmer: farmer.value, farm }))
  })

/**
 * Made once, so the hook returns the same object on each render and effects that depend on it
 * don't run again.
 */
const finders = { getFarmHarvestById, getFarmHarvestOrigin }

/** Finds a farm harvest, alone or with whose cocoa it is and from where. */
export const useFarmHarvest = () => finders
