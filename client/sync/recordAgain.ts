import {
  asyncResult,
  type Entity,
  type EntityEvent,
  type EntityId,
  type ExpectingEvent,
  entityManager,
  err,
  groupBy,
  isEntityCreatedEvent,
  NotFound,
  ok,
  type Result,
  type ResultAsync,
  serializer,
} from '@/domain/kernel'
import type { SyncConflict } from '../http/records'
import type { SqliteEntityStorage } from '../stores'
import { plainStateOf, textAt } from './plainState'
import type { MissingEvent } from './Refusals'

interface RecordedAgain {
  events: [event: ExpectingEvent, step: string][]
  lost: SyncConflict[]
}

type Missing = MissingEvent & { event: EntityEvent }
type Entities = Map<EntityId, Entity>

/**
 * Decides on the newest states which of the missing events can still be recorded, with their own ids, times and places. A
 * group is recorded as a whole or lost as a whole.
 */
export function recordAgain(
  missing: readonly MissingEvent[],
  entities: SqliteEntityStorage,
): ResultAsync<RecordedAgain> {
  return asyncResult(async () => {
    const events = missing.map(one => ({ ...one, event: serializer.deserialize<EntityEvent>(one.text) }))
    const newest: Entities = new Map()
    for (const { event } of events) {
      if (newest.has(event.metadata.entityId)) continue
      const loaded = await load(event, entities)
      if (loaded.isOk()) newest.set(event.metadata.entityId, loaded.value)
      // One that has ended takes no event.
      else if (!(loaded.error instanceof NotFound)) return err(loaded.error)
    }

    const recorded: RecordedAgain = { events: [], lost: [] }
    for (const [step, group] of groupBy(events, ({ group }) => group)) {
      const followed = await follow(group, newest)
      if (followed) recorded.events.push(...followed.map((event): [ExpectingEvent, string] => [event, step]))
      else recorded.lost.push(...group.map(({ conflict }) => conflict))
    }
    return ok(recorded)
  })
}

async function load(event: EntityEvent, entities: SqliteEntityStorage): Promise<Result<Entity>> {
  const { entityFactory, serializer: states } = entityManager()
  const { metadata } = event
  if (isEntityCreatedEvent(event)) return entityFactory.make(metadata.entityType, metadata)
  return (await entities.fetchOne(metadata)).andThen(props => states.deserializeProps(metadata, props))
}

/** Takes the entities on through all events of the group, or leaves them as they are and gives nothing. */
async function follow(group: readonly Missing[], newest: Entities): Promise<ExpectingEvent[] | undefined> {
  const roles = entityManager().eventContextProvider.get('userRoles').unwrapOr([])
  const copies: Entities = new Map()
  const events: ExpectingEvent[] = []
  for (const { event, met } of group) {
    const { entityId } = event.metadata
    const entity = copies.get(entityId) ?? newest.get(entityId)?.throwawayCopy()
    if (!entity || !readsAs(met, entity)) return undefined
    const { entityVersion } = entity
    const recorded = await entity.recordExternalEvent(event, roles, entityVersion + 1)
    if (recorded.isErr()) return undefined
    copies.set(entityId, entity)
    events.push([event, entityVersion < 0 ? undefined : entityVersion])
  }
  for (const [id, entity] of copies) newest.set(id, entity)
  return events
}

function readsAs(met: Record<string, string>, entity: Entity): boolean {
  const state = plainStateOf(entity)
  return Object.entries(met).every(([path, text]) => textAt(state, path) === text)
}
