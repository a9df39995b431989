import { useMemo } from 'react'
import { useEm } from '@/client'
import type { EntityManager, EntityQuery } from '@/domain/kernel'
import { Batch, type BatchId } from '@/domain/processing'

export const BATCHES_CHUNK_SIZE = 30

/** What was moved last stands first. */
const BATCHES_ORDER = ['locationChangedAt.datetime DESC'] as const

const batchQueries = (em: EntityManager) => ({
  getBatches: (filter: EntityQuery<Batch> = {}) => em.findMany(Batch, { ...filter, $orderBy: BATCHES_ORDER }),
  getBatchesChunk: (filter: EntityQuery<Batch> = {}, { offset = 0, limit = BATCHES_CHUNK_SIZE } = {}) =>
    em.findMany(Batch, { ...filter, $orderBy: BATCHES_ORDER, $offset: offset, $limit: limit }),
  countBatches: (filter: EntityQuery<Batch> = {}) => em.count(Batch, filter),
  getBatchById: (id: BatchId) => em.findOne(Batch, id),
})

/** The batches of the facility. */
export const useSdkBatches = () => {
  const em = useEm()
  return useMemo(() => batchQueries(em), [em])
}
