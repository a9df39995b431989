import {
  type EntityEvent,
  type EntityEventStorage,
  EntityEventStorageEntityVersionMismatch,
  type ExpectingEvent,
  err,
  errAsync,
  type FullEntityId,
  NotFound,
  ok,
  okAsync,
  ResultAsync,
  RunningWork,
  type UserId,
  uniq,
} from '@/domain/kernel'
import type { RecordedEvent, SqliteEventStorage, VersionedEvent } from '../stores/SqliteEventStorage'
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
    return this.appendAll([[event, expectedVersion]]).map(() => (expectedVersion ?? -1) + 1)
  }

  appendAll(events: readonly ExpectingEvent[]): ResultAsync<void> {
    if (this.lock.held) {
      const names = events.map(([{ which, metadata }]) => `${metadata.entityType}.${which}`)
      return errAsync(this.lock.blocked(uniq(names).join(', '), { ...events[0]?.[0].metadata }))
    }
    return this.appending.watch(this.appendUnlessOutdated(events))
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

  readAllEvents(): AsyncGenerator<RecordedEvent, void> {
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
  private appendUnlessOutdated(events: readonly ExpectingEvent[]): ResultAsync<void> {
    // The first of each entity: its others follow from that one.
    const firsts = new Map(events.toReversed().map(event => [event[0].metadata.entityId, event]))
    const upToDate = [...firsts.values()].map(event => this.ensureIsUpToDate(event))
    return ResultAsync.combine(upToDate).andThen(() => this.events.appendAll(events))
  }

  private ensureIsUpToDate([event, expectedVersion]: ExpectingEvent): ResultAsync<void> {
    return this.findKnownVersion(event.metadata, expectedVersion).andThen(known =>
      known === expectedVersion
        ? ok()
        : err(new EntityEventStorageEntityVersionMismatch(event, expectedVersion, known)),
    )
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
