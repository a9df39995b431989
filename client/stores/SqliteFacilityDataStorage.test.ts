/*
 * Follows one facility's users through memory and table, then opens a second storage on the same
 * database, whose empty memory shows what the table really holds. The sequence numbers must rise
 * from 9 to 12, because each store deletes the rows below its own.
 */
import { expect, test } from 'vitest'
import { EntityId } from '@/domain/kernel'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { SqliteFacilityDataStorage } from './SqliteFacilityDataStorage'

const driver = createSqliteDriver({ directory: makeDirectory() })
const [here = '', elsewhere = '', ada = '', ben = ''] = [1, 2, 3, 4].map(() => EntityId().generate())

test('serves the newest users from memory, and after a restart what the last synchronisation left', async () => {
  const store = new SqliteFacilityDataStorage(driver)
  const usersOf = async (facility: string) => (await store.getFacilityUsers(facility))._unsafeUnwrap()
  // Starts before the store and is awaited after it: the older answer from the table must not
  // replace the newer users in memory.
  const early = usersOf(here)
  const stored = store.storeFacilityUsers(here, { [ben]: { name: 'Ben' } }, 9)
  await early
  expect(await usersOf(here)).toEqual({ [ben]: { name: 'Ben' } })
  await stored

  await store.storeFacilityUsers(here, { [ada]: { name: 'Ada' }, [ben]: { name: 'Ben' } }, 10)
  await store.storeFacilityUsers(here, { [ada]: { name: 'Ada L.' } }, 11)
  expect(await usersOf(here)).toEqual({ [ada]: { name: 'Ada L.' } })
  expect((await store.fetchFacilityUsers(here))._unsafeUnwrap()).toEqual({ [ada]: { name: 'Ada L.' } })

  await store.storeFacilityUsers(elsewhere, { [ben]: { name: 'Ben' } }, 12)
  expect(await usersOf(here)).toEqual({ [ada]: { name: 'Ada L.' } })
  await store.close()

  const restarted = new SqliteFacilityDataStorage(driver)
  // Storing the other facility under 12 deleted these rows, which had 11. Until the restart,
  // memory still served them.
  expect((await restarted.getFacilityUsers(here))._unsafeUnwrap()).toEqual({})
  expect((await restarted.getFacilityUsers(elsewhere))._unsafeUnwrap()).toEqual({ [ben]: { name: 'Ben' } })
  await restarted.close()
})
