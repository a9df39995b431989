import type { SqlResult } from './driver'
import type { EngineConnection, RunMode, Statement } from './engine'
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
