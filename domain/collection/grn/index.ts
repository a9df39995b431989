/*
 * Gathers the package's exports and offers the call that registers `Grn` with the entity manager.
 */
import { entityManager } from '@/domain/kernel'
import { Grn } from './Grn'
import { E_GRN } from './ids'

export * from './delivering'
export * from './errors'
export * from './Grn'
export * from './ids'
export * from './vocabulary'

export const registerGrnPackage = () => entityManager.register(E_GRN, Grn)
