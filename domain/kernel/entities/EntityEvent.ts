import type { CDateTime } from '../values/datetime'
import { EntityId } from '../values/entityId'
import type { FullEntityId, UserId } from '../values/fullEntityId'
import type { Position } from '../values/position'
import { generateUuid } from '../values/uuid'

/** The first event of an entity. */
export const ENTITY_CREATED_EVENT = 'created'
export const ENTITY_CHANGED_EVENT = 'changed'
/** The entity keeps accepting events, but its stored form carries no state any more. */
export const ENTITY_ARCHIVED_EVENT = 'archived'
/** No event applies after it. */
export const ENTITY_DELETED_EVENT = 'deleted'

export const EntityEventKinds = [
  ENTITY_CREATED_EVENT,
  ENTITY_CHANGED_EVENT,
  ENTITY_ARCHIVED_EVENT,
  ENTITY_DELETED_EVENT,
] as const
export type EntityEventKind = (typeof EntityEventKinds)[number]

export interface EntityEventMetadata extends FullEntityId {
  kind: EntityEventKind
  occurredAt: CDateTime
  initiatedBy: UserId
  geolocation?: Position
}

/** One change of one entity, as it is stored and sent to the server. Never changed once it is assembled. */
export interface EntityEvent<Payload = unknown> {
  id: string
  which: string
  payload: Payload
  metadata: EntityEventMetadata
}

export const EventId = {
  generate: (at: CDateTime): string => generateUuid(7, at),
  from: EntityId(7).from,
}

export const EntityEvent = {
  // The keys stand in the order of the stored text.
  assemble: <Payload>(
    which: string,
    payload: Payload,
    metadata: EntityEventMetadata,
    id = EventId.generate(metadata.occurredAt),
  ): EntityEvent<Payload> => ({ id, which, payload, metadata }),
}

export const isEntityCreatedEvent = (event: EntityEvent) => event.metadata.kind === ENTITY_CREATED_EVENT
export const isEntityChangedEvent = (event: EntityEvent) => event.metadata.kind === ENTITY_CHANGED_EVENT
export const isEntityArchivedEvent = (event: EntityEvent) => event.metadata.kind === ENTITY_ARCHIVED_EVENT
export const isEntityDeletedEvent = (event: EntityEvent) => event.metadata.kind === ENTITY_DELETED_EVENT
