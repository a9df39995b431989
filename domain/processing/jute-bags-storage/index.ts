/*
 * Gathers the public parts of the storage package and registers the JuteBagsStorage class under
 * its entity type name on request.
 */
import { entityManager } from '@/domain/kernel'
import { JuteBagsStorage } from './JuteBagsStorage'
import { E_JUTE_BAGS_STORAGE } from './vocabulary'

export * from './errors'
export * from './JuteBagsStorage'
export * from './label'
export * from './payloads'
export * from './storageName'
export * from './vocabulary'

export const registerJuteBagsStoragePackage = () => entityManager.register(E_JUTE_BAGS_STORAGE, JuteBagsStorage)
