import { asyncResult, type EntityId, type EntityManager, err, ok, type ResultAsync, sleep } from '@/domain/kernel'
import { Farmer, File } from '@/domain/registry'
import type { FileManager } from './files/FileManager'
import { getHttpStatus, HttpError } from './http/HttpError'

/** More at once would each take as much longer on a bad line, and run out of time together. */
const AT_ONCE = 6

/** Then there is no line: the others would only wait as long, one after another. */
const BROKEN_OFF_IN_A_ROW = 3

/** Longer than that nobody stands at the gate for pictures. */
const LIMIT_MS = 30_000

/** Makes the handset ready for work without a network. */
export class FilesFetcher {
  constructor(
    private readonly em: EntityManager,
    private readonly fileManager: FileManager,
    private readonly onLeftOut: (error: Error) => void = () => {},
  ) {}

  /**
   * Caches the photos of all farmers, as many as come in time, and gives their number. A photo that can't be fetched is
   * reported and left out: it must not keep a driver from leaving. The next call fetches what is missing.
   */
  prepareForOffline(): ResultAsync<number> {
    return asyncResult(async () => {
      const farmers = await this.em.findMany(Farmer, {})
      if (farmers.isErr()) return err(farmers.error)
      const waiting = farmers.value.flatMap(({ photoId }) => photoId ?? [])
      const here: EntityId[] = []
      const fetching = Array.from({ length: AT_ONCE }, () => this.fetchAll(waiting, here))
      const limit = sleep(LIMIT_MS)
      await Promise.race([Promise.all(fetching), limit])
      limit.abort()
      waiting.length = 0
      return ok(here.length)
    })
  }

  private async fetchAll(waiting: EntityId[], here: EntityId[]): Promise<void> {
    let brokenOff = 0
    for (let id = waiting.shift(); id; id = waiting.shift()) {
      const cached = await File.loadById(id).andThen(file => this.cache(file))
      if (cached.isOk()) here.push(id)
      else this.onLeftOut(cached.error)
      const hasBrokenOff = cached.isErr() && cached.error instanceof HttpError && !getHttpStatus(cached.error)
      brokenOff = hasBrokenOff ? brokenOff + 1 : 0
      // All others would be refused too, and whoever signs in again waits for them.
      const hasSessionEnded = cached.isErr() && getHttpStatus(cached.error) === 401
      if (brokenOff === BROKEN_OFF_IN_A_ROW || hasSessionEnded) waiting.length = 0
    }
  }

  /** What is here already needs no new address, though the old one may have run out. */
  private cache(file: File): ResultAsync<unknown> {
    return this.fileManager.getStoredRemoteFile(file).orElse(() => this.fileManager.getAndCacheRemoteFile(file))
  }
}
