/*
 * What passes between the page and the database worker: numbered requests go in, and out come
 * answers under the same number or unnumbered news about another tab.
 */
import type { OpenOptions } from '../driver'
import type { Outcome, RunMode, Statement } from '../engine'
import type { SqliteFailure } from '../failure'

export type Request =
  | { type: 'open'; options: OpenOptions }
  | { type: 'run'; database: string; statements: Statement[]; mode: RunMode }
  | { type: 'close'; database: string }

export type NumberedRequest = Request & { id: number }

export type Answer =
  { id: number; outcomes: Outcome[] } | { id: number; failure: SqliteFailure } | { isHeldByOtherTab: boolean }
