/*
 * Counts the entities that match a query by way of `useLoader`; the result is undefined until a
 * first count has come.
 */
import { useEm } from '@/client'
import { type Entity, type EntityClass, type EntityQuery, okAsync } from '@/domain/kernel'
import { type LoaderOptions, useLoader } from './useLoader'

type CountOptions<E extends Entity> = LoaderOptions & {
  /** There are 0 without a query. */
  query?: EntityQuery<E>
  /**
   * A new query alone does not count again: what it depends on has to be in here.
   */
  key?: readonly unknown[]
}

/** How many entities of a class there are. */
export const useSdkCount = <E extends Entity>(
  entityClass: EntityClass<E>,
  { query, key = [], ...options }: CountOptions<NoInfer<E>>,
) => {
  const em = useEm()
  return useLoader<number | undefined>(options, {
    name: 'useSdkCount',
    initial: undefined,
    key,
    read: () => (query ? em.count(entityClass, query) : okAsync(0)),
  })
}
