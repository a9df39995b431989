import type { CDateTime, EntityId } from '@/domain'

interface Lock {
  holder: string
  untilMs: number
}

/**
 * Keeps two handsets from working with the same thing. In memory, since a lock lasts for seconds; and without one, still
 * only the first of two changes is taken over.
 */
export class Locks {
  private readonly locks = new Map<EntityId, Lock>()

  constructor(private readonly now: () => CDateTime) {}

  /** Takes or renews what nobody else holds. */
  acquire(ids: readonly EntityId[], holder: string, seconds: number): { success: EntityId[]; busy: EntityId[] } {
    const nowMs = this.now().toMillis()
    const isFree = (id: EntityId) => {
      const lock = this.locks.get(id)
      return !lock || lock.holder === holder || lock.untilMs <= nowMs
    }
    const success = ids.filter(isFree)
    const busy = ids.filter(id => !isFree(id))
    for (const id of success) this.locks.set(id, { holder, untilMs: nowMs + seconds * 1000 })
    return { success, busy }
  }

  release(ids: readonly EntityId[], holder: string): void {
    for (const id of ids) if (this.locks.get(id)?.holder === holder) this.locks.delete(id)
  }

  releaseAll(): void {
    this.locks.clear()
  }
}
