import { useMemo } from 'react'
import { useEm } from '@/client'
import type { EntityManager, EntityQuery } from '@/domain/kernel'
import { Tumbler, type TumblerId, tumblerLabelNumber } from '@/domain/processing'

export const TUMBLERS_ORDER = ['labelNumber'] as const

export const tumblerQueries = (em: EntityManager) => ({
  getTumblers: (filter: EntityQuery<Tumbler> = {}) => em.findMany(Tumbler, { ...filter, $orderBy: TUMBLERS_ORDER }),
  getTumblerById: (id: TumblerId) => em.findOne(Tumbler, id),

  /** By the number as it was typed. */
  async findTumblerByLabelNumber(typed: number | string): Promise<Tumbler | undefined> {
    const found = await tumblerLabelNumber(typed).asyncAndThen(labelNumber =>
      em.findMany(Tumbler, { labelNumber, $limit: 1 }),
    )
    return found.unwrapOr([])[0]
  },
})

/** The tumblers of the facility. */
export const useSdkTumblers = () => {
  const em = useEm()
  return useMemo(() => tumblerQueries(em), [em])
}
