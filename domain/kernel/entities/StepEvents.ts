import { RuntimeError } from '../errors'
import { errAsync, okAsync, ResultAsync } from '../result'
import type { FullEntityId } from '../values/fullEntityId'
import type { EntityEvent } from './EntityEvent'
import type { EntityEventStorage, ExpectingEvent } from './EntityEventStorage'
import { EntityEventStorageEntityVersionMismatch } from './eventErrors'
import { NoopEntityEventStorage } from './NoopEntityEventStorage'
import type { SharedStep } from './SharedStep'

/** The events of a step over several entities, until all of them are known. An entity bound to it is the step's copy. */
export class StepEvents implements EntityEventStorage {
  readonly recorded: ExpectingEvent[] = []
  private readonly versions = new Map<string, number>()
  private isClosed = false

  constructor(readonly step: SharedStep) {}

  append(event: EntityEvent, expectedVersion?: number): ResultAsync<number> {
    // Kept here, it would be lost without a word.
    if (this.isClosed) return errAsync(new RuntimeError(`The step is over, so this was not recorded: ${event.which}`))
    const { entityId } = event.metadata
    const known = this.versions.get(entityId)
    if (known !== undefined && known !== expectedVersion) {
      return errAsync(new EntityEventStorageEntityVersionMismatch(event, expectedVersion, known))
    }
    const version = (expectedVersion ?? -1) + 1
    this.recorded.push([event, expectedVersion])
    this.versions.set(entityId, version)
    return okAsync(version)
  }

  /** Takes over what a step inside this one recorded. */
  appendAll(events: readonly ExpectingEvent[]): ResultAsync<unknown> {
    return ResultAsync.combine(events.map(([event, expectedVersion]) => this.append(event, expectedVersion)))
  }

  close(): void {
    this.isClosed = true
  }

  getLastEventVersion(entity: FullEntityId): ResultAsync<number> {
    const version = this.versions.get(entity.entityId)
    return version === undefined ? NoopEntityEventStorage.getInstance().getLastEventVersion(entity) : okAsync(version)
  }

  async *readEvents(): AsyncIterable<[event: EntityEvent, version: number]> {}
}
