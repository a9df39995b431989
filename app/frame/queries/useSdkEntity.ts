/*
 * Finds one entity by its id by way of `useLoader`, which loads again when the id changes. An
 * entity that is missing and one that the filter refuses both end as undefined.
 */
import { useEm } from '@/client'
import { type Entity, type EntityClass, type EntityId, ErrorHandler, NotFound, okAsync } from '@/domain/kernel'
import { type LoaderOptions, useLoader } from './useLoader'

type EntityOptions<E> = LoaderOptions & {
  id?: EntityId
  /** An entity that it refuses counts as not found. */
  filter?: (entity: E) => boolean
  onNotFound?: () => void
}

/** The one entity that a screen is about. */
export const useSdkEntity = <E extends Entity>(
  entityClass: EntityClass<E>,
  { id, filter = () => true, onNotFound, ...options }: EntityOptions<E>,
) => {
  const em = useEm()
  return useLoader<E | undefined>(options, {
    name: 'useSdkEntity',
    initial: undefined,
    key: [id],
    read: () => {
      // Without an id the chain below is skipped, so `onNotFound` is not called.
      if (!id) return okAsync(undefined)
      return em
        .findOne(entityClass, id)
        .map((entity): E | undefined => (filter(entity) ? entity : undefined))
        .orElse(ErrorHandler.when(NotFound, () => undefined))
        .andTee(entity => {
          // Called after each such load, also when a synchronisation has caused it.
          if (!entity) onNotFound?.()
        })
    },
  })
}
