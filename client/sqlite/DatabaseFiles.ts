import { fromThrowable, type ResultAsync } from '@/domain/kernel'
import type { KeyValueStore } from '../http/KeyValueStore'
import type { OpenOptions, SqlConnection, SqlDriver } from './driver'
import type { SqliteFailure } from './failure'
import { SqliteError } from './SqliteError'

/** A database that can't be used as it is. */
export interface DatabaseTrouble {
  /** The name that the database was opened by. */
  database: string
  reason: SqliteFailure['reason']
  error: Error
}

const KEY = 'database_files_set_aside'

/**
 * Opens each database by its name, and from its second file on when the first was set aside, and so on. Nothing touches
 * a file again that was set aside: what is in it may still be rescued.
 */
export class DatabaseFiles implements SqlDriver {
  constructor(
    private readonly driver: SqlDriver,
    private readonly store: KeyValueStore,
    private readonly onTrouble: (trouble: DatabaseTrouble) => void,
  ) {}

  open(options: OpenOptions): SqlConnection {
    const opened = this.readCounts().then(counts => {
      return this.driver.open({ ...options, name: fileOf(options.name, counts[options.name]) })
    })
    let isReported = false
    const report = (error: Error) => {
      if (isReported) return
      isReported = true
      const reason = error instanceof SqliteError ? (error.opts?.reason ?? 'other') : 'other'
      this.onTrouble({ database: options.name, reason, error })
    }
    const use = async <T>(work: (connection: SqlConnection) => Promise<T>): Promise<T> => {
      const connection = await opened
      return work(connection).catch(error => {
        // A full storage is told to whoever wrote, and the next write may well succeed.
        if (error instanceof SqliteError && error.opts?.reason === 'file damaged') report(error)
        throw error
      })
    }
    opened.then(connection => connection.ready()).catch(report)
    return {
      ready: () => use(connection => connection.ready()),
      execute: (sql, params) => use(connection => connection.execute(sql, params)),
      transaction: work => use(connection => connection.transaction(work)),
      close: () => use(connection => connection.close()),
    }
  }

  /** From the next start on, the databases begin with an empty file. */
  setAside(...databases: string[]): ResultAsync<void> {
    return this.store.read([KEY]).andThen(stored => {
      const counts = parse(stored[KEY])
      for (const database of databases) counts[database] = (counts[database] ?? 0) + 1
      return this.store.write({ [KEY]: JSON.stringify(counts) })
    })
  }

  private async readCounts(): Promise<Counts> {
    const stored = await this.store.read([KEY])
    return stored.map(entries => parse(entries[KEY])).unwrapOr({})
  }
}

/** How many files of each database were set aside. */
type Counts = Partial<Record<string, number>>

const parse = (text = '{}'): Counts => fromThrowable(JSON.parse)(text).unwrapOr({})

/** "entities.sqlite", "entities-1.sqlite" and so on. */
const fileOf = (name: string, setAside = 0) => (setAside === 0 ? name : name.replace(/(?=\.\w+$)/, `-${setAside}`))
