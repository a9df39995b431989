import { ensureThat, entityManager, type FullEntityIdContext, type Result, RuntimeError, type UserId } from '@/domain'
import type { SqliteEventStorage } from '../stores'

/**
 * The person for whom a synchronisation began. The stores work for whoever is signed in at the moment of a call, and a
 * run must not go on in somebody else's rows.
 */
export class SyncSession {
  private isErased = false

  private constructor(
    readonly userId: UserId,
    readonly context: FullEntityIdContext,
    private readonly events: SqliteEventStorage,
  ) {}

  static open(events: SqliteEventStorage): Result<SyncSession> {
    const context = entityManager().getFullEntityIdContext()
    return events.getUserId().andThen(userId => context.map(found => new SyncSession(userId, found, events)))
  }

  /**
   * The person's data are being erased. The run must not leave its sequence number behind: the next one would then ask
   * for later changes only, and everything older would stay away for good.
   */
  noteErased(): void {
    this.isErased = true
  }

  ensureIsOpen(): Result<unknown> {
    const isOpen = !this.isErased && this.events.getUserId().unwrapOr('') === this.userId
    return ensureThat(isOpen, RuntimeError, ['The session ended during its synchronisation'])
  }
}
