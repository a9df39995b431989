/*
 * Starts whole servers and talks to them over HTTP, as handsets and a test's control calls do. A
 * handset records events by itself, and nothing reaches the server until a sync sends them, so the
 * tests can compare what both sides know. Restarts share a data folder to show what is kept; the
 * other tests run without one.
 */
import { mkdirSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { get } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { type Barrel, CDateTime } from '@/domain'
import { startServer } from '.'
import { Client, clientOf } from './testing/Client'

/**
 * With `seq` 0 the handset counts as knowing nothing, so the answer doesn't depend on earlier
 * syncs. The events stay in the handset and are sent again by the next call.
 */
const syncWith = async ({ client, handset, facilityPath }: Awaited<ReturnType<typeof clientOf>>) =>
  client.post(`${facilityPath}/sync`, { seq: 0, events: handset.events })

test('data and sessions outlive the server, even one that was killed', async () => {
  const dataFolder = mkdtempSync(join(tmpdir(), 'tapro-'))
  onTestFinished(() => rmSync(dataFolder, { recursive: true }))
  // Port 0 lets the system choose a free one, so servers can run side by side.
  const server = await startServer({ port: 0, seed: 'staff', dataFolder })._unwrapOrThrow()
  const operator = await clientOf(server, 'both')
  const barrel = await operator.handset.registerBarrel('000001')
  await syncWith(operator)
  // A second server on a folder in use must fail to start, and name the one that runs.
  expect((await startServer({ port: 0, dataFolder }))._unsafeUnwrapErr().message).toContain(
    `running already at ${server.address}`,
  )
  await server.stop()
  // What the engine leaves behind when its process has no time to tidy up.
  mkdirSync(join(dataFolder, 'tapro.sqlite.lock'))
  writeFileSync(join(dataFolder, 'tapro.sqlite.owner'), '999999999')

  const successor = await startServer({ port: 0, dataFolder })._unwrapOrThrow()
  onTestFinished(successor.stop)
  const client = new Client(successor)
  // This token was signed by the first server; it stays good only if the successor signs with the
  // same key.
  client.accessToken = operator.client.accessToken
  const { body } = await syncWith({ ...operator, client })
  expect(operator.handset.open<Barrel>(body.data[0]).id).toBe(barrel.id)
  // The mask drops the bits for the file's type; what remains lets the owner alone read and write.
  expect(statSync(join(dataFolder, 'signing.key')).mode & 0o777).toBe(0o600)
})

test('a season that nobody sent work to is played again at the next start, with the same things in it', async () => {
  const dataFolder = mkdtempSync(join(tmpdir(), 'tapro-'))
  onTestFinished(() => rmSync(dataFolder, { recursive: true }))
  const startOn = async (now: CDateTime) => {
    const server = await startServer({ port: 0, dataFolder, now: () => now })._unwrapOrThrow()
    onTestFinished(server.stop)
    return { server, ...(await clientOf(server, 'driver')) }
  }
  const today = CDateTime.now()

  const { server, client, handset, facilityPath } = await startOn(today.minus({ days: 7 }))
  // Sending no events keeps this a season without anybody's work. The pick-up below stays on the
  // handset until the next start.
  const { seq, data } = (await client.post(`${facilityPath}/sync`, { seq: 0, events: [] })).body
  const barrel = handset.open<Barrel>(data.find((text: string) => text.includes('"locationStatus":"available"')))
  await barrel.pickUpFromPickupZone(handset.user)._unwrapOrThrow()
  await client.post('/auth/change-password', { currentPassword: 'cocoa-demo', newPassword: 'chocolate' })
  await server.stop()

  const next = await startOn(today)
  // Number and event both stem from the earlier season. No conflict means that the replayed barrel
  // still fits the event, and the length shows that everything is sent again.
  const { body } = await next.client.post(`${facilityPath}/sync`, { seq, events: handset.events })
  expect(body.conflicts).toEqual([])
  expect(body.data).toHaveLength(data.length)
  const times: string[] = body.data.join().match(/\d{4}-\d\d-\d\dT[\d:.]+Z/g)
  // ISO times in UTC sort as texts in the order of time, so the last is the latest.
  expect(today.diff(CDateTime.fromISO(times.sort().at(-1) ?? '')).as('days')).toBeLessThan(1)
})

test('/control makes happen what it is asked for', async () => {
  const server = await startServer({ port: 0, seed: 'staff' })._unwrapOrThrow()
  onTestFinished(server.stop)
  const operator = await clientOf(server, 'both')
  const { client, handset, facilityPath } = operator
  const barrel = await handset.registerBarrel('000001')
  const ask = async (path: string, request: unknown, headers = {}) =>
    (await fetch(`${server.address}/control/${path}`, { method: 'POST', body: JSON.stringify(request), headers }))
      .status
  // Asking is itself a sync, so events left in the handset would be recorded by the question. The
  // steps below empty them first; then a barrel that the server lacks is missing from the answer
  // and gives undefined.
  const versionAtServer = async () => {
    const text = (await syncWith(operator)).body.data.find((sent: string) => sent.includes(barrel.id))
    return text && handset.open<Barrel>(text).entityVersion
  }

  const { events } = handset
  // The connection breaks before the work is done, so the server must know nothing of the barrel.
  await ask('troubles', { path: '/sync', drop: 'before' })
  await expect(syncWith(operator)).rejects.toThrow()
  handset.events = []
  expect(await versionAtServer()).toBeUndefined()

  handset.events = events
  // Here only the answer is lost: the work is done, and the barrel is there at version 0.
  await ask('troubles', { path: '/sync', drop: 'after' })
  await expect(syncWith(operator)).rejects.toThrow()
  handset.events = []
  expect(await versionAtServer()).toBe(0)

  await ask('troubles', { status: 503, times: 2 })
  const statuses = [await client.get('/status'), await client.get('/status'), await client.get('/status')]
  expect(statuses.map(({ status }) => status)).toEqual([503, 503, 200])

  const change = { email: 'driver@tapro.example', entityId: barrel.id, which: 'BarrelPickedUpFromPickupZone' }
  expect(await ask('changes', change)).toBe(200)
  // The same change doesn't fit a barrel already picked up, so the version rises once, from 0 to
  // 1.
  expect(await ask('changes', change)).toBe(409)
  expect(await versionAtServer()).toBe(1)

  // These locks belong to somebody else than the operator, whose own request must then find the
  // barrel busy.
  await ask('locks', { ids: [barrel.id] })
  const lock = { type: 'barrel', ids: [barrel.id], durationSeconds: 30 }
  expect((await client.post(`${facilityPath}/locks/acquire`, lock)).body.busy).toEqual([barrel.id])

  await ask('expire-tokens', {})
  expect((await client.get('/users/me')).status).toBe(401)
  // Only the access token has expired; the session behind it can still be renewed.
  expect((await client.renew()).status).toBe(200)

  // A refused reset must leave the data alone, hence the version of 1 after it.
  expect(await ask('reset', {}, { Origin: 'https://elsewhere.example' })).toBe(403)
  expect(await versionAtServer()).toBe(1)
  expect(await ask('reset', {})).toBe(200)
  expect(await versionAtServer()).toBeUndefined()
  // The handset's list was emptied above, so this pick-up is the only event sent. The reset server
  // has no such barrel, which makes exactly one conflict.
  await barrel.pickUpFromPickupZone(handset.user)._unwrapOrThrow()
  expect((await syncWith(operator)).body.conflicts).toHaveLength(1)
})

test('a page from elsewhere that got hold of the address is refused, an emulated handset is not', async () => {
  const server = await startServer({ port: 0, seed: 'staff' })._unwrapOrThrow()
  onTestFinished(server.stop)
  const { port } = new URL(server.address)
  // The connection goes to this computer in each case; only the Host header differs. `resume` lets
  // the unread body flow off.
  const ask = (path: string, host: string) =>
    new Promise(resolve => get({ port, path, headers: { host } }, answer => resolve(answer.resume().statusCode)))
  const hosts = [`127.0.0.1:${port}`, `10.0.2.2:${port}`, 'elsewhere.example']
  expect(await Promise.all(hosts.map(host => ask('/api/v1/status', host)))).toEqual([200, 200, 403])
  // 404 means that the host was admitted and only the path is unknown. The emulator's host, good
  // for the interface above, is refused here.
  expect(await Promise.all(hosts.map(host => ask('/control/nothing', host)))).toEqual([404, 403, 403])
})
