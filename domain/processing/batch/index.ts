/*
 * Gathers what the batch package offers and registers its class under E_BATCH, the name by which
 * createBatch looks the class up.
 */
import { entityManager } from '@/domain/kernel'
import { Batch } from './Batch'
import { E_BATCH } from './vocabulary'

export * from './Batch'
export * from './BatchController'
export * from './BatchLocation'
export * from './BatchState'
export * from './errors'
export * from './label'
export * from './payloads'
export * from './scannedHarvests'
export * from './vocabulary'

export const registerBatchPackage = () => entityManager.register(E_BATCH, Batch)
