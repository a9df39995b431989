/*
 * Checks how entities are kept on a real database: barrels are registered and changed through the
 * domain, and the tests look at the rows, the live instances and the errors that result. A command
 * puts its event on the disk first, and a flush writes the entity's row afterwards, so many tests
 * act between the two. The client is made anew before each test; its `reset`, `signIn` and `lock`
 * play a new start, a change of user and a running synchronisation.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Barrel, BarrelId, FullBarrelId, registerBarrelPackage } from '@/domain/collection/barrel'
import {
  EntityEventStorageEntityVersionMismatch,
  EntityId,
  entityManager,
  NotFound,
  type ResultAsync,
} from '@/domain/kernel'
import { contextOf, contexts } from '@/domain/kernel/testing'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { type ClientOnDisk, startOnDisk } from '../testing/startOnDisk'

let client: ClientOnDisk

beforeEach(() => {
  client = startOnDisk(createSqliteDriver({ directory: makeDirectory() }))
  registerBarrelPackage()
})

/**
 * Unwraps a result that has to be a success; a failure throws and so fails the test on the spot.
 */
const must = async <T>(result: ResultAsync<T>): Promise<T> => (await result)._unsafeUnwrap()
const fullIdOf = ({ id }: Barrel) => FullBarrelId(id, contexts.system)
const findAll = () => must(entityManager().findMany(Barrel, {}))

/**
 * Runs on across the tests, so that no two barrels share a label: the first gets 000001.
 */
let lastNumber = 0
/** With its event alone on the disk. */
async function recordBarrel(): Promise<Barrel> {
  const payload = { barrelType: 'standard', labelNumber: String(++lastNumber).padStart(6, '0') } as const
  const [barrel] = await must(Barrel.register(BarrelId.generate(), payload))
  return barrel
}

/**
 * With its row on the disk as well, at version 0; each later event adds one.
 */
async function registerBarrel(): Promise<Barrel> {
  const barrel = await recordBarrel()
  await must(client.storage.flush())
  return barrel
}

test('gives one live instance of an entity, however many ask at once', async () => {
  const { id } = await registerBarrel()
  // Lets go of the live instance, so that both loads have to fetch the entity and compete to
  // create it.
  client.storage.reset()
  const [one, other] = await Promise.all([must(Barrel.loadById(id)), must(Barrel.loadById(id))])
  expect(one).toBe(other)
  expect(await findAll()).toEqual([one])

  // The same id in another facility counts as another entity.
  const elsewhere = await Barrel.loadById(id, { facilityId: EntityId().generate() })
  expect(elsewhere._unsafeUnwrapErr()).toBeInstanceOf(NotFound)
})

test('answers a query with every change recorded before it, also while another flush runs', async () => {
  const barrel = await registerBarrel()
  await must(barrel.markRfidTagWritten())
  // Not awaited, so that the second change comes while this flush may still be writing the first.
  // The count and version 2 must cover both.
  void client.storage.flush()
  await must(barrel.markRfidTagDamaged())
  expect(await must(entityManager().count(Barrel, { rfidTagStatus: 'Failed' }))).toBe(1)
  expect(await must(client.entities.fetchVersion(fullIdOf(barrel)))).toBe(2)
})

test('writes an entity again that changed while it was written, and gives up on one that never rests', async () => {
  const barrel = await registerBarrel()
  const upsert = client.entities.upsert.bind(client.entities)
  let changes = 1
  const write = vi.spyOn(client.entities, 'upsert').mockImplementation(stored => {
    // Changes the entity in the middle of its own write, so that what is being written is already
    // out of date. With `changes` at 1 only the first write meets this, and the second one settles
    // it. Infinity less one stays infinity, so later every write meets it, until the storage stops
    // after five.
    if (changes-- > 0) barrel.entityVersion++
    return upsert(stored)
  })
  await must(barrel.markRfidTagWritten())
  await must(client.storage.flush())
  expect(write).toHaveBeenCalledTimes(2)
  expect(await must(client.entities.fetchVersion(fullIdOf(barrel)))).toBe(barrel.entityVersion)

  changes = Number.POSITIVE_INFINITY
  barrel.entityVersion++
  write.mockClear()
  await must(client.storage.flush())
  expect(write).toHaveBeenCalledTimes(5)
})

test('keeps what could not be written and writes it later', async () => {
  const barrel = await registerBarrel()
  const refusal = new Error('The storage of this device is full')
  // Only one write is refused; the next call reaches the real `upsert`. The command still
  // succeeds, as its event is kept, and the refusal shows up in `unwritten`. The count that
  // follows must find the change all the same.
  vi.spyOn(client.entities, 'upsert').mockReturnValueOnce(client.entities.withDb(() => Promise.reject(refusal)))
  await must(entityManager().do(() => barrel.markRfidTagWritten()))
  expect(client.unwritten).toEqual([refusal])
  expect(client.storage.isFlushing).toBe(false)
  expect(await must(entityManager().count(Barrel, { rfidTagStatus: 'OK' }))).toBe(1)
})

test('deletes the row of a deleted entity and holds the entity', async () => {
  const barrel = await registerBarrel()
  await must(entityManager().do(() => barrel.delete()))
  expect((await client.entities.fetchOne(fullIdOf(barrel)))._unsafeUnwrapErr()).toBeInstanceOf(NotFound)
  // The storage answers like the table, unless deleted entities are asked for: then it gives the
  // very instance it holds.
  expect((await client.storage.loadOne(fullIdOf(barrel)))._unsafeUnwrapErr()).toBeInstanceOf(NotFound)
  expect(await must(client.storage.loadOne(fullIdOf(barrel), { withDeleted: true }))).toBe(barrel)

  // A new start must not bring the entity back from what is left on the disk.
  client.storage.reset()
  expect(await findAll()).toEqual([])
})

test('leaves out an entity that can not be read, not the others', async () => {
  const barrel = await registerBarrel()
  // A row beside the good one, under an id of its own, whose state names a class that nobody
  // registered.
  const damaged = { ...fullIdOf(barrel), entityId: BarrelId.generate() }
  await must(client.entities.upsert({ fullEntityId: damaged, serializedProps: '{"at":{"$class":"Unheard"}}' }))
  expect(await findAll()).toEqual([barrel])
})

test('refuses events while a synchronisation runs, and keeps the rest for later', async () => {
  const [one, other] = [await registerBarrel(), await registerBarrel()]
  await must(one.markRfidTagWritten())
  await must(other.markRfidTagWritten())
  // Both events are on the disk by now but the rows are not yet written, so the flush has two
  // entities to refuse.
  client.lock.hold()
  await must(client.storage.flush())
  const refused = await one.markRfidTagDamaged()
  const messages = [
    'A sync is running, so this was not written: 2 entities waiting to be written',
    'A sync is running, so this was not written: Barrel.BarrelRfidTagDamaged',
  ]
  expect(client.refusals.map(refusal => refusal.message)).toEqual(messages)
  expect(refused._unsafeUnwrapErr()).toBe(client.refusals[1])
  // The refused event leaves the instance as it was: 0 when registered, 1 after the tag was
  // written, and not 2.
  expect(one.entityVersion).toBe(1)

  client.lock.release()
  await must(client.storage.flush())
  await must(client.storage.flush())
  // What the lock held back was kept and reaches the row after the release.
  expect(await must(client.entities.fetchVersion(fullIdOf(other)))).toBe(1)
  await must(one.markRfidTagDamaged())
})

test('lets a synchronisation wait for an event that was on its way when it took the lock', async () => {
  const barrel = await registerBarrel()
  const append = client.events.appendAll.bind(client.events)
  // Holds the append back for 20 ms. The lock is taken after about 5, while the event is still on
  // its way, so `settled` has to wait for it; otherwise version 1 would not be on the disk yet.
  vi.spyOn(client.events, 'appendAll').mockImplementationOnce(events =>
    client.events.withDb(() => new Promise(resolve => setTimeout(resolve, 20))).andThen(() => append(events)),
  )
  const recorded = barrel.markRfidTagWritten()
  await new Promise(resolve => setTimeout(resolve, 5))
  client.lock.hold()
  await client.lockedEvents.settled()
  expect(await must(client.events.getLastEventVersion(fullIdOf(barrel)))).toBe(1)
  await must(recorded)
})

/** What a synchronisation does: the server's state comes in, the events and the live instances go. */
async function synchronise(barrel: Barrel, fromServer: { entityVersion: number; labelNumber: string }) {
  // The server's version and label are laid over the barrel's own state, so all other fields stay
  // as they are.
  const [, state = ''] = entityManager().serializer.serializeProps(barrel)
  const serializedProps = JSON.stringify({ ...JSON.parse(state), ...fromServer })
  await must(client.entities.upsert({ fullEntityId: fullIdOf(barrel), serializedProps }))
  await must(client.events.deleteAllEvents())
  client.storage.reset()
}

test('brings an instance from before a synchronisation up to date before it takes its event', async () => {
  const old = await registerBarrel()
  // The instance stands at 0 and the row now at 5. It has to take over the row's state first, and
  // then its event makes 6; counted from the old state it would make 1.
  await synchronise(old, { entityVersion: 5, labelNumber: '999999' })
  await must(entityManager().do(() => old.markRfidTagWritten()))
  expect(old).toMatchObject({ entityVersion: 6, labelNumber: '999999' })
  expect(await findAll()).toMatchObject([{ entityVersion: 6, labelNumber: '999999', rfidTagStatus: 'OK' }])
})

test('takes no event from an instance with changes that the server refused', async () => {
  const old = await registerBarrel()
  await must(old.markRfidTagWritten())
  // Here the instance is ahead: it stands at 1, while the row is back at 0 and the event between
  // them is gone. Its next event does not fit, and the row must stay as the server sent it.
  await synchronise(old, { entityVersion: 0, labelNumber: '999999' })
  const refused = await entityManager().do(() => old.markRfidTagDamaged())
  expect(refused._unsafeUnwrapErr()).toBeInstanceOf(EntityEventStorageEntityVersionMismatch)
  expect(await findAll()).toMatchObject([{ entityVersion: 0, labelNumber: '999999' }])
})

test('writes what a command changed on an instance that was not held any more', async () => {
  const old = await registerBarrel()
  client.storage.reset()
  await must(entityManager().do(() => old.markRfidTagWritten()))
  // Equal state is enough here, as the query may answer with another instance than `old`.
  expect(await findAll()).toEqual([old])
  expect(await must(client.entities.fetchVersion(fullIdOf(old)))).toBe(1)
})

test('tries again what a start could not read', async () => {
  // There is no row yet, so after the reset the barrel can come from its event only.
  const { id } = await recordBarrel()
  client.storage.reset()
  // Fails the first reading alone. The first query comes back empty instead of failing, and the
  // second must read again rather than take that for the final state.
  vi.spyOn(client.events, 'readEvents').mockImplementationOnce(() => {
    throw new Error('disk I/O error')
  })
  expect(await findAll()).toEqual([])
  expect(await findAll()).toMatchObject([{ id }])
})

test('shows every change also after a load that overlapped a new start', async () => {
  const barrel = await registerBarrel()
  await must(barrel.markRfidTagWritten())
  client.storage.reset()
  // Begins after one start and ends after the next. What it brings must not hide the change to
  // version 1, which was not flushed.
  const late = Barrel.loadById(barrel.id)
  client.storage.reset()
  await late
  expect(await findAll()).toMatchObject([{ entityVersion: 1 }])
})

test('never shows one user the entities of another, not even those on their way at the change', async () => {
  const { id } = await registerBarrel()
  client.storage.reset()
  const late = Barrel.loadById(id)
  const unwritten = await must(late)
  await must(unwritten.markRfidTagWritten())
  // Still under way when the user changes, and awaited only afterwards, so that its barrels arrive
  // in the other user's time.
  const lateLoad = findAll()
  client.signIn(contextOf('system'))
  await lateLoad
  expect(await findAll()).toEqual([])
  expect((await Barrel.loadById(id))._unsafeUnwrapErr()).toBeInstanceOf(NotFound)
  expect(await must(entityManager().count(Barrel, {}))).toBe(0)

  // The first user finds the change again, although the test never flushed it.
  client.signIn(contexts.system)
  expect(await findAll()).toMatchObject([{ id, entityVersion: 1 }])
})
