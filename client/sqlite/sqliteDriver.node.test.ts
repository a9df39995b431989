/*
 * Holds the Node engine to the contract, each promise with a file of its own in one temporary
 * directory, and then checks what concerns files on the disk: damage and ownership. For that the
 * tests write to the database, lock and owner files past the driver and watch what opening or
 * reading makes of them.
 */
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, describe, expect, test } from 'vitest'
import { contract } from '../testing/sqliteContract'
import { createSqliteDriver } from './sqliteDriver.node'

const directory = mkdtempSync(join(tmpdir(), 'tapro-'))
afterAll(() => rmSync(directory, { recursive: true }))
const driver = createSqliteDriver({ directory })

describe('the engine in Node', () => {
  test.each(Object.keys(contract))('%s', async promise => {
    await contract[promise]?.(driver, `${Object.keys(contract).indexOf(promise)}.sqlite`)
  })

  test('names a damaged file, at once or when the damage is met', async () => {
    const name = 'damaged.sqlite'
    const initSql = ['CREATE TABLE t (a)', 'CREATE INDEX i ON t (a)']
    const db = driver.open({ name, initSql })
    // Nothing is awaited, so the 2000 rows queue up and go out in two commits of 1000, with the
    // closing behind them.
    for (let a = 0; a < 2000; a++) void db.execute('INSERT INTO t VALUES (?)', [`text ${a}`])
    await db.close()

    const path = join(directory, name)
    const bytes = readFileSync(path)
    // Pages have 8192 bytes, so the first three stay whole: the file still opens, and only reading
    // the rows meets the damage.
    writeFileSync(path, bytes.fill(7, 3 * 8192))
    const halfDamaged = driver.open({ name, initSql })
    const damage = `The database file "${name}" is damaged`
    await expect(halfDamaged.execute('SELECT * FROM t')).rejects.toThrow(damage)
    await halfDamaged.close()

    writeFileSync(path, bytes.fill(7))
    // Now the header is overwritten too, so setting up fails and `open` itself throws.
    expect(() => driver.open({ name, initSql })).toThrow(damage)
  })

  test('opens a file whose owner was killed, and none that is in use', async () => {
    const options = { name: 'owned.sqlite', initSql: [] }
    const path = join(directory, options.name)
    mkdirSync(`${path}.lock`)
    writeFileSync(`${path}.owner`, '999999999')
    const db = driver.open(options)
    await db.execute('CREATE TABLE t (a)')
    expect(() => driver.open(options)).toThrow('is open already in this process')
    await db.close()

    // The parent process is alive and is not this one, so its claim counts.
    writeFileSync(`${path}.owner`, String(process.ppid))
    expect(() => driver.open(options)).toThrow(`is open in process ${process.ppid}`)
  })
})
