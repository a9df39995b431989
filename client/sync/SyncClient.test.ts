/*
 * Runs whole synchronisations of handsets against a started server and checks what arrives there,
 * what is told as a conflict, and what survives when a line, a disk or a session fails midway.
 * Before each test a supervisor's handset starts in a directory of its own. start replaces the
 * shared handset and directory, so helpers such as sync and damage act on whichever handset was
 * started last. The server is shared by the tests and is not reset between them. Troubles and
 * colleagues' changes go through server.control, and have to be set up before the request that is
 * to meet them.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import {
  Barrel,
  BarrelId,
  type EntityId,
  errAsync,
  File,
  type ResultAsync,
  recordTogether,
  sleepResult,
} from '@/domain'
import { contextOf, testFacility } from '@/domain/kernel/testing'
import { type RunningServer, startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { forgetIds } from '@/server/testing/forgetIds'
import { sdkHttpClient } from '../http'
import { SqliteError } from '../sqlite/SqliteError'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { photographFarmer } from '../testing/farmers'
import { startPeer } from '../testing/httpPeer'
import { type Handset, startHandset } from '../testing/startHandset'
import { tellOncePerEntity } from '../testing/tellOncePerEntity'
import { countStored } from './progressEvents'

let server: RunningServer
const people: Record<string, Pick<Parameters<typeof startHandset>[0], 'user' | 'remembered'>> = {}
let directory: string
let handset: Handset

beforeAll(async () => {
  // Port 0 lets the system choose a free port, which is why start reads the address from the
  // server when it is called.
  server = await startServer({ port: 0, seed: 'staff' })._unwrapOrThrow()
  for (const name of ['supervisor', 'operator', 'agent']) {
    people[name] = (await clientOf(server, name)).session
  }
})
afterAll(() => server.stop())
beforeEach(() => start('supervisor'))

/** Ends the handset before it; a second start of the same one goes on with its databases. */
function start(name: string, from?: string, baseUrl = server.address) {
  directory = makeDirectory()
  // The databases must be in place before the driver opens them. A caller may pass the current
  // directory as the source: the argument was evaluated before the assignment above.
  if (from) copyDatabases(from, directory)
  const driver = createSqliteDriver({ directory })
  handset = startHandset({ ...(people[name] as (typeof people)[string]), driver, baseUrl })
}

const em = () => handset.client.em
/**
 * Throws when the synchronisation fails; tests that expect a failure call handset.client.sync()
 * themselves and look at the result.
 */
const sync = () => handset.client.sync()._unwrapOrThrow()

let labels = 0
async function registerBarrel(tag = {}): Promise<Barrel> {
  // The counter runs on across the tests because the server does too: the first barrel gets
  // 000001, the next 000002.
  const payload = { barrelType: 'standard', labelNumber: String(++labels).padStart(6, '0'), ...tag } as const
  const registered = em().do(() => Barrel.register(BarrelId.generate(), payload))
  const [barrel] = await registered._unwrapOrThrow()
  return barrel
}

const damage = (id: EntityId) => em().do(() => Barrel.loadById(id).andThen(barrel => barrel.markBarrelDamaged()))
const markTagWritten = (id: EntityId) =>
  em().do(() => Barrel.loadById(id).andThen(barrel => barrel.markRfidTagWritten()))
/** In one step. */
const changeBoth = ([one, other]: readonly [Barrel, Barrel], change: (barrel: Barrel) => ResultAsync<unknown>) =>
  em()
    .do(() => recordTogether(on => change(on(one)).andThen(() => change(on(other)))))
    ._unwrapOrThrow()
const versionOf = async (id: EntityId) => (await Barrel.loadById(id)._unwrapOrThrow()).entityVersion
/** The version that somebody else gets. */
async function versionElsewhere(id: EntityId) {
  // Leaves the operator's handset as the current one. It begins without copied databases, so what
  // it knows of the barrel came from the server.
  start('operator')
  await sync()
  return versionOf(id)
}

test.each([
  ['before', 'every event'],
  ['after', 'every event'],
  ['after', 'nothing but versions'],
] as const)(
  'a line that breaks %s the server is done loses and doubles nothing, if the server remembers %s',
  async (drop, remembered) => {
    if (remembered !== 'every event') forgetIds()
    const { id } = await registerBarrel()
    server.control.troubles.add({ path: '/sync', drop })
    expect((await handset.client.sync())._unsafeUnwrapErr().message).toBe('Network Error')
    // The failed exchange deleted no events, so the second request carries the registration again
    // together with this damage, and the third carries all three events.
    await damage(id)._unwrapOrThrow()
    server.control.troubles.add({ path: '/sync', drop })
    expect((await handset.client.sync()).isErr()).toBe(true)
    await markTagWritten(id)._unwrapOrThrow()
    expect((await sync()).conflicts).toEqual([])
    // The registration is version 0, the damage 1 and the written tag 2. A higher number would
    // mean that an event counted twice, a lower one that an event was lost.
    expect(await versionOf(id)).toBe(2)
    expect((await sync()).stats).toEqual({})
    expect(await versionElsewhere(id)).toBe(2)
  },
)

test('only the first synchronisation waits for a silent server as long as it takes', async () => {
  const syncFn = vi.spyOn(sdkHttpClient, 'syncFn')
  await sync()
  await sync()
  // With no number stored yet, seq is 0 and the request gets no limits at all. The second begins
  // above 0 and gets the shortest limit of Patience.
  expect(syncFn.mock.calls.map(([, limits]) => limits?.silenceMs)).toEqual([undefined, 60_000])
  syncFn.mockRestore()
})

test('what was recorded while the disk had no room for the entities reaches the server all the same', async () => {
  const { id } = await registerBarrel()
  await sync()
  const reason = { database: 'entities.sqlite', reason: 'storage full', message: '' } as const
  const full = errAsync(new SqliteError(reason))
  const upsert = vi.spyOn(handset.storage.entities, 'upsert').mockReturnValue(full)
  // Recording succeeds although the entity can't be written: the event has its own store, and the
  // failure shows only when something needs the entities written, as the count below does.
  await damage(id)._unwrapOrThrow()
  expect((await em().count(Barrel, {}))._unsafeUnwrapErr().message).toContain('full')
  // The request still goes out with the event. Exchange.run then returns the storage error before
  // it stores the answer or deletes events, so the next synchronisation sends the event again.
  expect((await handset.client.sync()).isErr()).toBe(true)
  upsert.mockRestore()
  // Also for those who go on before the next synchronisation.
  expect(await versionOf(id)).toBe(1)
  await sync()
  // Still 1 and not 2, though the same event was sent twice.
  expect(await versionOf(id)).toBe(1)
  expect(await versionElsewhere(id)).toBe(1)
})

test('of two handsets that change one barrel, the slower one follows, and nothing is lost of what both did alike', async () => {
  const { id } = await registerBarrel()
  await sync()
  await markTagWritten(id)._unwrapOrThrow()
  // These databases hold the written tag as version 1, not yet sent. The operator's damage below
  // reaches the server first and takes that number.
  const slower = directory

  start('operator')
  await sync()
  await damage(id)._unwrapOrThrow()
  expect((await sync()).conflicts).toEqual([])
  // Kept for later with an unsent event too: the same written tag, here as version 2 after the
  // damage.
  const sameAgain = directory
  await markTagWritten(id)._unwrapOrThrow()

  start('supervisor', slower)
  expect((await sync()).conflicts).toEqual([])
  const barrel = await Barrel.loadById(id)._unwrapOrThrow()
  // The tag event was refused as version 1 and recorded again on the damage, which makes it
  // version 2. Both changes are there, so nobody has to be told.
  expect(barrel).toMatchObject({ entityVersion: 2, damageStatus: expect.anything(), rfidTagStatus: 'OK' })

  start('operator', sameAgain)
  expect((await sync()).conflicts).toEqual([])
  // The supervisor's written tag is already version 2 on the server. The operator's equal event
  // must not add a version 3.
  expect(await versionOf(id)).toBe(2)
  await damage(id)._unwrapOrThrow()
  expect((await sync()).conflicts).toEqual([])
})

test('of a step that the server has just taken in part, the rest is lost though a colleague did the same', async () => {
  const barrels = [await registerBarrel(), await registerBarrel()] as const
  await sync()
  await changeBoth(barrels, barrel => barrel.markRfidTagWritten())
  const { id: entityId } = barrels[1]
  // Takes version 1 of the second barrel, so only the half of the step that concerns the first
  // barrel still fits.
  await server.control
    .change({ email: 'operator@tapro.example', entityId, which: 'BarrelRfidTagWritten' })
    ._unwrapOrThrow()
  // toMatchObject compares the length of arrays as well: the second barrel is the one conflict,
  // and the first is not named.
  expect((await sync()).conflicts).toMatchObject([{ entityId }])
})

test.each<[what: string, change: string, goOn: (barrel: Barrel) => ResultAsync<unknown>, after: object]>([
  [
    'its next one is refused',
    'BarrelRfidTagWritten',
    barrel => barrel.markBarrelDamageFixed(),
    { rfidTagStatus: 'OK', damageStatus: undefined },
  ],
  [
    'a colleague took it back, and the next two are refused',
    'BarrelDamageFixed',
    barrel => barrel.markRfidTagWritten().andThen(() => barrel.markRfidTagDamaged()),
    { rfidTagStatus: 'Failed', damageStatus: undefined },
  ],
])('nobody is told of a step that has arrived, though %s', async (_, which, goOn, after) => {
  const barrels = [await registerBarrel(), await registerBarrel()] as const
  await sync()
  await changeBoth(barrels, barrel => barrel.markBarrelDamaged())
  // The server carries out the step, but its answer is lost. Both damage events stay on the
  // handset and are sent again with whatever goOn records.
  server.control.troubles.add({ path: '/sync', drop: 'after' })
  expect((await handset.client.sync()).isErr()).toBe(true)
  const { id: entityId } = barrels[0]
  await server.control.change({ email: 'operator@tapro.example', entityId, which })._unwrapOrThrow()
  // The handset still has the barrel at version 1, so goOn records from version 2 on, the number
  // that the colleague's change has just taken.
  await em()
    .do(() => Barrel.loadById<Barrel>(entityId).andThen(goOn))
    ._unwrapOrThrow()
  expect((await sync()).conflicts).toEqual([])
  // In the first row the colleague's written tag and the handset's repair must both show, so the
  // refused repair was recorded again after the tag instead of being dropped.
  expect(await Barrel.loadById(entityId)._unwrapOrThrow()).toMatchObject(after)
})

test('whoever took a barrel that a colleague had taken is told, though the server names it once for two steps', async () => {
  tellOncePerEntity()
  const { id } = await registerBarrel({ isRfidTagReady: true })
  await sync()
  start('agent')
  await sync()
  const found = await Barrel.loadById<Barrel>(id)._unwrapOrThrow()
  // Two steps in one command: the pickup collides with the driver's, while the damaged tag could
  // still be recorded on the newer state.
  await em()
    .do(() => found.pickUpFromPickupZone().andThen(() => found.markRfidTagDamaged()))
    ._unwrapOrThrow()
  const change = { email: 'driver@tapro.example', entityId: id, which: 'BarrelPickedUpFromPickupZone' }
  await server.control.change(change)._unwrapOrThrow()
  expect((await sync()).conflicts).toMatchObject([{ entityId: id }])
  // Only the pickup is lost. The damaged tag has survived, although the server's single conflict
  // didn't tell the two steps apart.
  expect(await Barrel.loadById(id)._unwrapOrThrow()).toMatchObject({ rfidTagStatus: 'Failed' })
})

test('a change that the server refuses for a reason of its own is told of once, and not sent again', async () => {
  const { id } = await registerBarrel()
  await sync()
  start('agent')
  await sync()
  // The handset has yet to hear that its user is no supervisor any more.
  const { user } = people.agent as (typeof people)[string]
  handset.signIn({ ...user, userRoles: ['hub-supervisor'] })
  await markTagWritten(id)._unwrapOrThrow()
  const syncFn = vi.spyOn(sdkHttpClient, 'syncFn')
  expect((await sync()).conflicts).toMatchObject([{ entityId: id, error: { type: 'access-denied' } }])
  expect((await sync()).conflicts).toEqual([])
  // Two requests in all, with one event and then none: the refused event was neither kept nor
  // recorded again, so no further round followed in the first synchronisation.
  expect(syncFn.mock.calls.map(([{ events }]) => events.length)).toEqual([1, 0])
  syncFn.mockRestore()
})

test('a change that was refused is told of after all when the rest of the synchronisation fails', async () => {
  const { id } = await registerBarrel()
  await sync()
  start('agent')
  await sync()
  await damage(id)._unwrapOrThrow()
  // Without a file to upload there would be no second exchange to fail: SyncClient.run repeats the
  // exchange only after a successful upload or when refused events were recorded again.
  await photographFarmer(handset.client.fileManager)
  const change = { email: 'driver@tapro.example', entityId: id, which: 'BarrelDamaged' }
  await server.control.change(change)._unwrapOrThrow()

  // The first exchange succeeds, and the one that follows the upload fails.
  let exchanges = 0
  const stop = handset.client.onSyncProgress(({ phase }) => {
    // An exchange reports its phase before it sends its request, so the trouble is in place in
    // time for this one.
    if (phase === 'exchanging' && ++exchanges === 2) server.control.troubles.add({ path: '/sync', status: 500 })
  })
  expect((await handset.client.sync()).isErr()).toBe(true)
  stop()
  // The event itself was deleted in the first exchange. The conflict comes from the refusals
  // stored beside the events, which are forgotten only in a run that gets to its end.
  expect((await sync()).conflicts).toMatchObject([{ entityId: id }])
  expect((await sync()).conflicts).toEqual([])
})

test('a photo that the server could not take goes with the next synchronisation, though its token runs out on the way', async () => {
  start('agent')
  const { id } = await photographFarmer(handset.client.fileManager)
  server.control.troubles.add({ path: '/files/', status: 500 })
  // A file that fails is listed in the report and doesn't make the synchronisation fail.
  expect((await sync()).fileUploads).toMatchObject({ success: [], errors: [{ fileId: id, status: 500 }] })

  // Processing is reported once the answer is there and before the uploads begin, so the upload
  // sets out with a token that has expired.
  handset.client.onSyncProgress(({ phase }) => phase === 'processing' && server.control.expireTokens())
  expect((await sync()).fileUploads).toEqual({ success: [id], errors: [] })
  expect(await File.loadById(id)._unwrapOrThrow()).toMatchObject({ storageType: 'remote' })
  expect((await sync()).fileUploads).toEqual({ success: [], errors: [] })
})

test('a synchronisation takes in the command that runs, and refuses those that come later', async () => {
  const barrel = await registerBarrel()
  let goOn = () => {}
  // Holds the command open between its two events until goOn is called, so that the
  // synchronisation starts in the middle of it.
  const pause = new Promise<void>(resolve => {
    goOn = resolve
  })
  const command = em().do(() =>
    barrel
      .markRfidTagWritten()
      .map(() => pause)
      .andThen(() => barrel.markBarrelDamaged()),
  )
  const late: PromiseLike<unknown>[] = []
  handset.client.onSyncProgress(({ phase }) => {
    // By this phase the write lock is held, so the damage must be refused. Its error is collected
    // here and awaited at the end, as the listener can't wait for it.
    if (phase === 'exchanging') late.push(damage(barrel.id).then(outcome => outcome._unsafeUnwrapErr()))
  })
  const [first, joined] = [handset.client.sync(), handset.client.sync()]
  const seen = handset.client.waitForSync().andThen(() => Barrel.loadById(barrel.id))
  // Until now closeStores has been waiting for the running command. Once released, the command
  // records its second event, and both go out together.
  goOn()
  expect((await command).isOk()).toBe(true)

  // The second call joined the run of the first, so both get the very same object and not merely
  // an equal one.
  expect(await joined._unwrapOrThrow()).toBe(await first._unwrapOrThrow())
  // Registration 0, written tag 1, damage 2: the late damage was refused and adds nothing.
  expect((await seen._unwrapOrThrow()).entityVersion).toBe(2)
  const refused = await Promise.all(late)
  expect(refused).toMatchObject([{ message: expect.stringMatching(/^A sync is running/) }])
  expect(handset.refusedWrites).toEqual(refused)
  expect(await versionElsewhere(barrel.id)).toBe(2)
})

test('an event that was on its way when the synchronisation began goes with it', async () => {
  const barrel = await registerBarrel()
  const { events } = handset.storage
  // Bound before the spy takes its place, or the delayed call would end up in the spy again and
  // never reach the store.
  const append = events.append.bind(events)
  vi.spyOn(events, 'append').mockImplementation((...event) => sleepResult(50).andThen(() => append(...event)))
  // The event is recorded first and passes the lock, then needs 50 ms to reach the store. The run
  // has to wait for lockedEvents.settled(), or it would read the events without this one.
  const [late] = await Promise.all([barrel.markRfidTagWritten(), sync()])
  expect(late.isOk()).toBe(true)
  expect(await versionElsewhere(barrel.id)).toBe(1)
})

test.each([
  ['a number that can not be', { seq: -1 }],
  ['a text in the place of a state', { data: ['"cocoa"'] }],
  ['a state of nothing', { data: ['{}'] }],
])('an answer with %s deletes nothing', async (_, { seq = 1, data = [] }: { seq?: number; data?: string[] }) => {
  const { id, tenantId, facilityId } = await registerBarrel()
  const header = JSON.stringify({ entityId: id, tenantId, facilityId, entityType: 'Barrel' })
  // Each bad state stands under a proper header for the registered barrel, and the row with the
  // bad number has no data, so every row has just one thing wrong with it.
  const json = { seq, facility: testFacility.exportData(), data: data.map(state => `${header}\n${state}`) }
  const peer = await startPeer(() => ({ json: { ...json, facilityUsers: {}, regions: {} } }))
  start('supervisor', directory, peer.baseUrl)
  expect((await handset.client.sync()).isErr()).toBe(true)

  // The same databases again, now with the real server: the registration must still be there to be
  // sent, and arrives as version 0.
  start('supervisor', directory)
  expect((await sync()).conflicts).toEqual([])
  expect(await versionElsewhere(id)).toBe(0)
})

// The interruptions are functions because the table is built before a handset has started or
// anybody has signed in.
test.each<[string, () => unknown]>([
  ['whose data are erased', () => handset.client.eraseUserData(people.supervisor?.user.userId ?? '')],
  ['who is followed by somebody else', () => handset.signIn(contextOf('hub-supervisor'))],
])('a synchronisation of a user %s leaves nothing behind', async (_, interrupt) => {
  await registerBarrel()
  // The report comes after the session was opened and before Exchange.run first checks that it
  // still is, so the user changes under a running exchange.
  handset.client.onSyncProgress(({ phase }) => phase === 'exchanging' && interrupt())
  expect((await handset.client.sync()).isErr()).toBe(true)
  expect(await handset.client.getLastSync()._unwrapOrThrow()).toBeUndefined()
  expect(await em().count(Barrel, {})._unwrapOrThrow()).toBe(0)
})

test('screens learn of progress no oftener than they can show it', () => {
  const reports: number[] = []
  let now = 0
  const count = countStored(
    250,
    ({ done }) => reports.push(done),
    () => now,
  )
  // The clock stands at 0 for the first 99 counts, and only the first is reported. At 100 it has
  // moved on by 100 ms and a report is due. Then it stands still again, yet 250 is reported
  // because it completes the total.
  for (let i = 1; i <= 250; i++) {
    if (i === 100) now = 100
    count()
  }
  expect(reports).toEqual([1, 100, 250])
})
