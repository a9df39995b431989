/*
 * Answers a message of texts with two times. It sets up an empty database file, writes the texts
 * in a single transaction, and then writes the first hundred again with a commit each.
 */
import initSqlite, { type Sqlite3Static } from '@sqlite.org/sqlite-wasm'

// The same rows through the engine alone, in a worker of its own: what the client's figures are measured against.

const INSERT = `INSERT INTO entities (user_id, tenant_id, facility_id, entity_type, entity_id, props)
  VALUES (?, ?, ?, ?, ?, jsonb(?)) ON CONFLICT (user_id, entity_id) DO UPDATE SET props = excluded.props`

let made = 0

/** Rises like the ids of the application: their rows lie side by side in the index. */
function makeId(): Uint8Array {
  const id = crypto.getRandomValues(new Uint8Array(16))
  // DataView writes big-endian, so the order of the bytes follows the counter: 258 gives the
  // leading bytes 0, 0, 1, 2. The other twelve bytes stay random.
  new DataView(id.buffer).setUint32(0, made++)
  return id
}

self.addEventListener('message', async ({ data: texts }: MessageEvent<string[]>) => {
  const init = initSqlite as (options: { locateFile(name: string): string }) => Promise<Sqlite3Static>
  const sqlite = await init({ locateFile: name => `/sqlite/${name}` })
  const pool = await sqlite.installOpfsSAHPoolVfs({ name: 'bare', clearOnInit: true })
  const db = new pool.OpfsSAHPoolDb('/bare.sqlite')
  // Exclusive locking comes before WAL: in this order SQLite keeps the index of the WAL in its own
  // memory and needs no shared memory.
  for (const sql of [
    'PRAGMA locking_mode = exclusive',
    'PRAGMA journal_mode = wal',
    'PRAGMA synchronous = full',
    `CREATE TABLE entities (user_id BLOB, entity_type TEXT, entity_id BLOB, tenant_id BLOB, facility_id BLOB, props BLOB,
      PRIMARY KEY (user_id, entity_id))`,
    'CREATE INDEX by_type ON entities (user_id, facility_id, entity_type)',
  ])
    db.exec(sql)
  const statement = db.prepare(INSERT)
  const [user, tenant, facility] = [makeId(), makeId(), makeId()]
  const insert = (text: string) => {
    statement.bind([user, tenant, facility, 'Barrel', makeId(), text]).stepReset()
  }

  const started = performance.now()
  db.exec('BEGIN')
  texts.forEach(insert)
  db.exec('COMMIT')
  const together = performance.now() - started

  // No transaction is open any more, so each insert commits by itself. The division gives the mean
  // of one: 250 ms for 100 rows would be 2.5 ms.
  const commits = texts.slice(0, 100)
  const startedOneByOne = performance.now()
  commits.forEach(insert)
  const commit = (performance.now() - startedOneByOne) / commits.length
  self.postMessage({ together, commit })
})
