/*
 * Gathers the exports of the package and ties the entity name to its class in the entity manager.
 */
import { entityManager } from '@/domain/kernel'
import { BatchComment } from './BatchComment'
import { E_BATCH_COMMENT } from './vocabulary'

export * from './BatchComment'
export * from './BatchCommentCollection'
export * from './payloads'
export * from './vocabulary'

export const registerBatchCommentPackage = () => entityManager.register(E_BATCH_COMMENT, BatchComment)
