import { useMemo } from 'react'
import { useEm } from '@/client'
import type { EntityManager, EntityQuery } from '@/domain/kernel'
import { DryingTable, type DryingTableId, dryingTableLabelNumber, withoutDeparted } from '@/domain/processing'
import { findByLabelNumber } from '../findByLabelNumber'

/** As they stand: one greenhouse after the other. */
export const DRYING_TABLES_ORDER = ['greenhouseNumber', 'labelNumber'] as const

const dryingTableQueries = (em: EntityManager) => ({
  getDryingTables: (filter: EntityQuery<DryingTable> = {}) =>
    em.findMany(DryingTable, { ...filter, $orderBy: DRYING_TABLES_ORDER }).andThen(withoutDeparted),
  getDryingTableById: (id: DryingTableId) => em.findOne(DryingTable, id),

  /** By the number as it was typed. */
  findDryingTableByLabelNumber: (typed: number | string) =>
    findByLabelNumber(em, DryingTable, dryingTableLabelNumber(typed)),
})

/** The drying tables of the facility. */
export const useSdkDryingTables = () => {
  const em = useEm()
  return useMemo(() => dryingTableQueries(em), [em])
}
