/*
 * Re-exports the parts of this package, and registers the entity class under its name only when
 * the function below is called.
 */
import { entityManager } from '@/domain/kernel'
import { JuteBagHarvest } from './JuteBagHarvest'
import { E_JUTE_BAG_HARVEST } from './vocabulary'

export * from './JuteBagHarvest'
export * from './JuteBagHarvestCollection'
export { sharesInBag } from './sharesInBag'
export * from './vocabulary'

export const registerJuteBagHarvestPackage = () => entityManager.register(E_JUTE_BAG_HARVEST, JuteBagHarvest)
