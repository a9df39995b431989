/*
 * Gathers what the farm harvest package offers to others, and lets the application register its
 * entity.
 */
import { entityManager } from '@/domain/kernel'
import { FarmHarvest } from './FarmHarvest'
import { E_FARM_HARVEST } from './ids'

export * from './barrelChecks'
export type { CollectOptions } from './collecting'
export * from './cost'
export * from './errors'
export * from './FarmHarvest'
export * from './FarmHarvestCollection'
export * from './FarmHarvestController'
export * from './FarmHarvestVolumes'
export * from './ids'
export * from './payloads'
export * from './pickup'
export * from './resetBarrel'
export * from './vocabulary'

/**
 * Importing the package doesn't register the entity by itself; this has to be called.
 */
export const registerFarmHarvestPackage = () => entityManager.register(E_FARM_HARVEST, FarmHarvest)
