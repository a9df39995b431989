import { beforeEach, expect, test, vi } from 'vitest'
import { Barrel, BarrelId } from '@/domain/collection/barrel'
import { type EntityId, type StaticEventContext, sleepResult } from '@/domain/kernel'
import { contextOf, contexts } from '@/domain/kernel/testing'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { photographFarmer } from '../testing/farmers'
import { type Handset, startHandset } from '../testing/startHandset'
import { type Mishap, SyncPeer } from '../testing/syncPeer'
import { countStored } from './SyncProgress'

let server: SyncPeer
let directory: string
let handset: Handset

/** Ends the handset before it, and goes on with the databases that one left. */
function start(context: StaticEventContext = contexts.system, from?: string) {
  directory = makeDirectory()
  if (from) copyDatabases(from, directory)
  handset = startHandset({ driver: createSqliteDriver({ directory }), baseUrl: server.baseUrl, user: context })
  return directory
}

beforeEach(async () => {
  server = await SyncPeer.start()
  start()
})

const em = () => handset.client.em
const sync = () => handset.client.sync()._unwrapOrThrow()

let labels = 0
async function registerBarrel(): Promise<Barrel> {
  const payload = { barrelType: 'standard', labelNumber: String(++labels).padStart(6, '0') } as const
  const [barrel] = await em()
    .do(() => Barrel.register(BarrelId.generate(), payload))
    ._unwrapOrThrow()
  return barrel
}

const markTagged = (id: EntityId) => em().do(() => Barrel.loadById(id).andThen(barrel => barrel.markRfidTagWritten()))

async function findVersions() {
  const barrels = await em().findMany(Barrel, {})._unwrapOrThrow()
  return Object.fromEntries(barrels.map(({ id, entityVersion }) => [id, entityVersion]))
}

test.each<[string, Mishap]>([
  ['before the server commits', async () => ({ isCut: true })],
  ['after the server committed', async (_, commit) => ({ ...(await commit()), isCut: true })],
])('a line that is cut %s leaves everything for the next time', async (_, mishap) => {
  const { id } = await registerBarrel()
  server.mishap = mishap
  expect((await handset.client.sync())._unsafeUnwrapErr().message).toBe('Network Error')
  expect(await findVersions()).toEqual({ [id]: 0 })
  await markTagged(id)._unwrapOrThrow()

  server.mishap = undefined
  expect(await sync()).toMatchObject({ seq: 2, conflicts: [], stats: { Barrel: 1 } })
  expect(server.events.size).toBe(2)
  expect(await findVersions()).toEqual({ [id]: 1 })
  expect(await sync()).toMatchObject({ seq: 2, stats: {} })
  expect(server.requests.at(-1)?.json).toEqual({ seq: 2, events: [] })
})

test('of two handsets that change one barrel, the slower one is told and goes on from the state of the other', async () => {
  const { id } = await registerBarrel()
  await sync()
  await markTagged(id)._unwrapOrThrow()
  const slower = directory

  start(contextOf('system'))
  await sync()
  await em()
    .do(() => Barrel.loadById(id).andThen(barrel => barrel.markBarrelDamaged()))
    ._unwrapOrThrow()
  expect((await sync()).conflicts).toEqual([])

  start(contexts.system, slower)
  expect((await sync()).conflicts).toMatchObject([{ entityType: 'Barrel', entityId: id }])
  const barrel = await Barrel.loadById(id)._unwrapOrThrow()
  expect(barrel).toMatchObject({ damageStatus: expect.anything(), rfidTagStatus: 'Pending' })
  await markTagged(id)._unwrapOrThrow()
  expect((await sync()).conflicts).toEqual([])
})

test('a change that was refused is told of after all when the rest of the synchronisation fails', async () => {
  const { id } = await registerBarrel()
  await sync()
  const barrel = await Barrel.loadById(id)._unwrapOrThrow()
  const [event] = [await barrel.markRfidTagWritten()._unwrapOrThrow()]
  await server.record({ ...event, id: 'of somebody else' }, 1)
  await photographFarmer(handset.client.fileManager)

  // The request that follows an upload.
  server.mishap = async ({ json }, commit) => (json?.events.length === 0 ? { status: 500 } : commit())
  expect((await handset.client.sync()).isErr()).toBe(true)
  server.mishap = undefined
  expect((await sync()).conflicts).toMatchObject([{ entityId: id }])
  expect((await sync()).conflicts).toEqual([])
})

test('a synchronisation takes in the command that runs, and refuses those that come later', async () => {
  const barrel = await registerBarrel()
  let goOn = () => {}
  const pause = new Promise<void>(resolve => {
    goOn = resolve
  })
  const command = em().do(() =>
    barrel
      .markRfidTagWritten()
      .map(() => pause)
      .andThen(() => barrel.markBarrelDamaged()),
  )
  const refused: unknown[] = []
  server.mishap = async (_, commit) => {
    refused.push((await markTagged(barrel.id))._unsafeUnwrapErr())
    return commit()
  }
  const [first, joined] = [handset.client.sync(), handset.client.sync()]
  const seen = handset.client.waitForSync().map(findVersions)
  goOn()
  expect((await command).isOk()).toBe(true)

  expect(await joined._unwrapOrThrow()).toBe(await first._unwrapOrThrow())
  expect(server.requests).toHaveLength(1)
  expect(server.events.size).toBe(3)
  expect(await seen._unwrapOrThrow()).toEqual({ [barrel.id]: 2 })
  expect(refused).toMatchObject([{ message: expect.stringMatching(/^A sync is running/) }])
  expect(handset.refusedWrites).toEqual(refused)
})

test('an event that was on its way when the synchronisation began goes with it', async () => {
  const barrel = await registerBarrel()
  const { events } = handset.storage
  const append = events.append.bind(events)
  vi.spyOn(events, 'append').mockImplementation((...event) => sleepResult(50).andThen(() => append(...event)))
  const [late] = await Promise.all([barrel.markRfidTagWritten(), sync()])
  expect(late.isOk()).toBe(true)
  expect(server.events.size).toBe(2)
  expect(await findVersions()).toEqual({ [barrel.id]: 1 })
})

test.each<[string, () => unknown]>([
  ['whose data are erased', () => handset.client.eraseUserData(contexts.system.userId)],
  ['who is followed by somebody else', () => handset.signIn(contextOf('system'))],
])('a synchronisation of a user %s leaves nothing behind', async (_, interrupt) => {
  await registerBarrel()
  server.mishap = async (_, commit) => {
    await interrupt()
    return commit()
  }
  const failure = (await handset.client.sync())._unsafeUnwrapErr()
  expect(failure.message).toBe('The session ended during its synchronisation')
  expect(await handset.client.getLastSync()._unwrapOrThrow()).toBeUndefined()
  expect(await findVersions()).toEqual({})
})

test('a page learns of progress no oftener than it can show', () => {
  const reports: number[] = []
  let now = 0
  const count = countStored(
    250,
    ({ done }) => reports.push(done),
    () => now,
  )
  for (let i = 0; i < 250; i++) {
    if (i === 99) now = 100
    count()
  }
  expect(reports).toEqual([1, 100, 250])
})
