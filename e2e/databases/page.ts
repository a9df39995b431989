/*
 * Gives the database journeys a global object through which they run the driver inside the page.
 * Contract checks share one driver that is made on first use, while the records have a driver of
 * their own, made by open, which must come before adding and counting.
 */
import type { SqlConnection } from '@/client/sqlite'
import { createSqliteDriver } from '@/client/sqlite/sqliteDriver.web'
import { contract } from '@/client/testing/sqliteContract'

const OPTIONS = { name: 'records.sqlite', initSql: ['CREATE TABLE records (number, bytes)'] }

/** What the journeys do in the page. */
const page = {
  promises: Object.keys(contract),

  async keep(promise: string): Promise<void> {
    page.driver ??= createSqliteDriver()
    // Each promise gets a file of its own by its position, the first one 0.sqlite, so that none
    // meets another's tables.
    await contract[promise]?.(page.driver, `${page.promises.indexOf(promise)}.sqlite`)
  },

  /** Opens the records; the page's title tells whether another tab has them. */
  open(): void {
    const onHeldByOtherTab = (isHeld: boolean) => {
      document.title = isHeld ? 'open elsewhere' : 'open here'
    }
    page.records = createSqliteDriver({ onHeldByOtherTab }).open(OPTIONS)
  },

  async add(number: number, bytes = 0): Promise<void> {
    // SQLite makes the blob of zeros itself, so a large record needs only its size sent.
    await page.records?.execute('INSERT INTO records VALUES (?, zeroblob(?))', [number, bytes])
  },

  async count(): Promise<number> {
    const answer = await page.records?.execute('SELECT count(*) AS count FROM records')
    // Without opened records this is NaN, which matches no expected count.
    return Number(answer?.rows[0]?.count)
  },

  driver: undefined as ReturnType<typeof createSqliteDriver> | undefined,
  records: undefined as SqlConnection | undefined,
}

declare global {
  var databases: typeof page
}
globalThis.databases = page
