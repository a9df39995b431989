/** What went wrong in an engine, as plain data: in the browser it comes out of a worker. */
export interface SqliteFailure {
  database: string
  reason: 'storage full' | 'file damaged' | 'other'
  message: string
}

// The engines agree on SQLite's own messages, not on codes.
const STORAGE_FULL = /database or disk is full/
const FILE_DAMAGED = /disk image is malformed|malformed database schema|file is not a database/

export function toFailure(database: string, thrown: unknown): SqliteFailure {
  const message = (thrown as Partial<Error> | undefined)?.message ?? String(thrown)
  if (STORAGE_FULL.test(message)) return { database, reason: 'storage full', message }
  if (FILE_DAMAGED.test(message)) return { database, reason: 'file damaged', message }
  return { database, reason: 'other', message }
}
