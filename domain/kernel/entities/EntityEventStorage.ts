import type { ResultAsync } from '../result'
import type { FullEntityId } from '../values/fullEntityId'
import type { EntityEvent } from './EntityEvent'

/** An event, and the version that its entity must have before it: none for the first one. */
export type ExpectingEvent = readonly [event: EntityEvent, expectedVersion: number | undefined]

/** Where the entities append their events. */
export interface EntityEventStorage {
  /**
   * Stores the event and answers its version: 0 without an expected version, else the expected one plus one. Fails with
   * `EntityEventStorageEntityVersionMismatch`, and stores nothing, when it holds another version of the entity; an
   * entity of which it holds none takes any expected version, since events leave the handset once they are synchronised.
   */
  append(event: EntityEvent, expectedVersion?: number): ResultAsync<number>
  /** Stores all of the events, each as `append` does, or none. An entity may have several among them, in their order. */
  appendAll(events: readonly ExpectingEvent[]): ResultAsync<unknown>
  /** The version it holds of the entity, or `NotFound`. */
  getLastEventVersion(entity: FullEntityId): ResultAsync<number>
  /** The entity's events from that version on, in the order of their versions. */
  readEvents(entity: FullEntityId, firstVersion: number): AsyncIterable<[event: EntityEvent, version: number]>
}
