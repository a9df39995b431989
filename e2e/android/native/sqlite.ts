/*
 * Does the native work of expo-sqlite with a WebAssembly build of SQLite on real files. Databases
 * on the same path share one counted connection, which closes with its last user. A statement has
 * to be prepared through a database before it runs; a run fetches all rows at once, answers with
 * the first and keeps the others until they are collected. The async methods do the same work as
 * the sync ones and only wrap the outcome in a promise.
 */
import { mkdirSync, rmSync } from 'node:fs'
import { dirname } from 'node:path'
import sqlite, { type Database, type Statement } from 'node-sqlite3-wasm'
import type { Disk } from '../Disk'
import { WrongCall } from '../ScriptEngine'
import { bytes, type ExpoClasses, record, text } from './expoCore'

type Value = string | number | bigint | Uint8Array | null
interface OpenFile {
  path: string
  db: Database
  users: number
}

/** expo-sqlite. */
export function sqliteModule({ SharedObject }: ExpoClasses, disk: Disk) {
  const openFiles = new Map<string, OpenFile>()

  /** Whoever opens a file again gets the connection that is there. */
  function open(path: string): OpenFile {
    const known = openFiles.get(path)
    if (known) return known
    // This engine locks by a folder that outlives an application which was ended.
    rmSync(`${path}.lock`, { recursive: true, force: true })
    // Starts at 0 because the constructor counts every user itself, the first one included.
    const file = { path, db: new sqlite.Database(path), users: 0 }
    // Keeps the file's lock once it is taken, instead of giving it back after each transaction.
    file.db.exec('PRAGMA locking_mode = exclusive')
    openFiles.set(path, file)
    return file
  }

  class NativeDatabase extends SharedObject {
    private file?: OpenFile

    constructor(path: unknown, options: unknown) {
      super()
      record(options)
      this.file = open(text(path))
      this.file.users++
    }

    get db(): Database {
      if (!this.file) throw new Error('Access to closed resource')
      return this.file.db
    }

    initSync() {}

    execSync(source: unknown) {
      this.db.exec(text(source))
    }

    async isInTransactionAsync() {
      return this.db.inTransaction
    }

    prepareSync(statement: NativeStatement, source: unknown) {
      statement.prepare(this.db, text(source))
    }

    async prepareAsync(statement: NativeStatement, source: unknown) {
      this.prepareSync(statement, source)
    }

    /**
     * With two users the first close leaves 1 and returns; the second reaches 0, forgets the path
     * and closes the connection. The db getter is read before the file is cleared, so closing the
     * same database twice throws and cannot count down twice.
     */
    closeSync() {
      const { db, file } = this
      this.file = undefined
      if (!file || --file.users > 0) return
      openFiles.delete(file.path)
      db.close()
    }

    async closeAsync() {
      this.closeSync()
    }
  }

  class NativeStatement extends SharedObject {
    private prepared?: Statement
    private write: () => void = () => {}
    private givesRows = false
    private columns: string[] = []
    private rows: unknown[][] = []

    prepare(db: Database, source: string) {
      // The first word alone decides whether a run fetches rows or reports changes.
      this.givesRows = /^\s*(select|pragma|explain)\b/i.test(source)
      const needsRoom = /^\s*(delete|insert|update)\b/i.test(source)
      // Asked at each run and not here, since the disk can fill up after the statement was
      // prepared.
      this.write = () => {
        if (!needsRoom || !disk.isFull) return
        // SQLite gives up the whole transaction then.
        if (db.inTransaction) db.exec('ROLLBACK')
        throw new Error('Error code 13: database or disk is full')
      }
      this.prepared = db.prepare(source)
    }

    private get statement(): Statement {
      if (!this.prepared) throw new Error('Access to closed resource')
      return this.prepared
    }

    /** Runs up to the first row, which comes with the answer. */
    runSync(_database: NativeDatabase, params: Record<string, unknown>, blobs: Record<string, unknown>) {
      const values: Value[] = []
      // Keys are positions from 0, and both records share one numbering: params { 0: 'a' } with
      // blobs { 1: bytes } give ['a', bytes].
      for (const [index, value] of Object.entries(params)) values[Number(index)] = toSql(value)
      for (const [index, value] of Object.entries(blobs)) values[Number(index)] = new Uint8Array(bytes(value))
      if (!this.givesRows) {
        this.write()
        const { changes, lastInsertRowid } = this.statement.run(values)
        return { changes, lastInsertRowId: Number(lastInsertRowid), firstRowValues: [] }
      }
      const found = this.statement.all(values) as Record<string, Value>[]
      this.columns = Object.keys(found[0] ?? {})
      // Of three rows the first goes into the answer and two wait in rows. Without any row both
      // are empty.
      const [firstRowValues = [], ...rows] = found.map(row => Object.values(row).map(fromSql))
      this.rows = rows
      return { changes: 0, lastInsertRowId: 0, firstRowValues }
    }

    async runAsync(...run: Parameters<NativeStatement['runSync']>) {
      return this.runSync(...run)
    }

    getAllSync() {
      // Empties the list while handing it out, so a second call gives [].
      return this.rows.splice(0)
    }

    async getAllAsync() {
      return this.getAllSync()
    }

    getColumnNamesSync() {
      return this.columns
    }

    async getColumnNamesAsync() {
      return this.columns
    }

    resetSync() {}

    async resetAsync() {}

    finalizeSync() {
      // Read before it is cleared: finalizing twice throws here and does not free the statement
      // twice.
      const { statement } = this
      this.prepared = undefined
      statement.finalize()
    }

    async finalizeAsync() {
      this.finalizeSync()
    }
  }

  return {
    ExpoSQLite: {
      NativeDatabase,
      NativeStatement,
      defaultDatabaseDirectory: disk.databases,
      ensureDatabasePathExistsSync(path: unknown) {
        mkdirSync(dirname(text(path)), { recursive: true })
        return path
      },
    },
  }
}

const fromSql = (value: Value) => {
  // The copy has a buffer of exactly these bytes; the buffer of a view could be larger than the
  // view.
  if (value instanceof Uint8Array) return new Uint8Array(value).buffer
  return typeof value === 'bigint' ? Number(value) : value
}

function toSql(value: unknown): Value {
  if (value === null || typeof value === 'string') return value
  if (typeof value !== 'number') throw new WrongCall(`SQLite takes no ${typeof value}`)
  // 3000000000 becomes 3000000000n and is bound as a 64-bit integer, while 7 and 1.5 stay plain
  // numbers.
  return Number.isInteger(value) && Math.abs(value) > 2 ** 31 ? BigInt(value) : value
}
