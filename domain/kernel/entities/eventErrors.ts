/*
 * Builds the errors for events that an entity or an event storage refuses. The subclasses of
 * InvalidEntityEvent word the message and leave it to the base constructor to assemble the cause
 * from the entity's full ID, its version and the event. Those that findMismatch can choose take
 * the same three arguments, so ensureEventMatchesEntity can construct whichever class it gets. The
 * storage's version conflict extends RuntimeError directly, so an instanceof check for
 * InvalidEntityEvent does not match it.
 */
import { RuntimeError } from '../errors'
import type { FullEntityId } from '../values/fullEntityId'
import type { EntityEvent } from './EntityEvent'

/**
 * findEventDesc knows only the name of the event it looks for, so a name must do in place of an
 * event.
 */
type EventOrName = EntityEvent | string

const nameOf = (event: EventOrName) => (typeof event === 'string' ? event : event.which)

/** An event that an entity can't take. */
export class InvalidEntityEvent extends RuntimeError {
  constructor(message: string, entity: FullEntityId, entityVersion: number, event: EventOrName, eventVersion?: number) {
    // A bare name has no metadata, and the cause then carries `which` alone. The payload of a full
    // event is not copied into the cause either.
    const { which, metadata } = typeof event === 'string' ? { which: event } : event
    super(message, {
      cause: {
        entity: { ...entity, entityVersion },
        event: metadata ? { which, metadata } : { which },
        eventVersion,
      },
    })
  }
}

export class UnsupportedEntityEvent extends InvalidEntityEvent {
  constructor(entity: FullEntityId, entityVersion: number, event: EventOrName) {
    super(`Entity event '${nameOf(event)}' is not supported by '${entity.entityType}'`, entity, entityVersion, event)
  }
}

export class EntityIsDeleted extends InvalidEntityEvent {
  constructor(entity: FullEntityId, entityVersion: number, event: EventOrName) {
    const message = `Entity event '${nameOf(event)}' cannot be applied to a deleted '${entity.entityType}'`
    super(message, entity, entityVersion, event)
  }
}

/**
 * Alone among these subclasses it passes the event's version on to the cause. For an entity at 4
 * and an event at 6, the message gives both numbers, the entity's first.
 */
export class EntityEventVersionMismatch extends InvalidEntityEvent {
  constructor(entity: FullEntityId, entityVersion: number, event: EntityEvent, eventVersion: number) {
    const eventPart = `${event.metadata.kind} event version is ${eventVersion}`
    super(
      `Version mismatch: entity version is ${entityVersion}, ${eventPart}`,
      entity,
      entityVersion,
      event,
      eventVersion,
    )
  }
}

/**
 * The message names the event's value first and the entity's own as the context; the tenant,
 * facility and ID errors below keep that order.
 */
export class EntityEventTypeMismatch extends InvalidEntityEvent {
  constructor(entity: FullEntityId, entityVersion: number, event: EntityEvent) {
    const eventPart = `event entity type '${event.metadata.entityType}'`
    const message = `Entity type mismatch: ${eventPart} is not expected in ${entity.entityType} context`
    super(message, entity, entityVersion, event)
  }
}

export class EntityEventTenantIdMismatch extends InvalidEntityEvent {
  constructor(entity: FullEntityId, entityVersion: number, event: EntityEvent) {
    const eventPart = `event tenant ID '${event.metadata.tenantId}'`
    const message = `Tenant ID mismatch: ${eventPart} is not expected in ${entity.tenantId} context`
    super(message, entity, entityVersion, event)
  }
}

export class EntityEventFacilityIdMismatch extends InvalidEntityEvent {
  constructor(entity: FullEntityId, entityVersion: number, event: EntityEvent) {
    const eventPart = `event facility ID '${event.metadata.facilityId}'`
    const message = `Facility ID mismatch: ${eventPart} is not expected in ${entity.facilityId} context`
    super(message, entity, entityVersion, event)
  }
}

export class EntityEventIdMismatch extends InvalidEntityEvent {
  constructor(entity: FullEntityId, entityVersion: number, event: EntityEvent) {
    const eventPart = `event entity ID '${event.metadata.entityId}'`
    const message = `Entity ID mismatch: ${eventPart} is not expected in ${entity.entityType}=${entity.entityId} context`
    super(message, entity, entityVersion, event)
  }
}

/** The event storage holds another version of the entity than the one the event was recorded on. */
export class EntityEventStorageEntityVersionMismatch extends RuntimeError {
  /**
   * The fields let a handler read both versions without parsing the message. When a step has
   * recorded version 2 for an entity and the next event expects 1, StepEvents.append reports
   * expected 1, actual 2. An undefined expected version is that of a created event.
   */
  constructor(
    readonly event: EntityEvent,
    readonly expectedVersion: number | undefined,
    readonly actualVersion: number | undefined,
  ) {
    const { entityType, entityId } = event.metadata
    const versions = `expected version=${expectedVersion}, actual version=${actualVersion}`
    super(`${entityType}=${entityId} optimistic lock failed: ${versions}`, {
      eventMetadata: event.metadata,
      expectedVersion,
      actualVersion,
    })
  }
}
