import type { SqlParam, SqlResult } from './driver'
import { type SqliteFailure, toFailure } from './failure'

/** What every engine can bind as it is. */
export type SqlValue = string | number | Uint8Array | null

export interface Statement {
  sql: string
  values: SqlValue[]
}

/**
 * Statements that merely came at the same time share a commit, and one that fails fails alone. Those of a transaction run
 * as they are, up to the first that fails: it fails the rest.
 */
export type RunMode = 'shared commit' | 'in transaction'

export type Outcome = { result: SqlResult } | { failure: SqliteFailure }

/** One open file as the queue sees it. The queue sends one list at a time and waits for its outcomes. */
export interface EngineConnection {
  opened: Promise<void>
  /** Runs the statements in one trip; each has its own outcome. */
  run(statements: Statement[], mode: RunMode): Promise<Outcome[]>
  close(): Promise<void>
}

/** The bare database under `runStatements`: asynchronous on Android, synchronous elsewhere. */
export interface RawDatabase {
  name: string
  execute(sql: string, values?: SqlValue[]): SqlResult | Promise<SqlResult>
  isInTransaction(): boolean | Promise<boolean>
}

export function toStatement(sql: string, params: readonly SqlParam[] = []): Statement {
  return { sql, values: params.map(toValue) }
}

function toValue(param: SqlParam): SqlValue {
  if (param === undefined) return null
  if (typeof param === 'boolean') return param ? 1 : 0
  // A view into a larger buffer would take the whole buffer along into the worker.
  if (param instanceof Uint8Array && param.byteLength < param.buffer.byteLength) return new Uint8Array(param)
  return param
}

/** Whether the statement answers with rows. Statements that write and answer at once (RETURNING) are not used here. */
export const givesRows = (sql: string) => /^\s*(select|pragma|explain)\b/i.test(sql)

export function runStatements(db: RawDatabase, statements: Statement[], mode: RunMode): Promise<Outcome[]> {
  return mode === 'in transaction' ? runInTurn(db, statements) : runTogether(db, statements)
}

async function runInTurn(db: RawDatabase, statements: Statement[]): Promise<Outcome[]> {
  const outcomes: Outcome[] = []
  for (const statement of statements) {
    const last = outcomes.at(-1)
    outcomes.push(last && 'failure' in last ? last : await attempt(db, statement))
  }
  return outcomes
}

/** A commit costs far more than a statement. */
async function runTogether(db: RawDatabase, statements: Statement[]): Promise<Outcome[]> {
  const [first] = statements
  if (first && statements.length === 1) return [await attempt(db, first)]

  const outcomes: Outcome[] = []
  const failAll = (failure: SqliteFailure): Outcome[] => statements.map(() => ({ failure }))

  const begun = await attempt(db, { sql: 'BEGIN', values: [] })
  if ('failure' in begun) return failAll(begun.failure)
  for (const statement of statements) {
    const outcome = await attempt(db, statement)
    // Some failures make SQLite give up the whole transaction, and what ran before is gone as well.
    if ('failure' in outcome && !(await db.isInTransaction())) return failAll(outcome.failure)
    outcomes.push(outcome)
  }
  const committed = await attempt(db, { sql: 'COMMIT', values: [] })
  if ('result' in committed) return outcomes
  if (await db.isInTransaction()) await attempt(db, { sql: 'ROLLBACK', values: [] })
  return failAll(committed.failure)
}

async function attempt(db: RawDatabase, { sql, values }: Statement): Promise<Outcome> {
  try {
    return { result: await db.execute(sql, values) }
  } catch (thrown) {
    return { failure: toFailure(db.name, thrown) }
  }
}
