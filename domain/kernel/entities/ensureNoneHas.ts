import { Conflict } from '../errors'
import { err, ok, type ResultAsync } from '../result'
import type { Entity } from './Entity'
import type { EntityClassOrType } from './EntityClass'
import type { EntityQuery } from './EntityQuery'
import { type EventContext, fullEntityContextOverrides } from './EventContext'
import { entityManager } from './sharedEntityManager'

/** Sees what this handset knows of the facility. An entity that holds the value already counts against itself too. */
export function ensureNoneHas<E extends Entity>(
  type: EntityClassOrType<E>,
  values: EntityQuery<NoInfer<E>>,
  conflict: string,
  context?: EventContext,
): ResultAsync<void> {
  return entityManager()
    .count(type, values, fullEntityContextOverrides(context))
    .andThen(count => (count === 0 ? ok() : err(new Conflict(conflict))))
}
