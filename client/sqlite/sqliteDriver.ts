import { openDatabaseSync, type SQLiteDatabase, type SQLiteStatement } from 'expo-sqlite'
import type { SqlDriver, SqlResult, SqlRow } from './driver'
import { givesRows, type RawDatabase, runStatements, type SqlValue } from './engine'
import { toFailure } from './failure'
import { QueuedConnection } from './queue'
import { SqliteError } from './SqliteError'
import { type ExecuteSync, setUp } from './setUp'
import { StatementCache } from './statementCache'

export interface SqliteDriverOptions {
  /** Tells when another tab of the browser has the databases, and when this one got them. Never called on Android. */
  onHeldByOtherTab?(isHeld: boolean): void
}

/** The databases on an Android handset: set up at once, then off the script thread. */
export function createSqliteDriver(_options: SqliteDriverOptions = {}): SqlDriver {
  return {
    open(options) {
      try {
        const db = openDatabaseSync(options.name, {}, options.location)
        try {
          // A restarted application may meet its predecessor, which is just letting go of the file.
          db.execSync('PRAGMA busy_timeout = 5000')
          setUp(executeSync(db), options)
        } catch (error) {
          db.closeSync()
          throw error
        }
        const raw = new HandsetDatabase(options.name, db)
        return new QueuedConnection({
          opened: Promise.resolve(),
          run: (statements, mode) => runStatements(raw, statements, mode),
          close: () => raw.close(),
        })
      } catch (thrown) {
        throw new SqliteError(toFailure(options.name, thrown))
      }
    },
  }
}

function executeSync(db: SQLiteDatabase): ExecuteSync {
  return (sql, values = []) => {
    if (givesRows(sql)) return { rows: db.getAllSync<SqlRow>(sql, values), changes: 0 }
    return { rows: [], changes: db.runSync(sql, values).changes }
  }
}

class HandsetDatabase implements RawDatabase {
  private readonly statements = new StatementCache<Promise<SQLiteStatement>>(
    sql => this.db.prepareAsync(sql),
    // One that could not be prepared or failed while it ran has nothing more to tell.
    statement => void statement.then(prepared => prepared.finalizeAsync()).catch(() => {}),
  )

  constructor(
    readonly name: string,
    private readonly db: SQLiteDatabase,
  ) {}

  async execute(sql: string, values: SqlValue[] = []): Promise<SqlResult> {
    try {
      const statement = await this.statements.get(sql)
      const result = await statement.executeAsync<SqlRow>(values)
      if (givesRows(sql)) return { rows: await result.getAllAsync(), changes: 0 }
      return { rows: [], changes: result.changes }
    } catch (error) {
      this.statements.drop(sql)
      throw error
    }
  }

  isInTransaction(): Promise<boolean> {
    return this.db.isInTransactionAsync()
  }

  async close(): Promise<void> {
    this.statements.clear()
    await this.db.closeAsync()
  }
}
