/*
 * Checks events against an entity without changing it, and returns refusals as err results.
 * validateEvent looks up the event's description by name, then matches the user's roles, then
 * checks the payload; the first failure ends the chain, and the matched roles go on to the class's
 * own rule. The remaining checks compare an event's metadata and version with the entity's current
 * ones.
 */
import { AccessDenied, RuntimeError } from '../errors'
import { err, ok, type Result } from '../result'
import { parseSchema } from '../values/schema'
import { USER_ROLE_SYSTEM, type UserRole } from '../values/userRoles'
import type { Entity } from './Entity'
import { type EntityEvent, isEntityCreatedEvent } from './EntityEvent'
import {
  EntityEventFacilityIdMismatch,
  EntityEventIdMismatch,
  EntityEventTenantIdMismatch,
  EntityEventTypeMismatch,
  EntityEventVersionMismatch,
  EntityIsDeleted,
  UnsupportedEntityEvent,
} from './eventErrors'
import type { EventDescription } from './eventTable'

export function findEventDesc(entity: Entity, which: string): Result<EventDescription> {
  const events = entity._events
  // Own keys only: a name such as `toString` would otherwise find what the table inherits from
  // Object.prototype and pass for a description.
  if (Object.hasOwn(events, which)) return ok(events[which] as EventDescription)
  return err(new UnsupportedEntityEvent(entity.getFullId(), entity.entityVersion, which))
}

/** The user's roles that admit the event, or nothing when everyone may record it. */
export function validateRoles(
  entity: Entity,
  { allowRoles }: EventDescription,
  userRoles: readonly UserRole[],
  which: string,
): Result<UserRole[] | undefined> {
  if (!allowRoles) return ok(undefined)
  // With the system role added here, an empty allowRoles admits that role alone, whereas a missing
  // list has admitted everyone above.
  const admitted: readonly UserRole[] = [...allowRoles, USER_ROLE_SYSTEM]
  const matched = admitted.filter(role => userRoles.includes(role))
  if (matched.length > 0) return ok(matched)
  return err(new AccessDenied(`Access to ${entity._entityType}:${which} denied for ${userRoles.join('|')}`))
}

/** The class's own rule only sees payloads that its schema admits. */
export function validateEventPayload<Event extends EntityEvent>(
  entity: Entity,
  { schema, validate }: EventDescription,
  event: Event,
  roles?: readonly UserRole[],
): Result<Event> {
  if (schema) {
    const parsed = parseSchema(schema, event.payload)
    if (parsed.isErr()) return err(parsed.error)
  }
  // A rule that returns nothing passes, as does a missing one. The value of an ok result is
  // dropped: the caller gets the event itself.
  const validated = validate?.(entity, event, roles)
  return validated?.isErr() ? err(validated.error) : ok(event)
}

export function validateEvent<Event extends EntityEvent>(
  entity: Entity,
  event: Event,
  userRoles: readonly UserRole[],
): Result<Event> {
  return findEventDesc(entity, event.which).andThen(description =>
    validateRoles(entity, description, userRoles, event.which).andThen(roles =>
      validateEventPayload(entity, description, event, roles),
    ),
  )
}

/** The version that the event storage must hold before the event; none for the first one. */
export function getExpectedEntityVersion({ entityVersion }: Entity, event: EntityEvent): Result<number | undefined> {
  // An entity at version 4 gives 4 for an ordinary event. A created event needs version -1 and
  // gives undefined, which StepEvents.append turns into version 0.
  if (!isEntityCreatedEvent(event)) return ok(entityVersion)
  if (entityVersion === -1) return ok(undefined)
  return err(new RuntimeError('Cannot record a created event: current version is not -1', { ...event.metadata }))
}

export function ensureEventMatchesEntity(entity: Entity, event: EntityEvent): Result<void> {
  const Mismatch = findMismatch(entity, event)
  return Mismatch ? err(new Mismatch(entity.getFullId(), entity.entityVersion, event)) : ok()
}

function findMismatch(entity: Entity, { metadata }: EntityEvent) {
  // The first difference found is the one reported. Deletion comes last, so EntityIsDeleted also
  // says that the event did belong to this entity.
  if (metadata.entityType !== entity._entityType) return EntityEventTypeMismatch
  if (metadata.entityId !== entity.id) return EntityEventIdMismatch
  if (metadata.tenantId !== entity.tenantId) return EntityEventTenantIdMismatch
  if (metadata.facilityId !== entity.facilityId) return EntityEventFacilityIdMismatch
  return entity.deletedAt ? EntityIsDeleted : undefined
}

export function ensureEventVersionMatchesEntity(entity: Entity, event: EntityEvent, version: number): Result<void> {
  // A created event is the only one that version 0 can have.
  const isNext = version === entity.entityVersion + 1 && isEntityCreatedEvent(event) === (version === 0)
  // At version 4 only 5 passes: a repeated 4 and a skipping 6 are both refused. At version -1 only
  // 0 passes, and only for a created event.
  return isNext ? ok() : err(new EntityEventVersionMismatch(entity.getFullId(), entity.entityVersion, event, version))
}
