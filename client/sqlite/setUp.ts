import type { OpenOptions, SqlResult } from './driver'
import type { SqlValue } from './engine'

export type ExecuteSync = (sql: string, values?: SqlValue[]) => SqlResult

const SET_UP_PROGRESS = 0

/** Brings the tables of a file up to date: runs the statements that were added to its list since it was last opened. */
export function setUp(execute: ExecuteSync, { initSql }: OpenOptions): void {
  // A browser takes as long for a small page as for a large one. An old file keeps the size that it began with.
  execute('PRAGMA page_size = 8192')
  execute('PRAGMA cache_size = -8000')
  execute('PRAGMA journal_mode = wal')
  // A commit reaches the disk before it is answered. With less, a power cut takes back what one file already held while
  // another file counts on it: an entity's state when its event is marked as written, a photo when its event is sent.
  execute('PRAGMA synchronous = full')

  // One transaction, as each waits for the disk. Whoever opened the file closes it when this fails, which takes all of it back.
  execute('BEGIN')
  execute('CREATE TABLE IF NOT EXISTS metadata (which int PRIMARY KEY, value int)')
  const progress = execute('SELECT value FROM metadata WHERE which = ?', [SET_UP_PROGRESS])
  const alreadyRun = Number(progress.rows[0]?.value ?? 0)
  if (alreadyRun < initSql.length) {
    for (const sql of initSql.slice(alreadyRun)) execute(sql)
    execute(
      'INSERT INTO metadata (which, value) VALUES (?, ?) ON CONFLICT (which) DO UPDATE SET value = excluded.value',
      [SET_UP_PROGRESS, initSql.length],
    )
  }
  execute('COMMIT')
}
