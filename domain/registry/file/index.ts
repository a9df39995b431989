/*
 * Gathers the package's exports and offers the call that registers File with the entity manager
 * under E_FILE.
 */
import { entityManager } from '@/domain/kernel'
import { File } from './File'
import { E_FILE } from './vocabulary'

export * from './contentType'
export * from './File'
export * from './FileCollection'
export * from './payloads'
export * from './vocabulary'

export function registerFilePackage(): void {
  entityManager.register(E_FILE, File)
}
