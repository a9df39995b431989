import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import sqlite, { type Database as Engine, type JSValue, type Statement } from 'node-sqlite3-wasm'
import { schema } from './schema'
import { type Ownership, takeOwnership } from './takeOwnership'

/** The server's one database. Every call is done when it returns, so nothing comes between the steps of a transaction. */
export class Database {
  private readonly statements = new Map<string, Statement>()

  private constructor(
    private readonly engine: Engine,
    private readonly ownership?: Ownership,
  ) {
    // Nobody else opens the file, and what was answered as done must outlive a power cut.
    for (const setting of ['locking_mode = exclusive', 'journal_mode = wal', 'synchronous = full'])
      engine.exec(`PRAGMA ${setting}`)
    for (const statement of schema) engine.exec(statement)
  }

  static inMemory(): Database {
    return new Database(new sqlite.Database())
  }

  static inFolder(folder: string): Database {
    mkdirSync(folder, { recursive: true })
    const path = join(folder, 'tapro.sqlite')
    const ownership = takeOwnership(path)
    return new Database(new sqlite.Database(path), ownership)
  }

  run(sql: string, ...values: JSValue[]): void {
    this.execute(sql, statement => statement.run(values))
  }

  all<Row>(sql: string, ...values: JSValue[]): Row[] {
    return this.execute(sql, statement => statement.all(values) as Row[])
  }

  first<Row>(sql: string, ...values: JSValue[]): Row | undefined {
    return this.all<Row>(sql, ...values)[0]
  }

  /** All of the work or none of it. Inside another transaction it is a part of that one. */
  transaction<T>(work: () => T): T {
    if (this.engine.inTransaction) return work()
    this.engine.exec('BEGIN')
    try {
      const result = work()
      this.engine.exec('COMMIT')
      return result
    } catch (error) {
      if (this.engine.inTransaction) this.engine.exec('ROLLBACK')
      throw error
    }
  }

  /** Tells whoever wants the same data where they are served. */
  announce(address: string): void {
    this.ownership?.announce(address)
  }

  close(): void {
    for (const statement of this.statements.values()) statement.finalize()
    this.engine.close()
    this.ownership?.release()
  }

  private execute<T>(sql: string, work: (statement: Statement) => T): T {
    const statement = this.statements.get(sql) ?? this.engine.prepare(sql)
    // A statement that failed can't run again, so only one that succeeded is kept.
    this.statements.delete(sql)
    const result = work(statement)
    this.statements.set(sql, statement)
    return result
  }
}
