import { ok, Queue, type Result, type ResultAsync } from '@/domain/kernel'
import { Debug } from '../Debug'
import type { LockType } from '../http/api/enumerations'
import type { LockAnswer } from '../http/records'
import type { ApiLocker } from './ApiLocker'

/** The lists of a lock answer whose ids are not locked. */
export const REFUSALS = ['busy', 'errors', 'failed'] as const

interface ApiLockOptions {
  type: LockType
  durationInSec: number
  /** How long before the locks run out they are due for renewal. */
  relockDeltaSec?: number
}

/**
 * The server's locks on a set of ids that grows and shrinks. It renews them with its own next request, never by itself:
 * a list that nobody touches any more loses its locks.
 */
export class ApiLock {
  /** What every lock request asks for. An id that the server refuses is taken out. */
  private readonly ids = new Set<string>()
  private readonly locked = new Set<string>()
  private readonly relockAfterMs: number
  private renewAtMs = Number.POSITIVE_INFINITY
  /** One request at a time: two that overlap would each take the other's ids for granted. */
  private readonly requests = new Queue()

  constructor(
    private readonly locker: ApiLocker,
    private readonly options: ApiLockOptions,
  ) {
    const { durationInSec, relockDeltaSec = 5 } = options
    if (durationInSec - relockDeltaSec < 1) throw new Error('durationInSec - relockDeltaSec')
    this.relockAfterMs = (durationInSec - relockDeltaSec) * 1000
  }

  /** The answer names the ids that somebody else has. It is empty when all were locked before. */
  add(ids: readonly string[]): ResultAsync<LockAnswer> {
    return this.requests.run(async () => {
      for (const id of ids) this.ids.add(id)
      const isAllLocked = [...this.ids].every(id => this.locked.has(id))
      return isAllLocked && !this.isRenewalDue() ? ok({}) : this.lock()
    })
  }

  remove(ids: readonly string[]): ResultAsync<LockAnswer> {
    return this.requests.run(async () => {
      const answer = await this.unlock(ids)
      // If it fails it stays due, and a lock that was lost is asked for again with the next add.
      if (this.isRenewalDue()) await this.lock()
      return answer
    })
  }

  /** Gives everything back. */
  release(): ResultAsync<LockAnswer> {
    return this.requests.run(() => this.unlock([...this.ids]))
  }

  private isRenewalDue(): boolean {
    return this.ids.size > 0 && Date.now() >= this.renewAtMs
  }

  private async lock(): Promise<Result<LockAnswer>> {
    const { type, durationInSec } = this.options
    const asked = [...this.ids]
    // The locks run from somewhere between the request and its answer.
    const renewAtMs = Date.now() + this.relockAfterMs
    const answer = await this.locker.acquire(type, asked, durationInSec)
    Debug.debug('Lock result', asked, answer)
    // Nothing is forgotten: the next request asks for all of it again.
    if (answer.isErr()) return answer

    for (const id of asked) this.locked.add(id)
    for (const id of REFUSALS.flatMap(list => answer.value[list] ?? [])) {
      this.ids.delete(id)
      this.locked.delete(id)
    }
    this.renewAtMs = renewAtMs
    return answer
  }

  private async unlock(ids: readonly string[]): Promise<Result<LockAnswer>> {
    const held = ids.filter(id => this.ids.delete(id))
    for (const id of held) this.locked.delete(id)
    if (held.length === 0) return ok({})
    const answer = await this.locker.release(this.options.type, held)
    Debug.debug('Unlock result', held, answer)
    return answer
  }
}
