/*
 * Holds the entity name and its ID helpers, without importing the entity class.
 */
import { EntityId, FullEntityId } from '@/domain/kernel'

export const E_JUTE_BAG_HARVEST = 'JuteBagHarvest'
export type JuteBagHarvestId = EntityId
export const JuteBagHarvestId = EntityId()
export const FullJuteBagHarvestId = FullEntityId(E_JUTE_BAG_HARVEST)
