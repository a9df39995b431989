/*
 * Wraps a driver so that its connections share one count of writes. A refused write throws before
 * it reaches the real driver, and `makeRoom` lifts the limit for good.
 */
import type { SqlConnection, SqlDriver, SqlHandle } from '../sqlite'
import { SqliteError } from '../sqlite/SqliteError'

/** A driver whose disk takes so many more writes, commits among them, and refuses the others until there is room. */
export function withRoomFor(writes: number, driver: SqlDriver) {
  let left = writes

  const write = (database: string) => {
    // With room for two, the second write leaves 0 and `isFull` is still false; the third is
    // refused and makes it -1.
    if (left-- > 0) return
    throw new SqliteError({ database, reason: 'storage full', message: 'database or disk is full' })
  }
  const whileRoom = (database: string, handle: SqlHandle): SqlHandle => ({
    execute: async (sql, params) => {
      if (!/^\s*(SELECT|DELETE)/.test(sql)) write(database)
      return handle.execute(sql, params)
    },
  })

  const filling: SqlDriver = {
    open(options): SqlConnection {
      const connection = driver.open(options)
      return {
        ...whileRoom(options.name, connection),
        transaction: work =>
          connection.transaction(async tx => {
            const value = await work(whileRoom(options.name, tx))
            // The commit costs a write too. Refused inside the callback, it fails the transaction
            // of the real driver.
            write(options.name)
            return value
          }),
        ready: () => connection.ready(),
        close: () => connection.close(),
      }
    },
  }
  const makeRoom = () => {
    left = Number.POSITIVE_INFINITY
  }
  return { driver: filling, makeRoom, isFull: () => left < 0 }
}
