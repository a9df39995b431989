import { err, errAsync, ok, type Result, type ResultAsync, RuntimeError, type UserId } from '@/domain/kernel'
import type { SqlHandle, SqlRow } from '../sqlite'
import { SqliteDatabase } from './SqliteDatabase'

/**
 * A database whose rows belong to the people who signed in on the handset. Every operation works on the rows of the
 * signed-in user, read at the moment of the call, unless another user is named.
 */
export abstract class SqliteUserDatabase extends SqliteDatabase {
  protected readChunkSize = 100
  private userId?: UserId = undefined

  setUserId(userId?: UserId): void {
    this.userId = userId
  }

  getUserId(): Result<UserId> {
    return this.userId ? ok(this.userId) : err(new RuntimeError('User ID was not set'))
  }

  getUserIdBinary(userId?: UserId): Result<Uint8Array> {
    return (userId ? ok(userId) : this.getUserId()).map(id => this.toBinary(id))
  }

  override withDb<T>(work: (db: SqlHandle, user: Uint8Array) => Promise<T>, userId?: UserId): ResultAsync<T> {
    const user = this.getUserIdBinary(userId)
    return user.isErr() ? errAsync(user.error) : super.withDb(db => work(db, user.value))
  }

  override withTx<T>(work: (tx: SqlHandle, user: Uint8Array) => Promise<T>, userId?: UserId): ResultAsync<T> {
    const user = this.getUserIdBinary(userId)
    return user.isErr() ? errAsync(user.error) : super.withTx(tx => work(tx, user.value))
  }

  /** For what concerns everybody's rows. */
  protected withEverybody<T>(work: (db: SqlHandle) => Promise<T>): ResultAsync<T> {
    return super.withDb(work)
  }

  /** One after the other, so that thousands never lie in memory together. The cursor moves on before each further chunk. */
  protected async *readInChunks<T>(
    readChunk: (db: SqlHandle, user: Uint8Array) => Promise<{ rows: SqlRow[] }>,
    read: (row: SqlRow) => T,
    moveCursor: (last: SqlRow) => void,
  ): AsyncGenerator<T, void> {
    // One user for the whole sequence, also when another one signs in meanwhile.
    const userId = this.getUserId()._unwrapOrThrow()
    for (;;) {
      const { rows } = await this.withDb(readChunk, userId)._unwrapOrThrow()
      for (const row of rows) yield read(row)
      const last = rows.at(-1)
      if (!last || rows.length < this.readChunkSize) return
      moveCursor(last)
    }
  }
}
