/*
 * Turns calls on a connection into messages to the worker, and its answers back into settled
 * promises. An ask takes the next number, keeps its callbacks under it and posts the request; the
 * answer with that number settles the promise and removes the entry. The connections of one client
 * share the worker, the counter and the map, so an error of the worker rejects what all of them
 * wait for.
 */
import type { OpenOptions } from '../driver'
import type { EngineConnection, Outcome } from '../engine'
import { SqliteError } from '../SqliteError'
import type { Answer, NumberedRequest, Request } from './messages'

interface Pending {
  resolve(outcomes: Outcome[]): void
  reject(error: Error): void
}

/** The page's end of the database worker: numbers the requests and hands each answer to its asker. */
export class WorkerClient {
  private readonly pending = new Map<number, Pending>()
  private lastId = 0
  private crash?: Error = undefined

  constructor(
    private readonly worker: Worker,
    onHeldByOtherTab?: (isHeld: boolean) => void,
  ) {
    worker.addEventListener('message', ({ data }: MessageEvent<Answer>) => {
      if ('isHeldByOtherTab' in data) onHeldByOtherTab?.(data.isHeldByOtherTab)
      else this.settle(data)
    })
    // Nobody answers any more: whoever waits, and whoever asks later, must learn that nothing was saved.
    worker.addEventListener('error', event => {
      this.crash = new Error(`The databases stopped working: ${event.message ?? 'their worker did not start'}`)
      for (const { reject } of this.pending.values()) reject(this.crash)
      this.pending.clear()
    })
  }

  open(options: OpenOptions): EngineConnection {
    const database = options.name
    const opened = this.ask({ type: 'open', options }).then(() => {})
    return {
      opened,
      run: async (statements, mode) => {
        // A failed opening rejects here with its own error, and no run is sent for it.
        await opened
        return this.ask({ type: 'run', database, statements, mode })
      },
      close: async () => {
        await this.ask({ type: 'close', database })
      },
    }
  }

  private ask(request: Request): Promise<Outcome[]> {
    // After a crash no answer would come, and a promise entered now would never settle.
    if (this.crash) return Promise.reject(this.crash)
    const id = ++this.lastId
    return new Promise((resolve, reject) => {
      this.pending.set(id, { resolve, reject })
      this.worker.postMessage({ ...request, id } satisfies NumberedRequest)
    })
  }

  private settle(answer: Exclude<Answer, { isHeldByOtherTab: boolean }>): void {
    // Nobody is found when a crash has cleared the map before; the answer is then dropped.
    const asker = this.pending.get(answer.id)
    this.pending.delete(answer.id)
    if ('failure' in answer) asker?.reject(new SqliteError(answer.failure))
    else asker?.resolve(answer.outcomes)
  }
}
