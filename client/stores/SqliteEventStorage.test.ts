/*
 * Checks the event storage against SQLite through the Node driver: how versions are given out, how
 * chunked reading keeps the order, and how one user's rows stay out of another's sight. Events go
 * in through `append` and come back through the async generators, which `read` flattens to texts
 * such as "One 3". A user must be set before either works, so `beforeEach` does that for each new
 * storage.
 */
import { beforeEach, expect, test } from 'vitest'
import {
  CDateTime,
  ENTITY_CHANGED_EVENT,
  EntityEvent,
  EntityEventStorageEntityVersionMismatch,
  EntityId,
  type FullEntityId,
  NotFound,
} from '@/domain/kernel'
import { contexts, startInMemory } from '@/domain/kernel/testing'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { type RecordedEvent, SqliteEventStorage } from './SqliteEventStorage'

const driver = createSqliteDriver({ directory: makeDirectory() })
const { tenantId, facilityId, userId } = contexts.driver
let files = 0
let events: SqliteEventStorage

beforeEach(() => {
  startInMemory()
  // The tests share one driver and directory, so the counter gives each a database of its own.
  // Chunks of 3 make a handful of events span several reads.
  events = new SqliteEventStorage(driver, { dbName: `events-${files++}.sqlite`, readChunkSize: 3 })
  events.setUserId(userId)
})

const makeId = (): FullEntityId => ({ entityType: 'Basket', entityId: EntityId().generate(), tenantId, facilityId })

function makeEvent(of: FullEntityId, which = 'BasketFilled') {
  const at = CDateTime.fromISO('2026-03-01T08:00:00.000Z')
  return EntityEvent.assemble(which, { at }, { kind: ENTITY_CHANGED_EVENT, ...of, occurredAt: at, initiatedBy: userId })
}

async function read(sequence: AsyncIterable<RecordedEvent>) {
  const found: string[] = []
  for await (const [event, version] of sequence) found.push(`${event.which} ${version}`)
  return found
}

test('gives each event the version after the expected one, and refuses any other', async () => {
  const basket = makeId()
  // A refusal comes back as an object, so that an accepted version 0 can't be mistaken for a
  // refusal that found 0.
  const append = async (expected?: number) => {
    const appended = await events.append(makeEvent(basket), expected)
    if (appended.isOk()) return appended.value
    expect(appended.error).toBeInstanceOf(EntityEventStorageEntityVersionMismatch)
    return { actual: (appended.error as EntityEventStorageEntityVersionMismatch).actualVersion }
  }
  expect(await append()).toBe(0)
  expect(await append()).toEqual({ actual: 0 })
  expect(await append(0)).toBe(1)
  expect(await append(0)).toEqual({ actual: 1 })
  expect(await append(7)).toEqual({ actual: 1 })
  // Both expect 1. The first raises the stored version to 2, so the second no longer matches and
  // is told 2.
  expect(await Promise.all([append(1), append(1)])).toEqual([2, { actual: 2 }])

  // Once the server has the events, the versions start wherever the entities are.
  await events.deleteAllEvents()
  expect((await events.getLastEventVersion(basket))._unsafeUnwrapErr()).toBeInstanceOf(NotFound)
  // With no stored version left to compare, any expected one is accepted, and 7 leads to 8.
  expect(await append(7)).toBe(8)
  expect(await read(events.readEvents(basket, 0))).toEqual(['BasketFilled 8'])
})

test('reads events back in their order, whatever the size of the chunks', async () => {
  const [one, other] = [makeId(), makeId()]
  for (let version = 0; version < 6; version++) {
    await events.append(makeEvent(one, 'One'), version ? version - 1 : undefined)
    await events.append(makeEvent(other, 'Other'), version ? version - 1 : undefined)
  }
  const all = [0, 1, 2, 3, 4, 5].flatMap(version => [`One ${version}`, `Other ${version}`])
  expect(await read(events.readAllEvents())).toEqual(all)
  // Three events fill a chunk of 3 exactly, so the reader has to ask once more and ends on an
  // empty chunk.
  expect(await read(events.readEvents(one, 3))).toEqual(['One 3', 'One 4', 'One 5'])
  expect(await read(events.readEvents(one, 6))).toEqual([])

  const first = await events.readAllEvents().next()
  expect(first.value?.[0].metadata.occurredAt).toEqual(CDateTime.fromISO('2026-03-01T08:00:00.000Z'))
})

test('keeps the users of a handset apart', async () => {
  const basket = makeId()
  await events.append(makeEvent(basket))
  events.setUserId(contexts.analyst.userId)
  expect(await read(events.readAllEvents())).toEqual([])
  // Versions are kept per user and entity, so the same basket starts at 0 again.
  expect((await events.append(makeEvent(basket, 'Mine')))._unsafeUnwrap()).toBe(0)

  await events.deleteAllEvents(userId)
  expect(await read(events.readAllEvents())).toEqual(['Mine 0'])
  events.setUserId(undefined)
  expect((await events.append(makeEvent(makeId())))._unsafeUnwrapErr().message).toBe('User ID was not set')
  // `append` returns the error as a result, whereas the generator throws it once its first item is
  // asked for.
  await expect(read(events.readAllEvents())).rejects.toThrow('User ID was not set')
})
