import initSqlite, { type SAHPoolUtil, type Sqlite3Static } from '@sqlite.org/sqlite-wasm'

/** Four databases, each with its log and a rollback journal while it is set up. */
const FILES_NEEDED = 12
const LOCK = 'tapro databases'
const HANDOVER_ATTEMPTS = 20
const HANDOVER_PAUSE_MS = 100

export interface Files {
  sqlite: Sqlite3Static
  pool: SAHPoolUtil
  /** Whether the last access to a file failed for want of room. SQLite itself only learns that it failed. */
  isStorageFull(): boolean
}

/** Waits until no other tab has the databases and opens their place in the browser's private files. */
export async function openFiles(onHeldByOtherTab: (isHeld: boolean) => void): Promise<Files> {
  if (!navigator.locks || !navigator.storage?.getDirectory) {
    throw new Error('this browser keeps data only for pages that were opened by https or from this computer')
  }
  let fileError: Error | undefined
  const log = (...messages: unknown[]) => {
    fileError = messages.find(message => message instanceof Error) ?? fileError
  }
  const [sqlite] = await Promise.all([startSqlite(log), becomeOwner(onHeldByOtherTab)])
  return { sqlite, pool: await openPool(sqlite), isStorageFull: () => isNoRoom(fileError) }
}

/** A private window keeps its files in memory and just writes less than it was given. */
const isNoRoom = (error?: Error) =>
  error?.name === 'QuotaExceededError' || error?.message === 'Unknown write() failure.'

/** Every failure is answered to whoever asked, so nothing of it goes to the console. */
function startSqlite(log: (...messages: unknown[]) => void): Promise<Sqlite3Static> {
  Object.assign(globalThis, { sqlite3ApiConfig: { error: log, warn: () => {} } })
  // The package's types leave out the argument, which the build does take.
  const init = initSqlite as (options: { locateFile(name: string): string }) => Promise<Sqlite3Static>
  return init({ locateFile: name => `/sqlite/${name}` })
}

/** The files admit one owner. The browser gives the lock on when the owner's tab is closed, reloaded or crashed. */
function becomeOwner(onHeldByOtherTab: (isHeld: boolean) => void): Promise<void> {
  const forever = new Promise<never>(() => {})
  return new Promise((resolve, reject) => {
    const keep = () => {
      resolve()
      return forever
    }
    const keepOrWait = (lock: Lock | null) => {
      if (lock) return keep()
      onHeldByOtherTab(true)
      navigator.locks
        .request(LOCK, () => {
          onHeldByOtherTab(false)
          return keep()
        })
        .catch(reject)
    }
    navigator.locks.request(LOCK, { ifAvailable: true }, keepOrWait).catch(reject)
  })
}

/** The previous owner's file handles may outlive its lock by a moment. */
async function openPool(sqlite: Sqlite3Static): Promise<SAHPoolUtil> {
  for (let attempt = 1; ; attempt++) {
    try {
      const options = { preserveOnInitFailure: true, forceReinitIfPreviouslyFailed: true }
      const pool = await sqlite.installOpfsSAHPoolVfs(options)
      // At every start: the first one may have ended before it had made them all, and damaged files keep their places.
      await pool.reserveMinimumCapacity(pool.getFileCount() + FILES_NEEDED)
      return pool
    } catch (error) {
      if (attempt === HANDOVER_ATTEMPTS || (error as Error).name !== 'NoModificationAllowedError') throw error
      await new Promise(resolve => setTimeout(resolve, HANDOVER_PAUSE_MS))
    }
  }
}
