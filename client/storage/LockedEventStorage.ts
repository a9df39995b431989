import {
  asyncResult,
  type EntityEvent,
  type EntityEventStorage,
  EntityEventStorageEntityVersionMismatch,
  err,
  errAsync,
  type FullEntityId,
  NotFound,
  okAsync,
  type ResultAsync,
  RunningWork,
  type UserId,
} from '@/domain/kernel'
import type { SqliteEventStorage, VersionedEvent } from '../stores/SqliteEventStorage'
import type { WriteLock } from './WriteLock'

/** Tells the version of the entity's newest known state, if there is any. */
type FindVersion = (fullId: FullEntityId) => ResultAsync<number | undefined>

/** The event store as the entities see it: closed while a synchronisation runs. */
export class LockedEventStorage implements EntityEventStorage {
  private readonly appending = new RunningWork()

  constructor(
    private readonly events: SqliteEventStorage,
    private readonly lock: WriteLock,
    private readonly findVersion?: FindVersion,
  ) {}

  append(event: EntityEvent, expectedVersion?: number): ResultAsync<number> {
    if (this.lock.held) {
      return errAsync(this.lock.blocked(`${event.metadata.entityType}.${event.which}`, { ...event.metadata }))
    }
    return this.appending.watch(this.appendUnlessOutdated(event, expectedVersion))
  }

  /**
   * Settles when no append is on its way any more. An append may have passed the lock just before it was held; whoever
   * is to delete the events must wait for it, or it would go with them unsent.
   */
  settled(): Promise<void> {
    return this.appending.settled()
  }

  deleteAllEvents(): ResultAsync<void> {
    if (this.lock.held) return errAsync(this.lock.blocked('deleting all events'))
    return this.events.deleteAllEvents()
  }

  readEvents(fullId: FullEntityId, firstVersion: number): AsyncGenerator<VersionedEvent, void> {
    return this.events.readEvents(fullId, firstVersion)
  }

  readAllEvents(): AsyncGenerator<VersionedEvent, void> {
    return this.events.readAllEvents()
  }

  getLastEventVersion(fullId: FullEntityId): ResultAsync<number> {
    return this.events.getLastEventVersion(fullId)
  }

  setUserId(userId?: UserId): void {
    this.events.setUserId(userId)
  }

  /**
   * A synchronisation leaves the event store without versions, so it would take an event from an instance that a screen
   * kept from before. That instance must learn first what the server brought, or it would write over it.
   */
  private appendUnlessOutdated(event: EntityEvent, expectedVersion?: number): ResultAsync<number> {
    return asyncResult(async () => {
      const known = await this.findKnownVersion(event.metadata, expectedVersion)
      if (known.isErr()) return err(known.error)
      if (known.value === expectedVersion) return this.events.append(event, expectedVersion)
      return err(new EntityEventStorageEntityVersionMismatch(event, expectedVersion, known.value))
    })
  }

  private findKnownVersion(fullId: FullEntityId, expectedVersion?: number): ResultAsync<number | undefined> {
    if (expectedVersion === undefined || !this.findVersion) return okAsync(expectedVersion)
    return this.findVersion(fullId).andThen((known = expectedVersion) => {
      if (known >= expectedVersion) return okAsync(known)
      // Ahead of the stored state is right only with the events in between.
      const isMissing = (error: Error) => (error instanceof NotFound ? okAsync(known) : errAsync(error))
      return this.events
        .getLastEventVersion(fullId)
        .map(() => expectedVersion)
        .orElse(isMissing)
    })
  }
}
