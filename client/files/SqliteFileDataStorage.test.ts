/*
 * Checks the file storage on real database files and, in the last table, the reading of data URLs.
 * Each test gets a store in a new directory with a user set. The tests go through what separates
 * records: the user, the facility and the file id.
 */
import { beforeEach, expect, test } from 'vitest'
import { CDateTime, EntityId, NotFound } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { DataUrl } from './DataUrl'
import { CachedRemoteFileData, LocalFileData, RemoteFileData } from './FileData'
import { SqliteFileDataStorage } from './SqliteFileDataStorage'

const { tenantId, facilityId, userId } = contexts.driver
const here = { tenantId, facilityId }
const elsewhere = { tenantId, facilityId: EntityId().generate() }
const at = CDateTime.fromISO('2026-03-01T08:00:00.000Z')
const bytes = Uint8Array.of(1, 2, 250)

let store: SqliteFileDataStorage
beforeEach(() => {
  // Two rows a chunk, so that the four files of the first test do not fit into one and the cursor
  // has to move.
  store = new SqliteFileDataStorage(createSqliteDriver({ directory: makeDirectory() }), { readChunkSize: 2 })
  store.setUserId(userId)
})

test('keeps the files made on the handset until they are deleted', async () => {
  const ids = [1, 2, 3, 4].map(() => EntityId().generate())
  for (const id of ids) await store.storeLocal(new LocalFileData(id, here, 'image/png', bytes))
  await store.storeLocal(new LocalFileData(EntityId().generate(), elsewhere, 'image/png', bytes))
  const found: string[] = []
  for await (const file of store.findAllLocal(here)) found.push(file.id)
  // Sorted, since the storage gives ids in their own order and not in that of storing. The file of
  // the other facility is missing.
  expect(found).toEqual(ids.toSorted())

  const [id = ''] = ids
  // The same id again replaces type and bytes and adds no second record.
  const newer = new LocalFileData(id, here, 'image/jpeg', Uint8Array.of(9))
  await store.storeLocal(newer)
  expect((await store.findLocal(id, here))._unsafeUnwrap()).toEqual(newer)
  expect((await store.findLocal(id, elsewhere))._unsafeUnwrapErr()).toBeInstanceOf(NotFound)

  // Another user can neither delete the file nor erase it: after both attempts the first user
  // still finds it to delete.
  store.setUserId(contexts.analyst.userId)
  expect((await store.deleteLocal(newer))._unsafeUnwrapErr().message).toBe(`File not found: ${id}`)
  await store.eraseUserData()
  store.setUserId(userId)
  expect((await store.deleteLocal(newer)).isOk()).toBe(true)
})

test('keeps the addresses of remote files, and their contents once they are cached', async () => {
  const remote = new RemoteFileData(
    EntityId().generate(),
    here,
    'image/png',
    new URL('https://files.example/a?b=1'),
    at,
  )
  const cached = CachedRemoteFileData.fromRemoteFileData(remote, bytes, at)
  await store.storeRemote(cached)
  const found = (await store.findRemote(remote.id, here))._unsafeUnwrap()
  expect(found).toEqual(cached)
  // The bytes 1, 2 and 250 are "AQL6" in Base64, so the address was built from the cached
  // contents.
  expect(found.getFileUrl()).toBe('data:image/png;base64,AQL6')

  // Storing the plain record takes the cached bytes away.
  await store.storeRemote(remote)
  expect((await store.findRemote(remote.id, here))._unsafeUnwrap()).toEqual(remote)
})

// An object is the expected value, a string or pattern the expected message. With a charset in
// second place, "base64" is not seen and "AQL6" is taken as text. A missing comma or a line break
// fails the pattern itself; "?" and a lone "%" fail in decoding, where the message is the engine's
// own, so any text will do.
test.each([
  ['data:image/png;base64,AQL6', { mimeType: 'image/png', data: bytes }],
  ['data:;base64,AQL6', { mimeType: '', data: bytes }],
  ['data:text/plain,%C3%A9', { mimeType: 'text/plain', data: Uint8Array.of(0xc3, 0xa9) }],
  ['data:text/plain;charset=utf-8;base64,AQL6', { mimeType: 'text/plain', data: new TextEncoder().encode('AQL6') }],
  ['data:image/png;base64', 'Invalid data URL'],
  ['data:image/png;base64,AQ\nL6', 'Invalid data URL'],
  ['data:image/png;base64,?', /./],
  ['data:text/plain,%', /./],
])('reads the data URL %j', (text, expected) => {
  const parsed = DataUrl.parse(text)
  if (parsed.isOk()) expect(parsed.value).toEqual(expected)
  else expect(parsed.error.message).toMatch(expected as string)
})
