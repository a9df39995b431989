/*
 * Runs the real client against a real server in one long story, where each step builds on the
 * state the last one left. The handset works locally, then synchronises, while server.control
 * causes the mishaps in between. It covers a lost answer, expired tokens, a conflict with another
 * user and a photo that goes up and comes back.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { createSqliteDriver } from '@/client/sqlite/sqliteDriver.node'
import { makeDirectory } from '@/client/testing/directories'
import { type Handset, startHandset } from '@/client/testing/startHandset'
import { type Barrel, type Farmer, type File, FileId } from '@/domain'
import { type RunningServer, startServer } from '.'
import { clientOf } from './testing/Client'

let server: RunningServer
let handset: Handset

beforeAll(async () => {
  // Port 0 lets the system choose a free port, so the address can only be read once the server
  // runs.
  server = await startServer({ port: 0 })._unwrapOrThrow()
  const { session } = await clientOf(server, 'agent')
  const driver = createSqliteDriver({ directory: makeDirectory() })
  handset = startHandset({ ...session, driver, baseUrl: server.address })
})
afterAll(() => server.stop())

test("the application's own client gets through lost answers, old tokens and what others change", async () => {
  const { client } = handset
  const { em } = client
  // A function and not a stored list, because barrels leave the result once they are picked up.
  const findBarrels = () => em.findMany<Barrel>('Barrel', { locationStatus: 'available', contentsStatus: 'empty' })
  expect((await client.sync()._unwrapOrThrow()).stats).toMatchObject({ Farmer: 40, Tumbler: 9 })

  const [barrel] = (await findBarrels()._unwrapOrThrow()) as [Barrel]
  await em.do(() => barrel.pickUpFromPickupZone())._unwrapOrThrow()
  // With "after" the server does the work and only the answer is lost, so the handset cannot know
  // that its change arrived.
  server.control.troubles.add({ path: '/sync', drop: 'after' })
  expect((await client.sync()).isErr()).toBe(true)
  server.control.expireTokens()
  // The handset repeats what the server already has, now with an expired token, and neither may
  // show up as a conflict.
  expect((await client.sync()._unwrapOrThrow()).conflicts).toEqual([])

  const [contested] = (await findBarrels()._unwrapOrThrow()) as [Barrel]
  await em.do(() => contested.pickUpFromPickupZone())._unwrapOrThrow()
  // The driver picks up the same barrel on the server while the handset's own pickup is still
  // unsent, so the next sync has to report it.
  const change = { email: 'driver@tapro.example', entityId: contested.id, which: 'BarrelPickedUpFromPickupZone' }
  await server.control.change(change)._unwrapOrThrow()
  expect((await client.sync()._unwrapOrThrow()).conflicts).toMatchObject([{ entityId: contested.id }])

  const farmers = await em.findMany<Farmer>('Farmer', { photoId: undefined })._unwrapOrThrow()
  const fileId = FileId.generate()
  // Three bytes are no real PNG, but the test only compares what went up with what comes down.
  const picture = { data: new Uint8Array([1, 2, 3]), mimeType: 'image/png' }
  const photo = { fileId, refEntity: farmers[0] as Farmer, refEntityFileType: 'FarmerPhoto' }
  await em.do(() => client.fileManager.createLocalFile(picture, photo))._unwrapOrThrow()
  const { conflicts, fileUploads } = await client.sync()._unwrapOrThrow()
  expect([conflicts, fileUploads.errors]).toEqual([[], []])
  const file = await em.findOne<File>('File', fileId)._unwrapOrThrow()
  expect(file.isUploaded()).toBe(true)
  const remote = await client.fileManager.getAndCacheRemoteFile(file)._unwrapOrThrow()
  expect(remote.data).toEqual(picture.data)
})
