import { runBatch, TransactionHandle, type WaitingStatement } from './batch'
import type { SqlConnection, SqlHandle, SqlParam, SqlResult } from './driver'
import { type EngineConnection, toStatement } from './engine'

/** Work that has the connection for itself. It answers its caller on its own and never fails. */
type WaitingWork = () => Promise<void>

/** Bounds how long one commit holds the connection when thousands of rows arrive at once. */
const MAX_STATEMENTS_PER_COMMIT = 1000

/**
 * The one way to a database: everything runs in the order of the calls. On a single connection a statement that slipped
 * into somebody else's transaction would vanish with its rollback, so a transaction has the connection for itself.
 */
export class QueuedConnection implements SqlConnection {
  private waiting: (WaitingStatement | WaitingWork)[] = []
  private isRunning = false

  constructor(private readonly engine: EngineConnection) {
    // Whoever asks learns of it; without this, a failed opening that nobody asked about yet would be an unhandled one.
    engine.opened.catch(() => {})
  }

  ready(): Promise<void> {
    return this.engine.opened
  }

  execute(sql: string, params?: readonly SqlParam[]): Promise<SqlResult> {
    return new Promise((resolve, reject) => {
      this.enqueue({ ...toStatement(sql, params), resolve, reject })
    })
  }

  transaction<T>(work: (tx: SqlHandle) => Promise<T>): Promise<T> {
    return this.alone(() => this.runTransaction(work))
  }

  close(): Promise<void> {
    return this.alone(() => this.engine.close())
  }

  private alone<T>(work: () => Promise<T>): Promise<T> {
    return new Promise((resolve, reject) => {
      this.enqueue(() => work().then(resolve, reject))
    })
  }

  private enqueue(item: WaitingStatement | WaitingWork): void {
    this.waiting.push(item)
    if (this.isRunning) return
    this.isRunning = true
    // A tick later, so that the statements of one loop share a commit.
    void Promise.resolve().then(() => this.runWaiting())
  }

  private async runWaiting(): Promise<void> {
    while (this.waiting.length > 0) {
      const [next] = this.waiting
      if (typeof next === 'function') {
        this.waiting.shift()
        await next()
      } else {
        await runBatch(this.engine, this.takeStatements(), 'shared commit')
      }
    }
    this.isRunning = false
  }

  private takeStatements(): WaitingStatement[] {
    const end = this.waiting.findIndex((item, i) => typeof item === 'function' || i === MAX_STATEMENTS_PER_COMMIT)
    return this.waiting.splice(0, end === -1 ? this.waiting.length : end) as WaitingStatement[]
  }

  private async runTransaction<T>(work: (tx: SqlHandle) => Promise<T>): Promise<T> {
    const tx = new TransactionHandle(this.engine)
    try {
      // It goes in one trip with the first statement of the work, and its failure fails that one too.
      const [, value] = await Promise.all([tx.execute('BEGIN'), work(tx)])
      await tx.commit()
      return value
    } catch (error) {
      await tx.rollBack()
      throw error
    }
  }
}
