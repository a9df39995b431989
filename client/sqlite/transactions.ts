import type { SqlHandle, SqlParam, SqlResult } from './driver'
import type { EngineConnection } from './engine'
import { Trips } from './Trips'

/** A transaction with the caller who waits for its end. */
export interface WaitingTransaction {
  work(tx: SqlHandle): Promise<unknown>
  resolve(value: unknown): void
  reject(reason: unknown): void
}

/**
 * Runs the transactions in turn under one commit, which costs far more than what it keeps. One that fails is undone by
 * itself, the others are answered after the commit. Gives back those that have yet to run.
 */
export async function runTransactions(
  engine: EngineConnection,
  group: WaitingTransaction[],
): Promise<WaitingTransaction[]> {
  const trips = new Trips(engine)
  const done: { transaction: WaitingTransaction; value: unknown }[] = []
  const undoAll = async (error: unknown) => {
    // Fails when SQLite has rolled back by itself; then nothing is left to undo.
    await trips.undo('ROLLBACK')
    for (const { transaction } of done) transaction.reject(error)
  }

  trips.announce('BEGIN')
  for (const [i, transaction] of group.entries()) {
    const handle = new TransactionHandle(trips)
    try {
      const [, value] = await Promise.all([trips.execute('SAVEPOINT one'), transaction.work(handle)])
      handle.isOver = true
      trips.announce('RELEASE one')
      done.push({ transaction, value })
    } catch (error) {
      handle.isOver = true
      const isUndoneAlone = await trips.undo('ROLLBACK TO one', 'RELEASE one')
      // After some failures, as with a full storage, SQLite has given up what the others wrote as well.
      if (!isUndoneAlone) await undoAll(error)
      transaction.reject(error)
      if (!isUndoneAlone) return group.slice(i + 1)
    }
  }
  try {
    await trips.execute('COMMIT')
    for (const { transaction, value } of done) transaction.resolve(value)
  } catch (error) {
    await undoAll(error)
  }
  return []
}

/** The connection as the work of one transaction has it. */
class TransactionHandle implements SqlHandle {
  isOver = false

  constructor(private readonly trips: Trips) {}

  execute(sql: string, params?: readonly SqlParam[]): Promise<SqlResult> {
    if (this.isOver) return Promise.reject(new Error('This transaction is over'))
    return this.trips.execute(sql, params)
  }
}
