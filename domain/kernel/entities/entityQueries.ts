import { NotFound } from '../errors'
import { err, ok, type Result } from '../result'
import type { EntityId } from '../values/entityId'
import type { Entity } from './Entity'

/** Archived and deleted entities are only found when asked for. */
export interface QueryOpts {
  withArchived?: boolean
  withDeleted?: boolean
}

export type EntityOrder = string | { field: string; order: readonly unknown[] }

/**
 * An `EntityQuery` as the storages read it, which know no classes. Whoever asks writes an `EntityQuery`: here a misspelt
 * name would pass.
 */
export type AnyQuery = { [field: string]: unknown } & {
  id?: EntityId | readonly EntityId[]
  $orderBy?: readonly EntityOrder[]
  $limit?: number
  $offset?: number
}

/** Paths: what the entities are told apart `by`, and the number `of` each that is added up. */
export type TotalsOf<Path = string> = { by: Path; of?: Path }

/** How many entities there are, and what a number of theirs adds up to. One without a value adds nothing. */
export type Total = { count: number; sum: number }

export type IdsOrAnyQuery = readonly EntityId[] | AnyQuery

export const isIds = (idsOrQuery: readonly EntityId[] | object): idsOrQuery is readonly EntityId[] =>
  Array.isArray(idsOrQuery)

/** For entity storages: an entity that the options leave out counts as not found. */
export function ensureEntityMatchesQueryOpts<E extends Entity>(entity: E, options: QueryOpts = {}): Result<E> {
  if (entity.archivedAt && !options.withArchived) return err(goneError(entity, 'archived'))
  if (entity.deletedAt && !options.withDeleted) return err(goneError(entity, 'deleted'))
  return ok(entity)
}

const goneError = (entity: Entity, state: string) =>
  new NotFound(`${entity._entityType} with ID=${entity.id} is ${state}`, entity.getFullId())
