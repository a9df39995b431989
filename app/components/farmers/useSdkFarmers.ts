import type { Page } from '@/app/frame/queries'
import { useEm } from '@/client'
import type { EntityQuery, ResultAsync } from '@/domain/kernel'
import { FARMER_STATUS_ACTIVE, FARMER_TYPE_FARMER, Farm, Farmer } from '@/domain/registry'

export const FARMERS_CHUNK_SIZE = 30

/** Whoever has no full name on record is shown by the first name and the last, and must be found as shown. */
const nameConditions = (text: string) => [
  { '~first': text },
  { '~last': text },
  { '~full': text },
  ...[...text.matchAll(/ /g)].map(({ index }) => ({
    full: undefined,
    '~first': text.slice(0, index),
    '~last': text.slice(index + 1),
  })),
]

/** Finds the farmers whom a driver can visit: the active growers around the facility who have an active farm. */
export const useSdkFarmers = () => {
  const em = useEm()
  return {
    /** Nothing while it is not known in which region the person works. */
    buildFarmersQuery(nameFilter?: string): EntityQuery<Farmer> | undefined {
      const regionId = em.getCurrentFacility().unwrapOr(undefined)?.region?.id
      if (!regionId) return undefined
      return {
        type: FARMER_TYPE_FARMER,
        status: FARMER_STATUS_ACTIVE,
        regionId,
        ...(nameFilter && { name: nameConditions(nameFilter) }),
      }
    },

    countFarmers: (query: EntityQuery<Farmer>): ResultAsync<number> => em.count(Farmer, query),

    findVisitableFarmersChunk(
      query: EntityQuery<Farmer>,
      { offset = 0, limit = FARMERS_CHUNK_SIZE }: Partial<Page> = {},
    ): ResultAsync<Farmer[]> {
      const page = { $orderBy: ['name.full', 'name.first', 'name.last', 'id'], $offset: offset, $limit: limit } as const
      return em.findMany(Farmer, { ...query, ...page }).andThen(farmers =>
        em.findMany(Farm, { farmerId: farmers.map(({ id }) => id), isActive: true }).map(farms => {
          const withFarm = new Set(farms.map(({ farmerId }) => farmerId))
          return farmers.filter(({ id }) => withFarm.has(id))
        }),
      )
    },
  }
}
