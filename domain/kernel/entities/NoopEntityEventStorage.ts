import { NotFound } from '../errors'
import { errAsync, okAsync, type ResultAsync } from '../result'
import type { FullEntityId } from '../values/fullEntityId'
import type { EntityEvent } from './EntityEvent'
import type { EntityEventStorage } from './EntityEventStorage'

let instance: EntityEventStorage | undefined

/** The event storage of dry runs: accepts every event and keeps none. An entity bound to it is a dry-run copy. */
export class NoopEntityEventStorage implements EntityEventStorage {
  static getInstance(): EntityEventStorage {
    instance ??= new NoopEntityEventStorage()
    return instance
  }

  static setInstance(storage?: EntityEventStorage): void {
    instance = storage
  }

  append(_event: EntityEvent, expectedVersion = -1): ResultAsync<number> {
    return okAsync(expectedVersion + 1)
  }

  appendAll(): ResultAsync<void> {
    return okAsync()
  }

  getLastEventVersion(entity: FullEntityId): ResultAsync<number> {
    return errAsync(new NotFound('Entity not found', entity))
  }

  async *readEvents(): AsyncIterable<[event: EntityEvent, version: number]> {}
}
