/*
 * Gathers the exports of the package and ties the entity name to its class in the entity manager.
 */
import { entityManager } from '@/domain/kernel'
import { BatchMetric } from './BatchMetric'
import { E_BATCH_METRIC } from './vocabulary'

export * from './BatchMetric'
export * from './BatchMetricCollection'
export * from './payloads'
export * from './vocabulary'

export const registerBatchMetricPackage = () => entityManager.register(E_BATCH_METRIC, BatchMetric)
