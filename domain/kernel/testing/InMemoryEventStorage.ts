/*
 * Keeps a list of events per entity, each as a version and a text. `append` compares the version
 * the caller expects with the last one stored and numbers the new event one higher. `appendAll`
 * checks the whole batch in this way before it hands the events to `append`, so a version conflict
 * leaves nothing half written. The reading methods decode the texts afresh at each call.
 */
import { serializer } from '../codecs/serializer'
import type { EntityEvent } from '../entities/EntityEvent'
import type { EntityEventStorage, ExpectingEvent } from '../entities/EntityEventStorage'
import { EntityEventStorageEntityVersionMismatch } from '../entities/eventErrors'
import { NotFound } from '../errors'
import { errAsync, okAsync, ResultAsync } from '../result'
import type { FullEntityId } from '../values/fullEntityId'

interface StoredEvent {
  version: number
  text: string
}

/** Keeps events as texts, as the real store does: an event that can't be written and read back fails here too. */
export class InMemoryEventStorage implements EntityEventStorage {
  private readonly eventsOfEntities = new Map<string, StoredEvent[]>()

  append(event: EntityEvent, expectedVersion?: number): ResultAsync<number> {
    const stored = this.eventsOf(event.metadata)
    const current = stored.at(-1)?.version
    // With no events stored, the caller's version is taken as it is: 3 gives 4, and none gives -1
    // + 1 = 0, the first version.
    if (current !== undefined && current !== expectedVersion) {
      return errAsync(new EntityEventStorageEntityVersionMismatch(event, expectedVersion, current))
    }
    const version = (expectedVersion ?? -1) + 1
    stored.push({ version, text: serializer.serialize(event) })
    // For an entity without events `eventsOf` returns a new array that is not in the map yet, so
    // it has to be set.
    this.eventsOfEntities.set(keyOf(event.metadata), stored)
    return okAsync(version)
  }

  appendAll(events: readonly ExpectingEvent[]): ResultAsync<unknown> {
    // The versions as they would be after the events checked so far. If 4 is stored, two events of
    // one entity expecting 4 and 5 pass; expecting 4 twice fails at the second.
    const versions = new Map<string, number>()
    for (const [event, expectedVersion] of events) {
      const key = keyOf(event.metadata)
      const current = versions.get(key) ?? this.eventsOf(event.metadata).at(-1)?.version
      if (current !== undefined && current !== expectedVersion) {
        return errAsync(new EntityEventStorageEntityVersionMismatch(event, expectedVersion, current))
      }
      versions.set(key, (expectedVersion ?? -1) + 1)
    }
    // `append` checks again, and passes because the events go in the same order as in the loop
    // above.
    return ResultAsync.combine(events.map(([event, expectedVersion]) => this.append(event, expectedVersion)))
  }

  getLastEventVersion(entity: FullEntityId): ResultAsync<number> {
    const last = this.eventsOf(entity).at(-1)
    return last ? okAsync(last.version) : errAsync(new NotFound('Entity not found in event store', entity))
  }

  async *readEvents(entity: FullEntityId, firstVersion: number): AsyncIterable<[event: EntityEvent, version: number]> {
    for (const { version, text } of this.eventsOf(entity)) {
      if (version >= firstVersion) yield [serializer.deserialize<EntityEvent>(text), version]
    }
  }

  /** The names of an entity's stored events, in order: what a test asks most often. */
  namesOf(entity: FullEntityId): string[] {
    return this.eventsOf(entity).map(({ text }) => serializer.deserialize<EntityEvent>(text).which)
  }

  /** What a synchronisation does: the server has the events, and the handset keeps none. */
  deleteAllEvents(): void {
    // The next append to an entity then goes on from the version its caller expects.
    this.eventsOfEntities.clear()
  }

  private eventsOf(entity: FullEntityId): StoredEvent[] {
    return this.eventsOfEntities.get(keyOf(entity)) ?? []
  }
}

/**
 * Tenant and facility are not part of the key, so a type and an id must name one entity by
 * themselves.
 */
const keyOf = ({ entityType, entityId }: FullEntityId) => `${entityType}:${entityId}`
