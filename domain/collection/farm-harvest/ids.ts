/*
 * Ties the farm harvest entity's name to its plain and full IDs.
 */
import { EntityId, FullEntityId } from '@/domain/kernel'

export const E_FARM_HARVEST = 'FarmHarvest'
export type FarmHarvestId = EntityId
export const FarmHarvestId = EntityId()
export const FullFarmHarvestId = FullEntityId(E_FARM_HARVEST)
