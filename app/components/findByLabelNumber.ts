import type { Entity, EntityClass, EntityManager, EntityQuery, Result } from '@/domain/kernel'

/** What carries a label number. Nothing does when the number can't stand on such a label. */
export const findByLabelNumber = async <E extends Entity & { labelNumber: string }>(
  em: EntityManager,
  entityClass: EntityClass<E>,
  labelNumber: Result<string>,
): Promise<E | undefined> => {
  const found = await labelNumber.asyncAndThen(labelNumber =>
    em.findMany(entityClass, { labelNumber, $limit: 1 } as EntityQuery<E>),
  )
  return found.unwrapOr([])[0]
}
