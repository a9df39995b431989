/*
 * Gathers the exports of the zone package and ties `Zone` to its entity name.
 */
import { entityManager } from '@/domain/kernel'
import { E_ZONE } from './vocabulary'
import { Zone } from './Zone'

export * from './payloads'
export * from './vocabulary'
export * from './Zone'

export function registerZonePackage(): void {
  entityManager.register(E_ZONE, Zone)
}
