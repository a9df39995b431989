import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import sqlite, { type Database as NodeDatabase, type Statement as NodeStatement } from 'node-sqlite3-wasm'
import type { OpenOptions, SqlDriver, SqlResult, SqlRow } from './driver'
import { type EngineConnection, givesRows, type RawDatabase, runStatements, type SqlValue } from './engine'
import { toFailure } from './failure'
import { QueuedConnection } from './queue'
import { SqliteError } from './SqliteError'
import { setUp } from './setUp'
import { StatementCache } from './statementCache'

/** The databases as files of a directory: for the tests and the benchmarks. */
export function createSqliteDriver({ directory = '.' }: { directory?: string } = {}): SqlDriver {
  return {
    open(options) {
      try {
        return new QueuedConnection(openFile(options, options.location ?? directory))
      } catch (thrown) {
        throw new SqliteError(toFailure(options.name, thrown))
      }
    },
  }
}

/** Lets go of the databases that a simulated end of the application has left open, with what was not committed. */
export function closeAbandoned(directory: string): void {
  for (const [path, close] of openedHere) if (dirname(path) === directory) close()
}

function openFile(options: OpenOptions, directory: string): EngineConnection {
  mkdirSync(directory, { recursive: true })
  const path = join(directory, options.name)
  const release = takeOwnership(path)
  const db = new SyncDatabase(options.name, new sqlite.Database(path))
  const close = () => {
    db.close()
    release()
  }
  openedHere.set(path, close)
  try {
    // The write-ahead log needs it here: without shared memory it works for a sole owner only.
    db.execute('PRAGMA locking_mode = exclusive')
    setUp((sql, values) => db.execute(sql, values), options)
  } catch (error) {
    close()
    throw error
  }
  return {
    opened: Promise.resolve(),
    run: (statements, mode) => runStatements(db, statements, mode),
    close: async () => close(),
  }
}

class SyncDatabase implements RawDatabase {
  private readonly statements = new StatementCache<NodeStatement>(
    sql => this.db.prepare(sql),
    statement => statement.finalize(),
  )

  constructor(
    readonly name: string,
    private readonly db: NodeDatabase,
  ) {}

  execute(sql: string, values: SqlValue[] = []): SqlResult {
    const statement = this.statements.get(sql)
    try {
      if (givesRows(sql)) return { rows: statement.all(values) as SqlRow[], changes: 0 }
      return { rows: [], changes: statement.run(values).changes }
    } catch (error) {
      this.dropFailed(sql)
      throw error
    }
  }

  isInTransaction(): boolean {
    return this.db.inTransaction
  }

  close(): void {
    this.statements.clear()
    this.db.close()
  }

  /** A statement that failed can't run again, and letting go of it repeats its error. */
  private dropFailed(sql: string): void {
    try {
      this.statements.drop(sql)
    } catch {}
  }
}

const openedHere = new Map<string, () => void>()

/**
 * This engine locks a file by a directory beside it, which outlives a killed process and would keep everyone out. So the
 * owner's process id stands there too: the lock of a dead process is removed.
 */
function takeOwnership(path: string): () => void {
  const ownerFile = `${path}.owner`
  const owner = existsSync(ownerFile) ? Number(readFileSync(ownerFile, 'utf8')) : undefined
  if (openedHere.has(path)) throw new Error('is open already in this process')
  if (owner && owner !== process.pid && isAlive(owner)) {
    throw new Error(`is open in process ${owner}; if that is another program, remove "${ownerFile}"`)
  }
  rmSync(`${path}.lock`, { recursive: true, force: true })
  writeFileSync(ownerFile, String(process.pid))
  return () => {
    openedHere.delete(path)
    rmSync(ownerFile, { force: true })
  }
}

function isAlive(pid: number): boolean {
  try {
    process.kill(pid, 0)
    return true
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM'
  }
}
