/*
 * Tests the routes of a facility with two handsets, driver and operator, that work at the same
 * one. What a handset records reaches the server only through sync, so several tests first show
 * the refusal before it and then the success after it. Server, handsets and clock are shared by
 * all tests, which therefore depend on their order.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { Batch, CDateTime, EntityId, File } from '@/domain'
import { type RunningServer, startServer } from '..'
import { clientOf } from '../testing/Client'

let server: RunningServer
let driver: Awaited<ReturnType<typeof clientOf>>
let operator: typeof driver
let time = CDateTime.now()

beforeAll(async () => {
  server = await startServer({ port: 0, seed: 'staff', now: () => time })._unwrapOrThrow()
  driver = await clientOf(server, 'driver')
  operator = await clientOf(server, 'both')
})
afterAll(() => server.stop())

/**
 * Sends what the handset has recorded and empties its list, or the next call would send the same
 * events again. With seq 0 it asks from the beginning each time, whatever it has received before.
 */
async function sync({ client, handset, facilityPath }: typeof driver) {
  const { body } = await client.post(`${facilityPath}/sync`, { seq: 0, events: handset.events })
  handset.events = []
  return body
}

test('an exchange also tells of the facility, its people and the regions', async () => {
  const { facility, facilityUsers, regions } = await sync(driver)
  expect(facility).toMatchObject({ codename: 'MBL', currency: 'XAF', region: { name: 'Centre' } })
  expect(regions[facility.region.id]).toBe('Centre')
  // The pattern also rules out the empty text that addressOf gives for a user without a photo.
  expect(facilityUsers[operator.handset.user.userId]).toEqual({
    name: { first: 'Didier', last: 'Fouda', full: 'Didier Fouda' },
    photoUrl: expect.stringMatching(/^http/),
  })
})

test('a lock keeps others away until it runs out or is given back', async () => {
  const ids = [await operator.handset.registerBarrel('000001'), await operator.handset.registerBarrel('000002')].map(
    ({ id }) => id,
  )
  const [first, second] = ids
  // An id that the server has never received. It comes back under errors, neither locked nor busy.
  const unknown = EntityId().generate()
  await sync(operator)
  const lock = async ({ client, facilityPath }: typeof driver, ...wanted: unknown[]) =>
    (await client.post(`${facilityPath}/locks/acquire`, { type: 'barrel', ids: wanted, durationSeconds: 30 })).body
  const release = async ({ client, facilityPath }: typeof driver, ...held: unknown[]) =>
    (await client.post(`${facilityPath}/locks/release`, { type: 'barrel', ids: held })).status

  expect(await lock(driver, first, unknown)).toEqual({ success: [first], busy: [], errors: [unknown] })
  expect(await lock(operator, first, second)).toEqual({ success: [second], busy: [first], errors: [] })
  // Releasing what somebody else holds succeeds but changes nothing, as the next line shows.
  expect(await release(operator, first)).toBe(200)
  expect((await lock(operator, first)).busy).toEqual([first])

  time = time.plus({ seconds: 20 })
  // The holder renews after 20 seconds, so the lock now ends at 50 instead of 30.
  expect((await lock(driver, first)).success).toEqual([first])
  time = time.plus({ seconds: 20 })
  // At 40 seconds the first lock would have run out, but the renewed one has not.
  expect((await lock(operator, first)).busy).toEqual([first])
  await release(driver, first)
  expect((await lock(operator, first)).success).toEqual([first])
  // The operator took the first barrel at 40 seconds, until 70, and the second at 0, until 30. At
  // 71 both are free, though neither was given back.
  time = time.plus({ seconds: 31 })
  expect((await lock(driver, first, second)).success).toEqual(ids)
})

test('a photo is uploaded once, however often it is sent, and then found by an address that needs no token', async () => {
  const { client, handset, facilityPath } = driver
  const photo = await handset.create(File, 'FileAttached', {
    refEntityType: 'Farmer',
    refEntityId: EntityId().generate(),
    refEntityFileType: 'FarmerPhoto',
    mimeType: 'image/jpeg',
    size: 9,
  })
  const name = Buffer.from(JSON.stringify({ id: photo.id, refEntityType: 'Farmer' })).toString('base64')
  // Base64 may contain signs that mean something else in an address: plus and slash get their
  // URL-safe substitutes, and the padding is percent-encoded.
  const path = `${facilityPath}/files/${name.replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '%3D')}`
  const picture = new Uint8Array([1, 2, 3])
  // Refused, since the server has not yet received the event that announces the file.
  expect((await client.upload(path, picture, 'image/jpeg')).status).toBe(404)

  await sync(driver)
  // The file is known now, but its content is still missing.
  expect((await client.get(path)).status).toBe(404)
  // The type has to be the one that was announced, image/jpeg.
  expect((await client.upload(path, picture, 'application/pdf')).status).toBe(409)
  expect((await client.upload(path, picture, 'image/jpeg')).status).toBe(200)
  expect((await client.upload(path, picture, 'image/jpeg')).status).toBe(200)

  const { data } = await sync(driver)
  const text = data.find((sent: string) => sent.includes(photo.id))
  // The size is now that of the three bytes received, not the 9 that were announced. The version
  // is 1 even after two successful uploads.
  expect(handset.open<File>(text)).toMatchObject({ storageType: 'remote', size: 3, entityVersion: 1 })

  const { url, expiresAfter } = (await client.get(path)).body
  expect(CDateTime.fromISO(expiresAfter).diff(time).as('minutes')).toBe(60)
  expect(new Uint8Array(await (await fetch(url)).arrayBuffer())).toEqual(picture)
  // The address was good for 60 minutes, so two hours later it is refused.
  time = time.plus({ hours: 2 })
  expect((await fetch(url)).status).toBe(403)
  // The access tokens may not outlast that leap, and the tests below use both clients again.
  await client.renew()
  await operator.client.renew()
})

test('bags of domestic cocoa are numbered within their batch', async () => {
  const { client, handset, facilityPath } = operator
  const batch = await handset.create(Batch, 'BatchCreated', {
    tumblerId: EntityId().generate(),
    labelNumber: '01-20250314',
    grade: 'domestic',
    volumeInLiters: 100,
  })
  const path = (id: string) => `${facilityPath}/batch-sequences/${id}/domestic-jute-bag-label-number/next`
  // The server can't number bags for a batch that it has not received.
  expect((await client.post(path(batch.id))).status).toBe(404)
  await sync(operator)
  expect((await client.post(path(batch.id))).body.value).toBe(1)
  // Each request uses up a number, so asking twice never gives the same one.
  expect((await client.post(path(batch.id))).body.value).toBe(2)
})

test('a facility is open to those who work there', async () => {
  const { client } = driver
  const request = { seq: 0, events: [] }
  // The id is new, so the search for the facility already fails, before anyone asks whether the
  // driver works there.
  expect((await client.post(`/facilities/${EntityId().generate()}/sync`, request)).status).toBe(404)
  // The shared driver has no usable token from here on, so a test that needs one must come before
  // this.
  client.accessToken = ''
  expect((await client.post(`${driver.facilityPath}/sync`, request)).status).toBe(401)
})
