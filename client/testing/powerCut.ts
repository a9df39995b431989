import type { SqlConnection, SqlDriver, SqlHandle } from '../sqlite'

/**
 * A driver whose power fails after so many steps: later statements and commits never happen and never answer. What is on
 * the disk then is what a killed application leaves.
 */
export function withPowerFor(steps: number, driver: SqlDriver) {
  let left = steps
  let cut = () => {}
  const isCut = new Promise<void>(resolve => {
    cut = resolve
  })

  const never = new Promise<never>(() => {})
  const step = async () => {
    if (left-- > 0) return
    cut()
    await never
  }
  /** What was on its way at the cut may still reach the disk, but nobody learns of it. */
  const answer = async <T>(work: Promise<T>): Promise<T> => {
    const value = await work.catch(error => (left < 0 ? never : Promise.reject(error)))
    return left < 0 ? never : value
  }
  const whilePowered = (handle: SqlHandle): SqlHandle => ({
    execute: async (sql, params) => {
      await step()
      return answer(handle.execute(sql, params))
    },
  })

  const powered: SqlDriver = {
    open(options): SqlConnection {
      const connection = driver.open(options)
      return {
        ...whilePowered(connection),
        transaction: work =>
          answer(
            connection.transaction(async tx => {
              const value = await work(whilePowered(tx))
              await step()
              return value
            }),
          ),
        ready: () => connection.ready(),
        close: () => connection.close(),
      }
    },
  }
  return { driver: powered, isCut }
}
