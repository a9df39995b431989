/*
 * Gathers the public parts of the jute bag package and ties the JuteBag class to its entity type
 * name when registerJuteBagPackage is called.
 */
import { entityManager } from '@/domain/kernel'
import { JuteBag } from './JuteBag'
import { E_JUTE_BAG } from './vocabulary'

export * from './errors'
export * from './findJuteBagDryingTable'
export * from './JuteBag'
export * from './JuteBagCollection'
export * from './juteBagType'
export * from './label'
export * from './payloads'
export * from './roles'
export * from './vocabulary'

export const registerJuteBagPackage = () => entityManager.register(E_JUTE_BAG, JuteBag)
