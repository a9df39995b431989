/*
 * Builds the queries for jute bags and their contents on the current entity manager. They are made
 * outside the hook and memoised by the manager, so callers get the same functions from render to
 * render while it stays the same.
 */
import { useMemo } from 'react'
import { useEm } from '@/client'
import { type EntityManager, type EntityQuery, groupBy, okAsync, type ResultAsync } from '@/domain/kernel'
import {
  type BatchId,
  JuteBag,
  JuteBagHarvest,
  JuteBagHarvestCollection,
  type JuteBagId,
  type JuteBagType,
  sharesInBag,
} from '@/domain/processing'

const queriesOf = (em: EntityManager) => {
  const getJuteBags = (filter: EntityQuery<JuteBag> = {}) =>
    em.findMany(JuteBag, { ...filter, $orderBy: ['labelNumber'] })

  return {
    getJuteBags,
    getJuteBagsOfType: (juteBagType: JuteBagType, filter: EntityQuery<JuteBag> = {}) =>
      getJuteBags({ ...filter, juteBagType }),
    // An empty list of ids is answered at once, without a query.
    getJuteBagsByIds: (ids: readonly JuteBagId[]): ResultAsync<JuteBag[]> =>
      ids.length > 0 ? em.findMany(JuteBag, ids) : okAsync([]),
    getJuteBagHarvestsByBatchId: (batchId: BatchId) => em.findMany(JuteBagHarvest, { batchId }),
    /** What is in each of the bags. */
    getContentsOf: (juteBags: readonly JuteBag[]): ResultAsync<ReadonlyMap<JuteBagId, JuteBagHarvestCollection>> =>
      em.findMany(JuteBagHarvest, { juteBagId: juteBags.map(({ id }) => id) }).map(shares => {
        // A bag without shares has no group here, so it passes an empty list and still gets its
        // entry in the map.
        const meantFor = groupBy(shares, ({ juteBagId }) => juteBagId)
        return new Map(
          juteBags.map(bag => [bag.id, new JuteBagHarvestCollection(sharesInBag(bag, meantFor.get(bag.id) ?? []))]),
        )
      }),
    findJuteBagByLabelNumber: (labelNumber: string): ResultAsync<JuteBag | undefined> =>
      em.findMany(JuteBag, { labelNumber, $limit: 1 }).map(([juteBag]) => juteBag),
  }
}

/** The jute bags of the facility and what is in them. */
export const useSdkJuteBags = () => {
  const em = useEm()
  return useMemo(() => queriesOf(em), [em])
}
