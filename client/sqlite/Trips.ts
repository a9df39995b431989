import { runBatch, type WaitingStatement } from './batch'
import type { SqlHandle, SqlParam, SqlResult } from './driver'
import { type EngineConnection, toStatement } from './engine'

/**
 * Brings the statements of transactions to the engine. What is asked for at the same moment goes in one trip, and the
 * first failure in it fails the rest.
 */
export class Trips implements SqlHandle {
  private waiting: WaitingStatement[] = []
  private sent: Promise<void> = Promise.resolve()

  constructor(private readonly engine: EngineConnection) {}

  execute(sql: string, params?: readonly SqlParam[]): Promise<SqlResult> {
    return new Promise((resolve, reject) => {
      this.waiting.push({ ...toStatement(sql, params), resolve, reject })
      if (this.waiting.length === 1) this.sent = this.sent.then(() => this.send())
    })
  }

  /** For a statement that the next one follows at once, and fails with. */
  announce(sql: string): void {
    this.execute(sql).catch(() => {})
  }

  /** Behind whatever is on its way, whose failure must not keep these from running. Tells whether they succeeded. */
  async undo(...sql: string[]): Promise<boolean> {
    await this.sent
    const statements = sql.map(text => toStatement(text))
    const outcomes = await this.engine.run(statements, 'in transaction').catch(() => undefined)
    return outcomes?.every(outcome => 'result' in outcome) ?? false
  }

  private send(): Promise<void> {
    const batch = this.waiting
    this.waiting = []
    return runBatch(this.engine, batch, 'in transaction')
  }
}
