/*
 * Ties the name E_TUMBLER to its class and gathers the exports; payloads, events and roles aren't
 * among them.
 */
import { entityManager } from '@/domain/kernel'
import { Tumbler } from './Tumbler'
import { E_TUMBLER } from './vocabulary'

export * from './errors'
export * from './Tumbler'
export * from './TumblerCollection'
export * from './vocabulary'

export const registerTumblerPackage = () => entityManager.register(E_TUMBLER, Tumbler)
