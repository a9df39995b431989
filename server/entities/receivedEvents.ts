import { z } from 'zod'
import {
  CDateTime,
  type Entity,
  type EntityEvent,
  EntityEventKinds,
  entityManager,
  err,
  fromThrowable,
  InvalidArgument,
  isPosition,
  ok,
  parseSchema,
  Result,
  serializer,
} from '@/domain'
import { Refusal } from '../http/Refusal'

export interface ReceivedEvent {
  event: EntityEvent
  version: number
  text: string
}

const EventSchema = z.object({
  id: z.uuidv7(),
  which: z.string(),
  payload: z.unknown(),
  metadata: z.object({
    kind: z.enum(EntityEventKinds),
    entityType: z.string(),
    entityId: z.uuid(),
    tenantId: z.uuid(),
    facilityId: z.uuid(),
    occurredAt: z.custom<CDateTime>(value => value instanceof CDateTime && value.isValid),
    initiatedBy: z.uuid(),
    geolocation: z.custom(isPosition).optional(),
  }),
})

const deserialize = fromThrowable((text: string) => serializer.deserialize<EntityEvent>(text))

/**
 * Reads the events of a handset. One that this server does not know refuses them all, so they stay on the handset until
 * the server is as new as that is: dropping one would lose somebody's work.
 */
export function readEvents(sent: readonly [text: string, version: number][]): Result<ReceivedEvent[], Refusal> {
  return Result.combine(
    sent.map(([text, version], index) =>
      deserialize(text)
        .andThrough(event => parseSchema(EventSchema, event))
        .andThrough(ensureIsKnown)
        .map(event => ({ event, version, text }))
        .mapErr(({ message }) => new Refusal(422, `Event ${index + 1} of ${sent.length} is unknown: ${message}`)),
    ),
  )
}

/** The event's kind says what becomes of the entity, so it must be the one that the class gives the event. */
function ensureIsKnown({ which, metadata: { entityType, kind } }: EntityEvent): Result<void> {
  return entityManager()
    .entityClassRegistry.get(entityType)
    .andThen(entityClass => {
      const events = (entityClass.prototype as Entity)._events
      const isKnown = Object.hasOwn(events, which) && events[which]?.kind === kind
      return isKnown ? ok() : err(new InvalidArgument(`${entityType} has no event '${which}' of the kind '${kind}'`))
    })
}
