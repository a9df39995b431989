/*
 * Offers queries for storages, built anew only when the entity manager changes.
 */
import { useMemo } from 'react'
import { useEm } from '@/client'
import type { EntityQuery } from '@/domain/kernel'
import { JuteBagsStorage, type JuteBagsStorageId } from '@/domain/processing'

/** Where jute bags can lie at the facility. */
export const useSdkJuteBagsStorages = () => {
  const em = useEm()
  return useMemo(
    () => ({
      // The order stands after the filter, so a caller cannot replace it.
      getJuteBagsStorages: (filter: EntityQuery<JuteBagsStorage> = {}) =>
        em.findMany(JuteBagsStorage, { ...filter, $orderBy: ['storageType', 'labelNumber'] }),
      getJuteBagsStorageById: (id: JuteBagsStorageId) => em.findOne(JuteBagsStorage, id),
    }),
    [em],
  )
}
