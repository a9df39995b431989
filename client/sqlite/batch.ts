import type { SqlHandle, SqlParam, SqlResult } from './driver'
import { type EngineConnection, type RunMode, type Statement, toStatement } from './engine'
import { SqliteError } from './SqliteError'

/** A statement with the caller who waits for its result. */
export interface WaitingStatement extends Statement {
  resolve(result: SqlResult): void
  reject(reason: unknown): void
}

/** Runs the statements in one trip to the engine and answers each. */
export async function runBatch(engine: EngineConnection, batch: WaitingStatement[], mode: RunMode): Promise<void> {
  try {
    const statements = batch.map(({ sql, values }) => ({ sql, values }))
    const outcomes = await engine.run(statements, mode)
    outcomes.forEach((outcome, i) => {
      if ('result' in outcome) batch[i]?.resolve(outcome.result)
      else batch[i]?.reject(new SqliteError(outcome.failure))
    })
  } catch (error) {
    for (const { reject } of batch) reject(error)
  }
}

/** The connection while one transaction has it. What is asked for at the same moment goes in one trip. */
export class TransactionHandle implements SqlHandle {
  private waiting: WaitingStatement[] = []
  private sent: Promise<void> = Promise.resolve()
  private isOver = false

  constructor(private readonly engine: EngineConnection) {}

  execute(sql: string, params?: readonly SqlParam[]): Promise<SqlResult> {
    if (this.isOver) return Promise.reject(new Error('This transaction is over'))
    return new Promise((resolve, reject) => {
      this.waiting.push({ ...toStatement(sql, params), resolve, reject })
      if (this.waiting.length === 1) this.sent = this.sent.then(() => this.send())
    })
  }

  async commit(): Promise<void> {
    const committed = this.execute('COMMIT')
    this.isOver = true
    await committed
  }

  async rollBack(): Promise<void> {
    this.isOver = true
    // Alone, behind whatever is still on its way: no failure of that may keep it from running.
    await this.sent
    // SQLite has rolled back by itself after some failures; then this one fails, and nothing is left to undo.
    await this.engine.run([toStatement('ROLLBACK')], 'in transaction').catch(() => {})
  }

  private send(): Promise<void> {
    const batch = this.waiting
    this.waiting = []
    return runBatch(this.engine, batch, 'in transaction')
  }
}
