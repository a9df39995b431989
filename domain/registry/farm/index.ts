/*
 * Gathers the package's exports and ties the type name in E_FARM to the Farm class for the entity
 * manager.
 */
import { entityManager } from '@/domain/kernel'
import { Farm } from './Farm'
import { E_FARM } from './vocabulary'

export * from './errors'
export * from './Farm'
export * from './FarmCollection'
export * from './FarmNameGenerator'
export * from './payloads'
export * from './vocabulary'

export function registerFarmPackage(): void {
  entityManager.register(E_FARM, Farm)
}
