import { EntityConflict, ErrorHandler, err, NotFound, ok, type ResultAsync } from '@/domain/kernel'

/** Whatever the lookup finds holds the value already; only a lookup that finds nothing means that the value is free. */
export function ensureNoneFound<E>(
  lookup: ResultAsync<E>,
  conflictWith: (existing: E) => EntityConflict,
): ResultAsync<void> {
  return lookup.andThen(existing => err(conflictWith(existing))).orElse(ErrorHandler.when(NotFound, () => undefined))
}

/** An entity may keep its own value: a conflict that names the entity itself is none. */
export function unlessItsOwn(entityId: string, check: ResultAsync<void>): ResultAsync<void> {
  return check.orElse(error => (error instanceof EntityConflict && error.entityId === entityId ? ok() : err(error)))
}
