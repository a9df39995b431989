/*
 * Makes, checks and compares the UUID texts that name entities. `EntityId` binds one UUID version
 * to a small set of functions, which pass generating and checking on to the UUID helpers. The free
 * functions compare ids that may be missing, and report a mismatch as an InvalidArgument.
 */
import { z } from 'zod'
import { InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'
import { generateUuid, type UUIDVersion, validateUuid } from './uuid'

/** The UUID text that names an entity. */
export type EntityId = string

/**
 * `ZodEntityId` names version 7 by itself, so a change here must be made there too.
 */
export const DEFAULT_ENTITY_ID_UUID_VERSION = 7

interface EntityIdKind {
  readonly uuidVersion: UUIDVersion
  generate(): EntityId
  from(text: string): Result<EntityId>
  ensureSame(id: EntityId, otherId: EntityId, label?: string): Result<EntityId>
}

/** An id kind: what an entity package exports as `BarrelId`, `GrnId` and so on. */
export function EntityId(uuidVersion: UUIDVersion = DEFAULT_ENTITY_ID_UUID_VERSION): EntityIdKind {
  // These functions close over the version and do not use `this`, so they can be passed on alone,
  // such as `from` to `andThen`.
  return {
    uuidVersion,
    generate: () => generateUuid(uuidVersion),
    from: text => validateUuid(text, uuidVersion),
    ensureSame: (id, otherId, label = 'ID mismatch') =>
      id === otherId ? ok(id) : err(new InvalidArgument(`${label}: expected same, got ${id} and ${otherId}`)),
  }
}

/** An entity id in payloads and command arguments. */
export const ZodEntityId = z.uuidv7()

/**
 * Plain comparison of text: two missing ids are the same, and ids that differ only in letter case
 * are not.
 */
export const isSameId = (id: EntityId | undefined, otherId: EntityId | undefined): boolean => id === otherId
export const areDifferentIds = (id: EntityId | undefined, otherId: EntityId | undefined): boolean => id !== otherId

export function ensureIsSameId(id?: EntityId, otherId?: EntityId, label?: string): Result<void> {
  if (isSameId(id, otherId)) return ok()
  return err(idsError('IDs are expected to be the same', id, otherId, label))
}

/**
 * A missing id differs from a present one, but two missing ids fail.
 */
export function ensureAreDifferentIds(id?: EntityId, otherId?: EntityId, label?: string): Result<void> {
  if (areDifferentIds(id, otherId)) return ok()
  return err(idsError('IDs are expected to be the different', id, otherId, label))
}

/**
 * With the label "Barrel" the text starts "Barrel IDs are expected"; without one there is no
 * leading space.
 */
function idsError(message: string, id?: EntityId, otherId?: EntityId, label?: string) {
  const prefix = label ? `${label} ` : ''
  return new InvalidArgument(`${prefix}${message}: ${id}, ${otherId}`, { id, otherId })
}
