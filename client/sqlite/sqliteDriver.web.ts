import { WorkerClient } from './browser/workerClient'
import type { SqlDriver } from './driver'
import { QueuedConnection } from './queue'
import type { SqliteDriverOptions } from './sqliteDriver'

/**
 * The databases in the browser's private files, behind one worker. Opening answers at once; when it fails, `ready` and
 * every statement fail with its error.
 */
export function createSqliteDriver({ onHeldByOtherTab }: SqliteDriverOptions = {}): SqlDriver {
  const worker = new Worker(new URL('./browser/worker.ts', import.meta.url))
  const client = new WorkerClient(worker, onHeldByOtherTab)
  // Otherwise a browser short of space may throw the records away.
  navigator.storage?.persist?.().catch(() => {})

  return {
    open: options => new QueuedConnection(client.open(options)),
  }
}
