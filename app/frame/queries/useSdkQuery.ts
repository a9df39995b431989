/*
 * Finds the entities that match a query by way of `useLoader`, and lets the caller rework and
 * filter them before they become the answer.
 */
import { useEm } from '@/client'
import { type Entity, type EntityClass, type EntityQuery, okAsync, type ResultAsync } from '@/domain/kernel'
import { type LoaderOptions, useLoader } from './useLoader'

type QueryOptions<E extends Entity> = LoaderOptions & {
  /** Nothing is found without a query. */
  query?: EntityQuery<E>
  /**
   * The loader compares this and not `query`, `postprocess` or `filter`: what those depend on has
   * to be in here.
   */
  key?: readonly unknown[]
  /**
   * Runs before `filter`, which therefore sees what this returns.
   */
  postprocess?: (entities: E[]) => ResultAsync<E[]>
  filter?: (entity: E) => boolean
}

/** The entities of a class that a screen shows. */
export const useSdkQuery = <E extends Entity>(
  entityClass: EntityClass<E>,
  { query, key = [], postprocess = okAsync, filter = () => true, ...options }: QueryOptions<NoInfer<E>>,
) => {
  const em = useEm()
  return useLoader<E[]>(options, {
    name: 'useSdkQuery',
    initial: [],
    key,
    read: () =>
      query
        ? em
            .findMany(entityClass, query)
            .andThen(postprocess)
            .map(entities => entities.filter(filter))
        : okAsync([]),
  })
}
