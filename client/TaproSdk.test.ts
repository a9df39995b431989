/*
 * Takes the SDK through its life on one handset: not started, started once, filled with photos,
 * and erased for one user. A small peer answers for the server, and the flags and collections at
 * the top decide whether it breaks off, refuses, delays or delivers a photo, while asked records
 * each request for an address. The tests build on one another and need this order, since the SDK
 * and its storage stay the same throughout.
 */
import { expect, test, vi } from 'vitest'
import type { File } from '@/domain'
import { contextOf, contexts, testFacility } from '@/domain/kernel/testing'
import { createSqliteDriver } from './sqlite/sqliteDriver.node'
import { TaproSdk } from './TaproSdk'
import { makeDirectory } from './testing/directories'
import { photographFarmer, registerFarmer } from './testing/farmers'
import { startPeer } from './testing/httpPeer'
import { memoryKeyValueStore } from './testing/memoryKeyValueStore'

const user = contexts.system
const leftOut: Error[] = []
const PHOTOS = 24
const missing = new Set<string>()
let hasLine = true
let hasSession = true
/** Whose answers break off the next time. */
const breaking = new Set<string>()
const late = new Map<string, Promise<void>>()
const asked: string[] = []

/**
 * The last segment of the path is base64url over JSON, and the id of the file is read from it.
 */
const idOf = (path: string) => JSON.parse(Buffer.from(path.split('/').at(-1) ?? '', 'base64url').toString()).id

async function init() {
  const { baseUrl } = await startPeer(async ({ path }) => {
    if (path.startsWith('/contents')) return { text: 'pixels' }
    const id = idOf(path)
    asked.push(id)
    await late.get(id)
    // Deleting gives true only for an id that was in the set, so each entry spoils one answer and
    // the next request for that photo gets through.
    if (!hasLine || breaking.delete(id)) return { isCut: true }
    if (!hasSession) return { status: 401 }
    if (missing.has(id)) return { status: 404 }
    // The address has long run out when it arrives, so a photo that is counted again later has to
    // come from the handset.
    return { json: { url: `${baseUrl}/contents/${id}`, expiresAfter: '2000-01-01T00:00:00.000Z' } }
  })
  TaproSdk.init({
    baseUrl,
    version: '1',
    sqlDriver: createSqliteDriver({ directory: makeDirectory() }),
    keyValueStore: memoryKeyValueStore(),
    onTokenRenewed() {},
    onSessionClosed() {},
    onBlockedWrite() {},
    onFileLeftOut: error => leftOut.push(error),
  })
}

test('before its start there is nothing to do, and nothing to reach', async () => {
  expect(TaproSdk.isInitialized).toBe(false)
  expect(await TaproSdk.fetchFilesForOffline()._unwrapOrThrow()).toBe(0)
  expect((await TaproSdk.reset()).isOk()).toBe(true)
  expect(() => TaproSdk.client).toThrow('TaproClient is not initialized')
  expect(() => TaproSdk.setEventContext(user)).toThrow('TaproClient is not initialized')

  await init()
  await expect(init).rejects.toThrow('TaproClient is already initialized')
})

test('a trip can start without a photo that is gone, and without those that break off', async () => {
  TaproSdk.setEventContext(user)
  TaproSdk.setCurrentFacility(testFacility.exportData())
  await registerFarmer()
  const photos: File[] = []
  for (let i = 0; i < PHOTOS; i++) photos.push(await photographFarmer(TaproSdk.client.fileManager))
  for (const photo of photos) await photo.markUploaded()._unwrapOrThrow()
  const [gone, here] = photos as [File, File]
  missing.add(gone.id)

  hasLine = false
  expect(await TaproSdk.fetchFilesForOffline()._unwrapOrThrow()).toBe(0)
  // Six fetchers share the queue, and the first to see three broken answers in a row empties it.
  // At most 6 × 3 = 18 of the 24 photos are tried.
  expect(asked.length, 'without a line nobody waits for all of them').toBeLessThan(PHOTOS)
  hasLine = true
  hasSession = false
  asked.length = 0
  expect(await TaproSdk.fetchFilesForOffline()._unwrapOrThrow()).toBe(0)
  // A single 401 empties the queue, so no more than the first six photos are tried.
  expect(asked.length, 'nor after the end of the session').toBeLessThan(PHOTOS)
  hasSession = true
  // The line was gone for a moment, under all that were on their way.
  for (const { id } of photos.slice(1, 7)) breaking.add(id)
  // Six photos break off once and one is gone for good: 24 - 7 = 17. The next call gets those six
  // as well, which leaves 23 and a single report, the 404.
  expect(await TaproSdk.fetchFilesForOffline()._unwrapOrThrow()).toBe(PHOTOS - 7)
  leftOut.length = 0
  expect(await TaproSdk.fetchFilesForOffline()._unwrapOrThrow()).toBe(PHOTOS - 1)
  expect(leftOut).toMatchObject([{ response: { status: 404 } }])
  const cached = await TaproSdk.client.fileManager.getRemoteFile(here, { isOnline: false })._unwrapOrThrow()
  expect(cached.getFileUrl()).toBe(`data:image/png;base64,${btoa('pixels')}`)
})

test('a trip starts without a photo that is late, and the next one fetches no more than that', async () => {
  // The photo that was gone is the only one not yet on the handset, so it alone should be asked
  // for.
  const [gone = ''] = missing
  missing.clear()
  asked.length = 0
  let answer = () => {}
  late.set(gone, new Promise(resolve => (answer = resolve)))
  // Only setTimeout is faked: the limit of 30 seconds can be passed by hand, while the peer still
  // answers over the real network.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const fetching = TaproSdk.fetchFilesForOffline()
  await vi.waitFor(() => expect(asked).toEqual([gone]))
  await vi.advanceTimersByTimeAsync(30_000)
  expect(await fetching._unwrapOrThrow()).toBe(PHOTOS - 1)
  vi.useRealTimers()

  answer()
  expect(await TaproSdk.fetchFilesForOffline()._unwrapOrThrow()).toBe(PHOTOS)
  // Compared as sets, because the late photo may be asked for in both calls.
  expect(new Set(asked)).toEqual(new Set([gone]))
})

test('erasing takes what is one person’s, also what is not written yet, and leaves the rest', async () => {
  const other = contextOf('system')
  const { client, storage } = TaproSdk
  const count = () => client.em.count('Farmer', {})._unwrapOrThrow()
  const users = { [other.userId]: { photoUrl: '' } }
  await storage.facilityData.storeFacilityUsers(testFacility.id, users, 1)._unwrapOrThrow()
  TaproSdk.setEventContext(other)
  await registerFarmer()

  TaproSdk.setEventContext(user)
  // The 24 farmers with a photo and the one registered without; the farmer of the other user isn't
  // counted.
  expect(await count()).toBe(PHOTOS + 1)
  const [farmer] = await client.em.findMany('Farmer', { $limit: 1 })._unwrapOrThrow()
  // This event is still pending when the user is erased. The reset below flushes, so the count of
  // 0 after it also shows that the event was dropped and not written back.
  await farmer?.recordThat('FarmerPhotoUpdated', {})._unwrapOrThrow()
  await TaproSdk.eraseUserData(user.userId)._unwrapOrThrow()
  expect((await TaproSdk.reset()).isOk()).toBe(true)
  // The reset took the facility out of the context, so user and facility have to be set again
  // before anything can be read.
  expect((await client.getFacilityUsers())._unsafeUnwrapErr().message).toBe('Incomplete context: facilityId is missing')

  TaproSdk.setEventContext(user)
  TaproSdk.setCurrentFacility(testFacility.exportData())
  expect(await count()).toBe(0)
  TaproSdk.setEventContext(other)
  expect(await count()).toBe(1)
  // Facility users belong to no single person, so the entry stored at the start outlives the
  // erasing.
  expect(await client.getFacilityUser(other.userId)._unwrapOrThrow()).toEqual({ photoUrl: '' })
  expect((await client.getFacilityUser(user.userId))._unsafeUnwrapErr().message).toBe(`User not found: ${user.userId}`)
})
