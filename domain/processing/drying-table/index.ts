/*
 * Gathers what other code may import about drying tables, and ties the entity type to its class
 * once `registerDryingTablePackage` is called.
 */
import { entityManager } from '@/domain/kernel'
import { DryingTable } from './DryingTable'
import { E_DRYING_TABLE } from './vocabulary'

export * from './DryingTable'
export * from './departedBatches'
export * from './errors'
export * from './payloads'
export * from './roles'
export * from './sectionSizes'
export * from './vocabulary'

export const registerDryingTablePackage = () => entityManager.register(E_DRYING_TABLE, DryingTable)
