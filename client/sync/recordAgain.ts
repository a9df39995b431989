/*
 * Tries events that the server lacks on the newest states, and sorts them into those to record and
 * those that are lost. Each entity is loaded once into a shared map; then the groups, one for each
 * step of work, are followed in turn. A group that succeeds leaves its states in the map for the
 * next group to build on, so the groups can't be followed side by side.
 */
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
import type { SqliteEntityStorage } from '../stores'
import { harvestOf, plainStateOf, textAt } from './plainState'
import type { LostChange, MissingEvent } from './Refusals'

interface RecordedAgain {
  events: [event: ExpectingEvent, step: string][]
  lost: LostChange[]
}

type Missing = MissingEvent & { event: EntityEvent }
type Entities = Map<EntityId, Entity>

/** Decides on the newest states which of the missing events can still be recorded, with their own ids, times and places. */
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
      recorded.events.push(...followed.map((event): [ExpectingEvent, string] => [event, step]))
      // Compares the objects themselves, as follow hands back the very events it was given. A
      // refused group is lost whole, an accepted one loses just the barrels passed over.
      const lost = group.filter(({ event }) => !followed.some(([again]) => again === event))
      recorded.lost.push(...lost.map(({ conflict }) => conflict))
    }
    return ok(recorded)
  })
}

async function load(event: EntityEvent, entities: SqliteEntityStorage): Promise<Result<Entity>> {
  const { entityFactory, serializer: states } = entityManager()
  const { metadata } = event
  // A new entity has no stored state to fetch, so it starts blank.
  if (isEntityCreatedEvent(event)) return entityFactory.make(metadata.entityType, metadata)
  return (await entities.fetchOne(metadata)).andThen(props => states.deserializeProps(metadata, props))
}

/**
 * Takes the entities on through all events of the group, or leaves them as they are and gives nothing. Only a barrel that has
 * left its harvest meanwhile is passed over: the harvest goes on without it.
 */
async function follow(group: readonly Missing[], newest: Entities): Promise<ExpectingEvent[]> {
  const roles = entityManager().eventContextProvider.get('userRoles').unwrapOr([])
  const copies: Entities = new Map()
  const events: ExpectingEvent[] = []
  for (const missing of group) {
    const { event, met } = missing
    const { entityId } = event.metadata
    // Works on copies that the group shares: a second event finds what the first did, and an early
    // return leaves newest untouched.
    const entity = copies.get(entityId) ?? newest.get(entityId)?.throwawayCopy()
    if (!entity) return []
    // Read before the event moves the entity on. At version 2, the event is recorded as 3 and
    // expects 2; a negative version means a new entity, which expects none.
    const { entityVersion } = entity
    const isRecorded =
      readsAs(met, entity) && (await entity.recordExternalEvent(event, roles, entityVersion + 1)).isOk()
    if (isRecorded) events.push([event, entityVersion < 0 ? undefined : entityVersion])
    else if (!hasLeftHarvest(missing, group, entity)) return []
    copies.set(entityId, entity)
  }
  for (const [id, entity] of copies) newest.set(id, entity)
  return events
}

function hasLeftHarvest({ harvestId }: Missing, group: readonly Missing[], barrel: Entity): boolean {
  // The barrel may be passed over only if the harvest has an event in the same group. Without a
  // harvestId nothing matches, and the whole group is given up.
  const isWithHarvest = group.some(({ event }) => event.metadata.entityId === harvestId)
  return isWithHarvest && harvestOf(plainStateOf(barrel)) !== harvestId
}

function readsAs(met: MissingEvent['met'], entity: Entity): boolean {
  const state = plainStateOf(entity)
  // One of the alternatives in met is enough, but all its paths must read as they did. If a weight
  // was '60' and is '62' now, that alternative fails.
  return met.some(texts => Object.entries(texts).every(([path, text]) => textAt(state, path) === text))
}
