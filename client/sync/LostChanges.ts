import { type EntityEvent, fromThrowable, okAsync, type ResultAsync, type UserId } from '@/domain/kernel'
import type { KeyValueStore } from '../http/KeyValueStore'
import type { SyncConflict } from '../http/records'

interface Refusal {
  conflicts: SyncConflict[]
  /** The first event that was sent with the refused ones. While it is still here, the server will refuse them again. */
  sentWith?: string
}

/**
 * The refused changes that nobody was told of yet. Their events are deleted long before the last file is uploaded, so
 * the device remembers them: people are told also when the synchronisation fails after all, or the application ends.
 */
export class LostChanges {
  private constructor(
    private readonly store: KeyValueStore,
    private readonly key: string,
    private refusals: Refusal[],
  ) {}

  /** With what earlier synchronisations left untold; the events are those that are still on the device. */
  static recall(store: KeyValueStore, userId: UserId, events: readonly EntityEvent[]): ResultAsync<LostChanges> {
    const key = `lost_changes:${userId}`
    const ids = new Set(events.map(({ id }) => id))
    return store.read([key]).map(stored => {
      const refusals = parse(stored[key] ?? '[]').unwrapOr([])
      return new LostChanges(
        store,
        key,
        refusals.filter(({ sentWith = '' }) => !ids.has(sentWith)),
      )
    })
  }

  get conflicts(): SyncConflict[] {
    return this.refusals.flatMap(({ conflicts }) => conflicts)
  }

  /** To be awaited before the events are deleted. */
  remember(refusal: Refusal): ResultAsync<void> {
    if (refusal.conflicts.length === 0) return okAsync(undefined)
    this.refusals.push(refusal)
    return this.store.write({ [this.key]: JSON.stringify(this.refusals) })
  }

  /** Somebody was told. */
  forget(): ResultAsync<void> {
    return this.refusals.length > 0 ? this.store.remove([this.key]) : okAsync(undefined)
  }
}

const parse = fromThrowable((text: string): Refusal[] => JSON.parse(text))
