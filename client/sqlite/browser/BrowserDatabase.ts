/*
 * Runs SQL on one database file of the worker's file pool and keeps prepared statements for the
 * next use of the same text. Opening sets the locking mode before the common setup; afterwards
 * execute serves every statement until close.
 */
import type { Database, PreparedStatement } from '@sqlite.org/sqlite-wasm'
import type { OpenOptions, SqlResult, SqlRow } from '../driver'
import { givesRows, type RawDatabase, type SqlValue } from '../engine'
import { setUp } from '../setUp'
import { StatementCache } from '../statementCache'
import type { Files } from './files'

/** One open file inside the worker. */
export class BrowserDatabase implements RawDatabase {
  private readonly statements = new StatementCache<PreparedStatement>(
    sql => this.db.prepare(sql),
    statement => void statement.finalize(),
  )

  private constructor(
    readonly name: string,
    private readonly db: Database,
    private readonly files: Files,
  ) {}

  static open(files: Files, options: OpenOptions): BrowserDatabase {
    // The name "events.sqlite" gives "/events.sqlite", and with the location "x" it gives
    // "/x/events.sqlite".
    const path = `/${options.location ? `${options.location}/` : ''}${options.name}`
    const database = new BrowserDatabase(options.name, new files.pool.OpfsSAHPoolDb(path), files)
    try {
      // The write-ahead log needs it here: without shared memory it works for a sole owner only.
      database.execute('PRAGMA locking_mode = exclusive')
      setUp((sql, values) => database.execute(sql, values), options)
      return database
    } catch (error) {
      // A failed setup must not leave the file open, as nobody gets the object to close it.
      database.close()
      throw error
    }
  }

  execute(sql: string, values: SqlValue[] = []): SqlResult {
    const statement = this.statements.get(sql)
    try {
      if (values.length > 0) statement.bind(values)
      if (!givesRows(sql)) {
        statement.step()
        const changes = this.db.changes()
        // The statement stays in the cache, and SQLite refuses to bind new values before a reset.
        statement.reset()
        return { rows: [], changes }
      }
      const rows: SqlRow[] = []
      while (statement.step()) rows.push(statement.get({}) as SqlRow)
      statement.reset()
      return { rows, changes: 0 }
    } catch (error) {
      // A statement that failed is not used again.
      this.statements.drop(sql)
      // A full storage can show as a mere I/O error, so it gets SQLite's own words for a full
      // disk.
      throw isFileError(error) && this.files.isStorageFull() ? new Error('database or disk is full') : error
    }
  }

  isInTransaction(): boolean {
    // SQLite turns autocommit off from BEGIN until COMMIT or ROLLBACK.
    return this.files.sqlite.capi.sqlite3_get_autocommit(this.db) === 0
  }

  close(): void {
    // Statements are finalized while their connection is still open.
    this.statements.clear()
    this.db.close()
  }
}

const isFileError = (error: unknown) => /disk I\/O error/.test(String(error))
