/*
 * Turns a failure of the database into an error whose message depends on the reason, and keeps the
 * failure in opts for callers that must tell the reasons apart.
 */
import { RuntimeError } from '@/domain/kernel'
import type { SqliteFailure } from './failure'

export class SqliteError extends RuntimeError<SqliteFailure> {
  constructor(failure: SqliteFailure) {
    super(describe(failure), failure)
  }
}

export const isStorageFull = (error: unknown): error is SqliteError =>
  error instanceof SqliteError && error.opts?.reason === 'storage full'

function describe({ database, reason, message }: SqliteFailure): string {
  switch (reason) {
    case 'storage full':
      return `The storage of this device is full, "${database}" was not written`
    case 'file damaged':
      return `The database file "${database}" is damaged`
    // The failure's own message is shown only here.
    default:
      return `${database}: ${message}`
  }
}
