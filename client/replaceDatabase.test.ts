/*
 * Checks that entities can be rebuilt from the recorded events once their database file is
 * damaged. Three directories stand for three starts: the first records, the second meets the
 * damage and has the file replaced, the third reads from the new file. Files are copied from one
 * to the next, while the key-value store is shared.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { Barrel, BarrelId, entityManager } from '@/domain'
import { contexts } from '@/domain/kernel/testing'
import { replaceDatabase } from './replaceDatabase'
import { DatabaseFiles, type DatabaseTrouble } from './sqlite/DatabaseFiles'
import { createSqliteDriver } from './sqlite/sqliteDriver.node'
import { copyDatabases, makeDirectory } from './testing/directories'
import { memoryKeyValueStore } from './testing/memoryKeyValueStore'
import { startHandset } from './testing/startHandset'

/**
 * Carries the count of files set aside from the second start to the third, which therefore opens
 * "entities-1.sqlite".
 */
const remembered = {}

function start(directory: string) {
  const troubles: DatabaseTrouble[] = []
  const driver = createSqliteDriver({ directory })
  const files = new DatabaseFiles(driver, memoryKeyValueStore(remembered), trouble => troubles.push(trouble))
  const handset = startHandset({ driver: files, baseUrl: '', user: contexts.system })
  return { ...handset, files, troubles }
}

test('what was recorded is whole again after damage in the middle of the entities', async () => {
  const first = makeDirectory()
  const { storage } = start(first)
  for (let number = 1; number <= 100; number++) {
    const payload = { barrelType: 'standard', labelNumber: String(number).padStart(6, '0') } as const
    await entityManager()
      .do(() => Barrel.register(BarrelId.generate(), payload))
      ._unwrapOrThrow()
  }
  const barrels = await entityManager().findMany(Barrel, {})._unwrapOrThrow()
  // Gives one barrel a later change, so that its registration alone would not bring back its
  // state.
  await entityManager()
    .do(() => (barrels[0] as Barrel).markRfidTagWritten())
    ._unwrapOrThrow()
  const texts = barrels.map(barrel => entityManager().serialize(barrel)).toSorted()
  await storage.entities.close()

  const second = makeDirectory()
  copyDatabases(first, second)
  const path = join(second, 'entities.sqlite')
  // Keeps the first 32768 bytes, with the header of the file, and overwrites the rest.
  const damaged = readFileSync(path).fill(7, 8 * 4096)
  writeFileSync(path, damaged)
  const { files, troubles, storage: found } = start(second)
  expect((await entityManager().findMany(Barrel, {}))._unsafeUnwrapErr().message).toMatch('is damaged')
  expect(troubles).toMatchObject([{ database: 'entities.sqlite', reason: 'file damaged' }])
  await replaceDatabase('entities.sqlite', files, found.events)._unwrapOrThrow()

  const third = makeDirectory()
  copyDatabases(second, third)
  start(third)
  const rescued = await entityManager().findMany(Barrel, {})._unwrapOrThrow()
  // Compared as sorted texts, so the order of the rebuilt rows doesn't matter.
  expect(rescued.map(barrel => entityManager().serialize(barrel)).toSorted()).toEqual(texts)
  // The set-aside file must keep even its damaged bytes.
  expect(readFileSync(join(third, 'entities.sqlite')).equals(damaged)).toBe(true)
})
