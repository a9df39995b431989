/*
 * Defines barrel IDs, with BarrelId serving as both type and value.
 */
import { EntityId, FullEntityId } from '@/domain/kernel'

export const E_BARREL = 'Barrel'
export type BarrelId = EntityId
export const BarrelId = EntityId()
export const FullBarrelId = FullEntityId(E_BARREL)
