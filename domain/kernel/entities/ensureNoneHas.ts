import { Conflict } from '../errors'
import { err, ok, type ResultAsync } from '../result'
import { type EventContext, fullEntityContextOverrides } from './EventContext'
import type { EntityConditions } from './entityQueries'
import { entityManager } from './sharedEntityManager'

/** Sees what this handset knows of the facility. An entity that holds the value already counts against itself too. */
export function ensureNoneHas(
  entityType: string,
  values: EntityConditions,
  conflict: string,
  context?: EventContext,
): ResultAsync<void> {
  return entityManager()
    .count(entityType, values, fullEntityContextOverrides(context))
    .andThen(count => (count === 0 ? ok() : err(new Conflict(conflict))))
}
