/*
 * Holds the behaviour that the stores may expect of a SQLite driver, as named checks that throw on
 * the first difference. Each check opens the database it is given, works on it through `execute`
 * and `transaction`, and compares answers with what is stored. The checks create a table of the
 * same name with different columns, so each needs a fresh database name.
 */
import type { SqlConnection, SqlDriver } from '../sqlite/driver'

/** What every engine must keep. Runs in Node and in the browser, so it brings its own comparison. */
export const contract: Record<string, (driver: SqlDriver, name: string) => Promise<void>> = {
  async 'runs each set-up statement once in the life of a file'(driver, name) {
    const first = ['CREATE TABLE t (a)', 'INSERT INTO t VALUES (1)']
    const second = [...first, 'INSERT INTO t VALUES (2)']
    const open = async (initSql: string[]) => {
      const db = driver.open({ name, initSql })
      await db.ready()
      await db.close()
    }
    await open(first)
    await open(first)
    // The third statement is good and the fourth fails. Whether the driver undoes the third or
    // counts it as run, the next opening must end with a single row 2. The shorter list after that
    // must not lower the count of 3.
    same(await outcome(open([...second, 'INSERT INTO nowhere VALUES (3)'])), 'failed')
    await open(second)
    await open(first)
    const db = driver.open({ name, initSql: [] })
    same(await rows(db, 'SELECT a FROM t'), [{ a: 1 }, { a: 2 }])
    same(await rows(db, 'SELECT value FROM metadata WHERE which = 0'), [{ value: 3 }])
    await db.close()
  },

  async 'gives back what was bound'(driver, name) {
    const db = driver.open({ name, initSql: ['CREATE TABLE t (a, b, c, d, e, f, g)'] })
    // A view on the middle of a larger buffer. An engine that binds the whole buffer would store 9
    // 8 7 6 instead of 8 7.
    const id = new Uint8Array([9, 8, 7, 6]).subarray(1, 3)
    await db.execute('INSERT INTO t VALUES (?, ?, ?, ?, ?, ?, ?)', ['é😀', 1.5, 2 ** 40, true, id, null, undefined])
    const stored = { a: 'é😀', b: 1.5, c: 2 ** 40, d: 1, e: new Uint8Array([8, 7]), f: null, g: null }
    same(await rows(db, 'SELECT * FROM t'), [stored])
    same(await rows(db, `SELECT json_extract(jsonb('{"a":{"b":true}}'), '$.a.b') AS b`), [{ b: 1 }])
    await db.close()
  },

  async 'answers a commit only once the disk has it'(driver, name) {
    const db = driver.open({ name, initSql: [] })
    // In SQLite, 2 stands for FULL, which syncs to the disk at a commit.
    same(await rows(db, 'PRAGMA synchronous'), [{ synchronous: 2 }])
    await db.close()
  },

  async 'counts the rows that changed'(driver, name) {
    const db = driver.open({ name, initSql: ['CREATE TABLE t (a PRIMARY KEY)'] })
    const insert = 'INSERT INTO t VALUES (?) ON CONFLICT DO NOTHING'
    // Sent together without waiting, so each answer must carry its own count: the second 2 meets a
    // conflict and changes nothing.
    const answers = await Promise.all([1, 2, 2].map(a => db.execute(insert, [a])))
    same(
      answers.map(answer => answer.changes),
      [1, 1, 0],
    )
    same((await db.execute('DELETE FROM t')).changes, 2)
    await db.close()
  },

  async 'fails a bad statement alone, whatever shares its commit'(driver, name) {
    const db = driver.open({ name, initSql: ['CREATE TABLE t (a PRIMARY KEY)'] })
    const insert = (text: string) => outcome(db.execute('INSERT INTO t VALUES (jsonb(?))', [text]))
    // '{' is no valid JSON and the second '1' breaks the primary key. Their neighbours must be
    // stored all the same.
    same(await Promise.all(['1', '{', '2', '1'].map(insert)), ['done', 'failed', 'done', 'failed'])
    same(await rows(db, 'SELECT json(a) AS a FROM t ORDER BY a'), [{ a: '1' }, { a: '2' }])
    await db.close()
  },

  async 'keeps a transaction alone and undoes it with its own error'(driver, name) {
    const db = driver.open({ name, initSql: ['CREATE TABLE t (a)'] })
    const refusal = new Error('refused')
    const refused = db.transaction(async tx => {
      await tx.execute('INSERT INTO t VALUES (1)')
      await new Promise(resolve => setTimeout(resolve, 5))
      throw refusal
    })
    // Sent while the refused transaction is still open. It must neither join that transaction nor
    // vanish with it, so the next one counts two rows: 2 and its own 3.
    const meanwhile = db.execute('INSERT INTO t VALUES (2)')
    const kept = db.transaction(async tx => {
      await tx.execute('INSERT INTO t VALUES (3)')
      return { late: tx, ...(await tx.execute('SELECT count(*) AS n FROM t')) }
    })
    same(await refused.catch(error => error === refusal), true)
    await meanwhile
    const { late, rows: counted } = await kept
    same(counted, [{ n: 2 }])
    same(await outcome(late.execute('INSERT INTO t VALUES (4)')), 'failed')

    // Nobody waits for these statements. Row 5 must still be undone, and the caller must get the
    // very error that was thrown, not the one about the missing table.
    const careless = db.transaction(async tx => {
      void outcome(tx.execute('INSERT INTO t VALUES (5)'))
      void outcome(tx.execute('INSERT INTO nowhere VALUES (6)'))
      throw refusal
    })
    same(await careless.catch(error => error === refusal), true)
    same(await rows(db, 'SELECT a FROM t'), [{ a: 2 }, { a: 3 }])
    await db.close()
  },

  async 'keeps or undoes each transaction by itself, whatever shares its commit'(driver, name) {
    const db = driver.open({ name, initSql: ['CREATE TABLE t (a, b)'] })
    await db.execute('PRAGMA max_page_count = 20')
    const insert = (a: number, { bytes = 0, isRefused = false } = {}) =>
      db
        .transaction(async tx => {
          await tx.execute('INSERT INTO t VALUES (?, zeroblob(?))', [a, bytes])
          if (isRefused) throw new Error('refused')
        })
        .then(
          () => [{ a }],
          () => [],
        )
    same(await Promise.all([insert(1), insert(2, { isRefused: true }), insert(3)]), [[{ a: 1 }], [], [{ a: 3 }]])

    // At SQLite's default page size of 4,096 bytes, 20 pages are 81,920 bytes, so row 5 can't fit.
    // Rows 4 and 6 may succeed or fail; what counts is that the table holds exactly those reported
    // as done.
    const told = await Promise.all([insert(4), insert(5, { bytes: 1_000_000 }), insert(6)])
    same(told[1], [])
    same(await rows(db, 'SELECT a FROM t WHERE a > 3'), told.flat())
    await db.close()
  },

  async 'names a full storage, leaves nothing half written and goes on when there is room'(driver, name) {
    const db = driver.open({ name, initSql: ['CREATE TABLE t (a, b)'] })
    await db.execute('INSERT INTO t VALUES (0, 0)')
    await db.execute('PRAGMA max_page_count = 20')
    const fill = (tx: Pick<SqlConnection, 'execute'>, a: number) =>
      tx.execute('INSERT INTO t VALUES (?, zeroblob(30000))', [a])
    const failure = await db
      .transaction(async tx => {
        // At most two rows of 30,000 bytes fit in the 20 pages, so the loop fails midway and the
        // rows before the failure must go as well.
        for (let a = 1; a < 10; a++) await fill(tx, a)
      })
      .catch((error: Error) => error.message)
    same(failure, `The storage of this device is full, "${name}" was not written`)
    same(await rows(db, 'SELECT a FROM t'), [{ a: 0 }])

    const grouped = await Promise.all([1, 2, 3, 4, 5].map(a => outcome(fill(db, a))))
    // How many fit is left open. The number of successes must match the table, less the row 0 from
    // before.
    const { length: told } = grouped.filter(answer => answer === 'done')
    same(await rows(db, 'SELECT count(*) - 1 AS n FROM t'), [{ n: told }])

    await db.execute('PRAGMA max_page_count = 100000')
    await fill(db, 6)
    await db.close()
  },
}

const rows = async (db: SqlConnection, sql: string) => (await db.execute(sql)).rows

/**
 * Handles the rejection too, so a statement nobody waits for can't end as an unhandled one.
 */
const outcome = (answer: Promise<unknown>) =>
  answer.then(
    () => 'done',
    () => 'failed',
  )

function same(actual: unknown, expected: unknown): void {
  const [got, wanted] = [actual, expected].map(value => JSON.stringify(value, showBytes))
  if (got !== wanted) throw new Error(`expected ${wanted}, got ${got}`)
}

/**
 * Plain JSON would write a byte array as an object with numbered keys. This gives 'Uint8Array 8
 * 7', and the class name tells a subclass apart.
 */
const showBytes = (_key: string, value: unknown) =>
  value instanceof Uint8Array ? `${value.constructor.name} ${value.join(' ')}` : value
