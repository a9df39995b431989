/*
 * Binds the tumbler queries to the entity manager that `useEm` gives. The memo keeps the same
 * query object until that manager changes, so callers can list it among their dependencies.
 */
import { useMemo } from 'react'
import { useEm } from '@/client'
import type { EntityManager, EntityQuery } from '@/domain/kernel'
import { Tumbler, type TumblerId, tumblerLabelNumber } from '@/domain/processing'
import { findByLabelNumber } from '../findByLabelNumber'

export const TUMBLERS_ORDER = ['labelNumber'] as const

const tumblerQueries = (em: EntityManager) => ({
  // The order is spread in last, so an `$orderBy` in the filter has no effect.
  getTumblers: (filter: EntityQuery<Tumbler> = {}) => em.findMany(Tumbler, { ...filter, $orderBy: TUMBLERS_ORDER }),
  getTumblerById: (id: TumblerId) => em.findOne(Tumbler, id),

  /** By the number as it was typed. */
  findTumblerByLabelNumber: (typed: number | string) => findByLabelNumber(em, Tumbler, tumblerLabelNumber(typed)),
})

/** The tumblers of the facility. */
export const useSdkTumblers = () => {
  const em = useEm()
  return useMemo(() => tumblerQueries(em), [em])
}
