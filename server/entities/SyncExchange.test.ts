/*
 * Checks what a handset gets back when it sends its events to the server and asks for what has
 * changed. The handsets build up events locally, pass them on through attempt or sync, and the
 * tests compare the conflicts, data and seq of the answer with what the server holds. attempt
 * leaves the events with the handset, as if the answer had been lost, while sync clears them. Each
 * test starts with a fresh backend and tenant, so barrel numbers can repeat between tests.
 */
import { beforeEach, expect, test } from 'vitest'
import { type Barrel, BarrelId, type EntityEvent, type EntityHeader, serializer, TenantId, UserId } from '@/domain'
import type { Backend } from '../Backend'
import type { Handset } from '../testing/Handset'
import { addFacility, addHandset, newBackend } from '../testing/newBackend'

let backend: Backend
let tenantId: string
let home: string
let elsewhere: string
let driver: Handset
let colleague: Handset

beforeEach(() => {
  backend = newBackend()
  tenantId = TenantId.generate()
  backend.directory.addTenant(tenantId, {})
  ;[home, elsewhere] = [addFacility(backend, tenantId), addFacility(backend, tenantId)]
  driver = addHandset(backend, tenantId, ['driver', 'warehouse-operator'], home, elsewhere)
  colleague = addHandset(backend, tenantId, ['driver'], home)
})

/**
 * Returns the Result unopened, so that a test can look at a refusal. The default facility is read
 * from the user at the call, and so follows a change of user.facilityId.
 */
async function attempt({ user, events }: Handset, seq = 0, facilityId = user.facilityId) {
  const facility = backend.directory.findFacility(facilityId)
  if (!facility) throw new Error('Unknown facility')
  const { userId, userRoles: roles } = user
  return backend.exchange.run({ userId, tenantId: user.tenantId, roles, sessionId: '' }, facility, { seq, events })
}

/** One exchange, after which the handset has nothing left to send. */
async function sync(handset: Handset, seq?: number, facilityId?: string) {
  const answer = (await attempt(handset, seq, facilityId))._unwrapOrThrow()
  handset.events = []
  return answer
}

/**
 * A text is the header as JSON, a line break, then the state. A missing text becomes '', on which
 * JSON.parse throws and fails the test.
 */
const headerOf = (text = ''): EntityHeader => JSON.parse(text.split('\n')[0] ?? '')

test('events that are sent again, after an answer that was lost, count once', async () => {
  const barrel = await driver.registerBarrel('000001')
  const first = (await attempt(driver))._unwrapOrThrow()
  await barrel.pickUpFromPickupZone(driver.user)._unwrapOrThrow()

  // The registration goes out a second time, now with the pick-up. It is known by its id and
  // passed over; the pick-up, version 1 on a barrel at version 0, counts.
  const { conflicts, data, seq } = await sync(driver)
  expect(conflicts).toEqual([])
  expect(data).toHaveLength(1)
  expect(driver.open<Barrel>(data[0])).toMatchObject({ id: barrel.id, entityVersion: 1, locationStatus: 'outside' })
  expect(seq).toBeGreaterThan(first.seq)
  expect(await sync(driver, seq)).toEqual({ seq, conflicts: [], data: [] })
})

test('of two changes the first counts, and the other handset gets the truth for all that it built on its own', async () => {
  await driver.registerBarrel('000001')
  const [text] = (await sync(driver)).data
  const { seq } = await sync(colleague)
  const [own, other] = [driver.open<Barrel>(text), colleague.open<Barrel>(text)]
  await own.pickUpFromPickupZone(driver.user)._unwrapOrThrow()
  await sync(driver)
  await other.pickUpFromPickupZone(colleague.user)._unwrapOrThrow()
  // Version 2, which would follow on the version 1 that the server has by now.
  await other.deliverToFacility(colleague.user)._unwrapOrThrow()

  const { conflicts, data } = await sync(colleague, seq)
  // The colleague's version 1 meets a barrel that is at 1 already and expects 2. The version 2
  // after it would fit by number, but is refused because the event before it was.
  expect(conflicts.map(({ entityId, error }) => [entityId, error.type])).toEqual([
    [own.id, 'version-mismatch'],
    [own.id, 'version-mismatch'],
  ])
  expect(data.map(sent => colleague.open<Barrel>(sent).location)).toEqual([own.location])
})

/** The pick-up of a barrel that everybody knows, with these changes to what the handset recorded. */
async function forge(changes: Partial<EntityEvent>, metadata: object = {}): Promise<Barrel> {
  const barrel = await driver.registerBarrel('000001')
  await sync(driver)
  await barrel.pickUpFromPickupZone(driver.user)._unwrapOrThrow()
  const event = serializer.deserialize<EntityEvent>(driver.events[0]?.[0] ?? '')
  // metadata is merged separately, so one forged field leaves the others as recorded.
  const forged = { ...event, ...changes, metadata: { ...event.metadata, ...metadata } }
  // Version 1 fits the barrel, which the server has at version 0, so a refusal is not due to the
  // number.
  driver.events = [[serializer.serialize(forged), 1]]
  return barrel
}

test.each<[what: string, type: string, changes: Partial<EntityEvent>, metadata?: object]>([
  ['of somebody else', 'access-denied', {}, { initiatedBy: UserId.generate() }],
  ['of another tenant', 'access-denied', {}, { tenantId: TenantId.generate() }],
  [
    'that is not for the role',
    'access-denied',
    { which: 'BarrelHarvestQualityControlPassedAtFacility', payload: { status: 'good' } },
  ],
  ['of an entity that nobody knows', 'unknown-entity', {}, { entityId: BarrelId.generate() }],
  ['with a wrong payload', 'validation-failed', { which: 'BarrelHandedToFarmer', payload: { farmerId: 7 } }],
])('an event %s is refused, and the handset gets the truth', async (_, type, changes, metadata) => {
  const barrel = await forge(changes, metadata)
  const { conflicts, data } = await sync(driver, 1)
  expect(conflicts).toMatchObject([{ entityType: 'Barrel', error: { type } }])

  const claimed = conflicts[0]?.entityId
  const truth = data.map(headerOf).find(({ entityId }) => entityId === claimed)
  // The handset may hold an entity that the server has never had; a header marked as deleted tells
  // it that there is none.
  if (type === 'unknown-entity') expect(truth?.deletedAt).toBeDefined()
  // On the handset the barrel is already picked up; the server still has it as registered.
  expect(driver.open<Barrel>(backend.entities.textOf(barrel.getFullId())).entityVersion).toBe(0)
})

test.each<[what: string, changes: Partial<EntityEvent>, metadata?: object]>([
  ['that this server is too old for', { which: 'BarrelPainted' }],
  ['of a type that it does not know', {}, { entityType: 'Lorry' }],
  ['that would end the entity under a harmless name', {}, { kind: 'deleted' }],
  ['without a proper id', { id: 'first' }],
])('an event %s refuses the whole request, and nothing changes', async (_, changes, metadata) => {
  const barrel = await forge(changes, metadata)
  await barrel.deliverToFacility(driver.user)._unwrapOrThrow()
  const other = await driver.registerBarrel('000002')
  const before = backend.entities.lastChange(tenantId)

  expect((await attempt(driver))._unsafeUnwrapErr()).toMatchObject({ status: 422 })
  // Nothing is wrong with this registration itself: it is kept out by the forged event in the same
  // request.
  expect(backend.entities.has(other.getFullId())).toBe(false)
  expect(backend.entities.lastChange(tenantId)).toBe(before)
})

test('an ended entity goes out as its end, to those who knew it', async () => {
  await driver.registerBarrel('000001')
  // The driver never gets this answer, so the next exchange is the first once more.
  const { data, seq } = (await attempt(driver))._unwrapOrThrow()
  const operator = addHandset(backend, tenantId, ['warehouse-operator'], home)
  await operator.open<Barrel>(data[0]).delete(operator.user)._unwrapOrThrow()
  await sync(operator)

  // The $ right after the line break demands an empty state, since an ended entity travels as its
  // header alone.
  const end = [expect.stringMatching(/"deletedAt":".*"}\n$/)]
  expect((await sync(colleague, seq)).data).toEqual(end)
  // Both exchanges start from 0. The first still carries the registration, so the driver learns of
  // the end; the second carries nothing, and a handset that starts afresh is not told of ended
  // barrels.
  expect((await sync(driver)).data).toEqual(end)
  expect((await sync(driver)).data).toEqual([])
})

test('a handset that moves to another facility gets everything there, whatever its number says', async () => {
  await driver.registerBarrel('000001')
  driver.user.facilityId = elsewhere
  const barrel = await driver.registerBarrel('000001')
  const { seq, data } = await sync(driver, 0, home)
  // The driver sent both registrations to home, so the answer holds the barrel of elsewhere too.
  expect(data.map(headerOf)).toMatchObject([{ facilityId: home }, { entityId: barrel.id }])

  // This seq comes from the exchange that stored the barrel, so by the number alone nothing would
  // be new.
  const moved = await sync(driver, seq, elsewhere)
  expect(moved.data.map(headerOf)).toMatchObject([{ entityId: barrel.id }])
  expect((await sync(driver, moved.seq, elsewhere)).data).toEqual([])
})
