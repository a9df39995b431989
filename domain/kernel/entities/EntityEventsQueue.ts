import { asyncResult, ok, type ResultAsync } from '../result'
import type { EntityEvent } from './EntityEvent'
import type { EntityEventStorage } from './EntityEventStorage'

/** Appends the events of one entity one at a time, in the order they were pushed. */
export class EntityEventsQueue {
  // A failed append, even one that throws, settles as a result: it never stops the ones behind it.
  private lastAppend: PromiseLike<unknown> = Promise.resolve()

  constructor(private readonly storage: EntityEventStorage) {}

  push(event: EntityEvent, expectedVersion?: number): ResultAsync<number> {
    const previous = this.lastAppend
    const append = asyncResult(async () => {
      await previous
      return this.storage.append(event, expectedVersion)
    })
    this.lastAppend = append
    return append
  }

  /** Settles once every append pushed before the call has settled, whatever came of it. */
  awaitFinished(): ResultAsync<void> {
    return asyncResult(async () => {
      await this.lastAppend
      return ok()
    })
  }
}
