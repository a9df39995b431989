import { useMemo } from 'react'
import { useEm } from '@/client'
import { type EntityManager, type EntityQuery, okAsync, type ResultAsync } from '@/domain/kernel'
import { type BatchId, JuteBag, JuteBagHarvest, type JuteBagId, type JuteBagType } from '@/domain/processing'

const queriesOf = (em: EntityManager) => {
  const getJuteBags = (filter: EntityQuery<JuteBag> = {}) =>
    em.findMany(JuteBag, { ...filter, $orderBy: ['labelNumber'] })

  return {
    getJuteBags,
    getJuteBagsOfType: (juteBagType: JuteBagType, filter: EntityQuery<JuteBag> = {}) =>
      getJuteBags({ ...filter, juteBagType }),
    getJuteBagsByIds: (ids: readonly JuteBagId[]): ResultAsync<JuteBag[]> =>
      ids.length > 0 ? em.findMany(JuteBag, ids) : okAsync([]),
    getJuteBagHarvestsByBatchId: (batchId: BatchId) => em.findMany(JuteBagHarvest, { batchId }),
    getJuteBagHarvestsByJuteBagIds: (ids: readonly JuteBagId[]): ResultAsync<JuteBagHarvest[]> =>
      ids.length > 0 ? em.findMany(JuteBagHarvest, { juteBagId: ids }) : okAsync([]),
    findJuteBagByLabelNumber: (labelNumber: string): ResultAsync<JuteBag | undefined> =>
      em.findMany(JuteBag, { labelNumber, $limit: 1 }).map(([juteBag]) => juteBag),
  }
}

/** The jute bags of the facility and what is in them. */
export const useSdkJuteBags = () => {
  const em = useEm()
  return useMemo(() => queriesOf(em), [em])
}
