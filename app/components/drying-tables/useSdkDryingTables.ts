import { useMemo } from 'react'
import { useEm } from '@/client'
import type { EntityManager, EntityQuery } from '@/domain/kernel'
import { DryingTable, type DryingTableId, dryingTableLabelNumber } from '@/domain/processing'

/** As they stand: one greenhouse after the other. */
export const DRYING_TABLES_ORDER = ['greenhouseNumber', 'labelNumber'] as const

export const dryingTableQueries = (em: EntityManager) => ({
  getDryingTables: (filter: EntityQuery<DryingTable> = {}) =>
    em.findMany(DryingTable, { ...filter, $orderBy: DRYING_TABLES_ORDER }),
  getDryingTableById: (id: DryingTableId) => em.findOne(DryingTable, id),

  /** By the number as it was typed. */
  async findDryingTableByLabelNumber(typed: number | string): Promise<DryingTable | undefined> {
    const found = await dryingTableLabelNumber(typed).asyncAndThen(labelNumber =>
      em.findMany(DryingTable, { labelNumber, $limit: 1 }),
    )
    return found.unwrapOr([])[0]
  },
})

/** The drying tables of the facility. */
export const useSdkDryingTables = () => {
  const em = useEm()
  return useMemo(() => dryingTableQueries(em), [em])
}
