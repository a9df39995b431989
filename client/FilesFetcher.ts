import { asyncResult, type EntityId, type EntityManager, err, ok, type ResultAsync } from '@/domain/kernel'
import { Farmer, File } from '@/domain/registry'
import type { FileManager } from './files/FileManager'
import { getHttpStatus, HttpError } from './http/HttpError'

/** More at once would each take as much longer on a bad line, and run out of time together. */
const AT_ONCE = 6

/** Makes the handset ready for work without a network. */
export class FilesFetcher {
  constructor(
    private readonly em: EntityManager,
    private readonly fileManager: FileManager,
    private readonly onLeftOut: (error: Error) => void = () => {},
  ) {}

  /**
   * Caches the photos of all farmers and gives their number. A photo that can't be fetched is reported and left out: it
   * must not keep a driver from leaving.
   */
  prepareForOffline(): ResultAsync<number> {
    return asyncResult(async () => {
      const farmers = await this.em.findMany(Farmer, {})
      if (farmers.isErr()) return err(farmers.error)
      const photoIds = farmers.value.flatMap(({ photoId }) => photoId ?? [])
      const waiting = [...photoIds]
      const fetched = Array.from({ length: AT_ONCE }, () => this.fetchAll(waiting))
      const counts = await Promise.all(fetched)
      return ok(counts.reduce((sum, count) => sum + count, 0))
    })
  }

  private async fetchAll(waiting: EntityId[]): Promise<number> {
    let fetched = 0
    for (let id = waiting.shift(); id; id = waiting.shift()) {
      const cached = await File.loadById(id).andThen(file => this.fileManager.getAndCacheRemoteFile(file))
      if (cached.isOk()) {
        fetched++
        continue
      }
      this.onLeftOut(cached.error)
      // There is no line: the others would only wait as long, one after another.
      if (cached.error instanceof HttpError && !getHttpStatus(cached.error)) waiting.length = 0
    }
    return fetched
  }
}
