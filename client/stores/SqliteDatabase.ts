import { asyncResult, binToUuid, ok, type ResultAsync, uuidToBin } from '@/domain/kernel'
import { Debug } from '../Debug'
import type { SqlConnection, SqlDriver, SqlHandle, SqlRow } from '../sqlite'

export interface DatabaseOptions {
  dbName?: string
  /** The directory; the driver's own place when absent. */
  dbPath?: string
}

const MAX_BINARIES = 1000

/** One database file. It is open and up to date before the first statement runs, and stays open. */
export abstract class SqliteDatabase {
  private readonly db: SqlConnection
  private readonly binaries = new Map<string, Uint8Array>()

  constructor(driver: SqlDriver, dbName: string, dbPath?: string) {
    this.db = driver.open({ name: dbName, location: dbPath, initSql: this.getInitSql() })
  }

  /**
   * The statements that make the tables. Each runs once in the life of a file, so the list only ever grows at its end.
   * Called by the constructor, before the subclass has any field.
   */
  abstract getInitSql(): readonly string[]

  /** Succeeds once the file is open and its tables are up to date; in a browser that takes a moment. */
  ready(): ResultAsync<void> {
    return this.run(() => this.db.ready())
  }

  close(): ResultAsync<void> {
    return this.run(() => this.db.close())
  }

  /** Gives the same bytes for the ids that thousands of rows share: they go into a browser's worker only once. */
  toBinary(uuid: string): Uint8Array {
    const known = this.binaries.get(uuid)
    if (known) return known
    if (this.binaries.size === MAX_BINARIES) this.binaries.clear()
    const binary = uuidToBin(uuid)
    this.binaries.set(uuid, binary)
    return binary
  }

  fromBinary(bytes: SqlRow[string] | undefined): string {
    return binToUuid(bytes as Uint8Array)._unwrapOrThrow()
  }

  withDb<T>(work: (db: SqlHandle) => Promise<T>): ResultAsync<T> {
    return this.run(() => work(this.db))
  }

  /** What the work writes is kept as a whole or not at all. */
  withTx<T>(work: (tx: SqlHandle) => Promise<T>): ResultAsync<T> {
    return this.run(() => this.db.transaction(work)).mapErr(error => {
      Debug.debug(`DB error: ${error}`)
      return error
    })
  }

  private run<T>(work: () => Promise<T>): ResultAsync<T> {
    return asyncResult(async () => ok(await work()))
  }
}
