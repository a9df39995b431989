import type { AsyncBarrelCollection, Barrel } from '@/domain/collection'
import { type EntityId, err, ok, okAsync, type ResultAsync, RuntimeError } from '@/domain/kernel'
import { ApiLock, REFUSALS } from './ApiLock'
import type { ApiLocker } from './ApiLocker'

export const LOCKABLE_ENTITY_TYPE_BARREL = 'barrel'

interface BarrelLockFailure {
  barrelId: EntityId
  failureType: (typeof REFUSALS)[number]
}

/** Somebody else works with these barrels, or the server lost their locks. */
export class BarrelLockFailed extends RuntimeError<{ failures: BarrelLockFailure[] }> {
  constructor(readonly failures: BarrelLockFailure[]) {
    super('Barrel lock failed', { failures })
  }

  getBarrelIds(): EntityId[] {
    return this.failures.map(({ barrelId }) => barrelId)
  }
}

export interface LockableOptions {
  lockTimeoutSec?: number
}

/** Holds a server lock on every barrel of a collection: one that can't be locked doesn't join. */
export class BarrelCollectionLocker {
  private lock?: ApiLock = undefined

  private constructor(
    private readonly collection: AsyncBarrelCollection,
    private readonly locker: ApiLocker,
    private readonly options: LockableOptions,
  ) {}

  static injectInto(
    collection: AsyncBarrelCollection,
    locker: ApiLocker,
    options: LockableOptions = {},
  ): AsyncBarrelCollection {
    const barrelLocker = new BarrelCollectionLocker(collection, locker, options)
    collection.setHooks({
      onBeforeAdd: barrels => barrelLocker.add(barrels),
      onAfterRemove: barrels => barrelLocker.lock?.remove(idsOf(barrels)) ?? okAsync(undefined),
      onFinalize: () => barrelLocker.release(),
    })
    return collection
  }

  /** Asks for the listed barrels as well: whoever lost the lock on one of them must learn of it. */
  private add(barrels: Barrel[]): ResultAsync<void> {
    const ids = [...this.collection.exportEntityIds(), ...idsOf(barrels)]
    this.lock ??= new ApiLock(this.locker, {
      type: LOCKABLE_ENTITY_TYPE_BARREL,
      durationInSec: this.options.lockTimeoutSec ?? 30,
    })
    return this.lock.add(ids).andThen(answer => {
      const failures = REFUSALS.flatMap(failureType =>
        (answer[failureType] ?? []).filter(id => ids.includes(id)).map(barrelId => ({ barrelId, failureType })),
      )
      return failures.length > 0 ? err(new BarrelLockFailed(failures)) : ok()
    })
  }

  private release(): ResultAsync<unknown> {
    const { lock } = this
    this.lock = undefined
    return lock?.release() ?? okAsync(undefined)
  }
}

const idsOf = (barrels: readonly Barrel[]) => barrels.map(({ id }) => id)
