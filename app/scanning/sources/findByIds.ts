import { type Entity, type EntityClass, type EntityId, entityManager, type ResultAsync, uniq } from '@/domain/kernel'

/** One query for all of them. What the handset doesn't know is missing from the answer. */
export const findByIds = <E extends Entity>(
  entityClass: EntityClass<E>,
  ids: readonly (EntityId | undefined)[],
): ResultAsync<Map<EntityId | undefined, E>> =>
  entityManager()
    .findMany(entityClass, uniq(ids.filter(id => id !== undefined)))
    .map(entities => new Map(entities.map(entity => [entity.id, entity])))
