/*
 * Gathers the exports of the village package and ties `Village` to its entity name.
 */
import { entityManager } from '@/domain/kernel'
import { Village } from './Village'
import { E_VILLAGE } from './vocabulary'

export * from './payloads'
export * from './Village'
export * from './vocabulary'

export function registerVillagePackage(): void {
  entityManager.register(E_VILLAGE, Village)
}
