import { runBatch, type WaitingStatement } from './batch'
import type { SqlConnection, SqlHandle, SqlParam, SqlResult } from './driver'
import { type EngineConnection, toStatement } from './engine'
import { runTransactions, type WaitingTransaction } from './transactions'

/** Closes the connection and answers its caller. */
type WaitingEnd = () => Promise<void>
type Waiting = WaitingStatement | WaitingTransaction | WaitingEnd

/** Bound how long one commit holds the connection when thousands of rows arrive at once. */
const MAX_STATEMENTS_PER_COMMIT = 1000
const MAX_TRANSACTIONS_PER_COMMIT = 100

/**
 * The one way to a database: everything runs in the order of the calls. On a single connection a statement that slipped
 * into somebody else's transaction would vanish with its rollback, so a transaction has the connection for itself.
 */
export class QueuedConnection implements SqlConnection {
  private waiting: Waiting[] = []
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
    return new Promise<unknown>((resolve, reject) => {
      this.enqueue({ work, resolve, reject })
    }) as Promise<T>
  }

  close(): Promise<void> {
    return new Promise((resolve, reject) => {
      this.enqueue(() => this.engine.close().then(resolve, reject))
    })
  }

  private enqueue(item: Waiting): void {
    this.waiting.push(item)
    if (this.isRunning) return
    this.isRunning = true
    // A tick later, so that the statements of one loop share a commit.
    void Promise.resolve().then(() => this.runWaiting())
  }

  private async runWaiting(): Promise<void> {
    while (this.waiting.length > 0) {
      const statements = this.take(isStatement, MAX_STATEMENTS_PER_COMMIT)
      if (statements.length > 0) await runBatch(this.engine, statements, 'shared commit')

      const transactions = this.take(isTransaction, MAX_TRANSACTIONS_PER_COMMIT)
      if (transactions.length > 0) this.waiting.unshift(...(await runTransactions(this.engine, transactions)))

      const [end] = this.take(isEnd, 1)
      await end?.()
    }
    this.isRunning = false
  }

  /** Those of one kind that stand in front. */
  private take<W extends Waiting>(isOfKind: (item: Waiting) => item is W, max: number): W[] {
    const end = this.waiting.findIndex((item, i) => i === max || !isOfKind(item))
    return this.waiting.splice(0, end === -1 ? this.waiting.length : end) as W[]
  }
}

const isEnd = (item: Waiting): item is WaitingEnd => typeof item === 'function'
const isTransaction = (item: Waiting): item is WaitingTransaction => 'work' in item
const isStatement = (item: Waiting): item is WaitingStatement => 'sql' in item
