import { useEm } from '@/client'
import { type EntityClass, type EntityConditions, okAsync } from '@/domain/kernel'
import { type LoaderOptions, useLoader } from './useLoader'

type CountOptions = LoaderOptions & {
  /** There are 0 without a query. */
  query?: EntityConditions
  key?: readonly unknown[]
}

/** How many entities of a class there are. */
export const useSdkCount = (entityClass: EntityClass, { query, key = [], ...options }: CountOptions) => {
  const em = useEm()
  return useLoader<number | undefined>(options, {
    name: 'useSdkCount',
    initial: undefined,
    key,
    read: () => (query ? em.count(entityClass, { ...query }) : okAsync(0)),
  })
}
