/*
 * Exercises the shared entity manager over in-memory storages: creating, running commands in do,
 * archiving, the session's context, facility data and commands that come as data. The set-up
 * before each test starts the storages with the driver's session and registers Basket. Several
 * tests empty or alter one storage midway, to tell what was really written from what was only
 * registered. Many failures are compared by their message, so the wording of the errors is part of
 * what is checked.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { Conflict, InvalidArgument, ValidationFailed } from '../errors'
import { errAsync, okAsync, type Result } from '../result'
import {
  contexts,
  type InMemoryEntityStorage,
  type InMemoryEventStorage,
  startInMemory,
  testFacility,
} from '../testing'
import { Basket, E_BASKET } from '../testing/Basket'
import { CDateTime } from '../values/datetime'
import { EntityId } from '../values/entityId'
import { labelOf } from '../values/labels'
import { Facility } from './Facility'
import { entityManager } from './sharedEntityManager'

let events: InMemoryEventStorage
let entities: InMemoryEntityStorage

// The manager is one object for the whole module, so the tests rely on this set-up to undo what an
// earlier one configured.
beforeEach(() => {
  const storages = startInMemory(contexts.driver)
  events = storages.events
  entities = storages.entities
  entityManager.register(E_BASKET, Basket)
})

/**
 * Defaults are evaluated at each call, so make() gives a new id every time; a test passes an id
 * only to aim at a taken one.
 */
const make = (name = 'Reed', id = EntityId().generate()) => Basket.make(id, { name })

/**
 * A success gives undefined, so an error that failed to appear shows up as a mismatch in the
 * comparison.
 */
const messageOf = (result: Result<unknown>) => (result.isErr() ? result.error.message : undefined)

describe('creating', () => {
  it('refuses an id that either storage knows', async () => {
    const [basket] = await entityManager()
      .do(() => make())
      ._unwrapOrThrow()
    const taken = new Conflict(`Basket=[${basket.id}] already exists`)

    // With the events gone, only the entity storage, which do has written to, can still know the
    // id.
    events.deleteAllEvents()
    expect((await make('Two', basket.id))._unsafeUnwrapErr()).toEqual(taken)

    // Made outside do, so the basket is not flushed. After the reset of the entity storage only
    // the stored event can reveal that the id is taken.
    const [unwritten] = await make()._unwrapOrThrow()
    entities.reset()
    expect(messageOf(await make('Two', unwritten.id))).toBe(`Basket=[${unwritten.id}] already exists`)
  })

  it('takes what the call names, and the rest from the session', async () => {
    const facilityId = EntityId().generate()
    const id = EntityId().generate()
    // The facility of the call wins over the session's, while a userId given as undefined counts
    // as not given and falls back to the driver's.
    const [basket, made] = await Basket.make(id, { name: 'Far' }, { facilityId, userId: undefined })._unwrapOrThrow()
    expect(basket.facilityId).toBe(facilityId)
    expect(made.metadata).toMatchObject({ facilityId, tenantId: basket.tenantId, initiatedBy: contexts.driver.userId })
  })
})

describe('do', () => {
  it('writes the changed entities only once the command succeeded', async () => {
    const failed = await entityManager().do(() => make().andThen(() => errAsync(new Error('later step'))))
    expect(messageOf(failed)).toBe('later step')
    // The reset drops what was registered but not flushed, so the count shows what do has written:
    // 0 after the failed command, and 1 after the successful one below.
    entities.reset()
    expect(await entityManager().count(E_BASKET, {})._unwrapOrThrow()).toBe(0)

    await entityManager()
      .do(() => make())
      ._unwrapOrThrow()
    entities.reset()
    expect(await entityManager().count(E_BASKET, {})._unwrapOrThrow()).toBe(1)
  })

  it('never calls a command failed whose events are stored', async () => {
    const unwritten: Error[] = []
    entityManager().setFailedFlushReporter(error => unwritten.push(error))
    // Only the flush of the entities fails, after the event has been stored. The command must
    // therefore still succeed, and the error goes to the reporter instead of the caller.
    entities.flush = () => errAsync(new Error('disk full'))
    expect((await entityManager().do(() => make())).isOk()).toBe(true)
    expect(unwritten.map(({ message }) => message)).toEqual(['disk full'])
  })
})

describe('archiving', () => {
  it('follows the flush of an event that asks for it, and never a dry run', async () => {
    // Started anew because the common set-up has neither an archiver nor a provider of the system
    // user's id. The class and the archiver are registered before init.
    entityManager.reset()
    entityManager.register(E_BASKET, Basket)
    entityManager.registerArchiver({
      entityType: E_BASKET,
      archive: (basket: Basket, _event, userId) => basket.archive({ userId, userRoles: ['system'] }),
    })
    const systemUserIdProvider = { getSystemUserId: () => okAsync('the-system') }
    entityManager.init(events, entities, { context: contexts.driver, systemUserIdProvider })

    const [basket] = await make()._unwrapOrThrow()
    // The dry run closes a pretended basket, so the archiver must not act on it.
    await entityManager()
      .do(() => basket.pretend().close())
      ._unwrapOrThrow()
    expect(basket.archivedAt).toBeUndefined()
    await entityManager()
      .do(() => basket.close())
      ._unwrapOrThrow()
    // The list also shows that the dry run stored nothing, or BasketClosed would be there twice.
    expect(events.namesOf(basket.getFullId())).toEqual(['BasketMade', 'BasketClosed', 'BasketArchived'])
    // An archived basket drops out of queries although its events are still there.
    expect(await entityManager().count(E_BASKET, {})._unwrapOrThrow()).toBe(0)
  })
})

describe('the session', () => {
  it('is asked for by name when it lacks something', async () => {
    const { eventContextProvider } = entityManager()
    expect(messageOf(entityManager().getCurrentFacility())).toBeUndefined()
    // Overrides the facility alone; the tenant stays, so the error is about an unknown facility
    // and not about an incomplete context.
    eventContextProvider.configure({ context: { facilityId: 'elsewhere' } })
    expect(messageOf(entityManager().getCurrentFacility())).toBe('Facility not found by ID: elsewhere')

    eventContextProvider.reset()
    // After the reset the tenant is missing too, yet each call names the key that it looks for
    // first: the current facility asks for facilityId, while queries and new entities begin with
    // tenantId. The wording differs because queries use getFullIdContext and new entities use
    // mergeContext.
    expect(messageOf(entityManager().getCurrentFacility())).toBe('Incomplete context: facilityId is missing')
    expect(messageOf(await entityManager().findMany(E_BASKET, {}))).toBe('Incomplete context: tenantId is missing')
    expect(messageOf(await make())).toBe('Incomplete context: tenantId is required but missing')
  })

  it('stamps events with its clock and position, and new ids with its time', async () => {
    const now = CDateTime.fromMillis(1_700_000_000_000)
    // Must come before make(), whose default id is generated during the call and takes its time
    // from this clock.
    entityManager().setEventContext({ datetimeProvider: () => now, geolocationProvider: () => [11, 4] })
    const [basket, made] = await make()._unwrapOrThrow()
    expect(made.metadata).toMatchObject({ occurredAt: now, geolocation: [11, 4] })
    // A version 7 UUID begins with 48 bits of milliseconds, which are 12 hex digits with a hyphen
    // after the eighth. 1_700_000_000_000 is 18bcfe56800 in hex, so the id starts with
    // 018bcfe5-6800; removing the first hyphen and taking 12 digits gives the number back.
    const timeOf = (id: string) => Number.parseInt(id.replace('-', '').slice(0, 12), 16)
    expect([timeOf(basket.id), timeOf(made.id)]).toEqual([now.toMillis(), now.toMillis()])
  })
})

describe('a facility', () => {
  it('keeps the data of the server, and its own methods', () => {
    // The keys exportData and money collide with members of Facility and must not replace them,
    // whereas region is plain data and has to survive the export.
    const data = { ...testFacility.exportData(), region: { name: 'Centre' }, exportData: 'x', money: 1 }
    const facility = Facility.fromFacilityData(data)
    expect(facility.exportData()).toEqual({ ...testFacility.exportData(), region: { name: 'Centre' } })
    expect(facility.labelBuilder(labelOf('HAR', 6)).make(7)._unwrapOrThrow()).toBe('BTA-HAR-000007')
    // Half a cent cannot be represented, so 12.5 is refused, while 1250 is a whole number of
    // cents.
    expect(facility.money.fromCents(12.5).isErr()).toBe(true)
    expect(facility.money.fromCents(1250)._unwrapOrThrow().currencyCode).toBe('XAF')
    // No latitude or longitude reaches 500 degrees, so the position is dropped, but the facility
    // is still made.
    expect(Facility.fromFacilityData({ ...data, geolocation: [500, 0] }).geolocation).toBeUndefined()
  })
})

describe('a command that comes as data', () => {
  const commandOf = (
    kind: 'created' | 'changed' | 'archived',
    which: string,
    entityId: EntityId,
    ...args: unknown[]
  ) => ({
    kind,
    which,
    entityId,
    args,
    entityType: E_BASKET,
  })

  it('runs the method that is declared for its event', async () => {
    const id = EntityId().generate()
    // A fixed time in the context lets closedAt be compared exactly below; it reaches the methods
    // as their last argument.
    const context = { ...contexts.driver, dateTime: CDateTime.now() }
    const manager = entityManager()
    await manager.executeCommand(commandOf('created', 'BasketMade', id, { name: ' Reed ' }), context)._unwrapOrThrow()
    await manager.executeCommand(commandOf('changed', 'BasketFilled', id, { grams: 7 }), context)._unwrapOrThrow()
    // Closing declares no arguments, so the extra one is dropped. Were it passed on, it would
    // stand where the method expects the context.
    await manager.executeCommand(commandOf('changed', 'BasketClosed', id, 'ignored'), context)._unwrapOrThrow()
    const basket = await Basket.loadById(id)._unwrapOrThrow()
    // Here the checked arguments are passed on.
    expect([basket.name, basket.grams, basket.closedAt]).toEqual(['Reed', 7, context.dateTime])
  })

  it.each([
    [commandOf('archived', 'BasketArchived', '1'), InvalidArgument, 'Unexpected command.kind: archived'],
    [
      commandOf('created', 'BasketFilled', '1'),
      InvalidArgument,
      'Could not resolve BasketFilled metadata for static command',
    ],
    [
      commandOf('changed', 'toString', '1'),
      InvalidArgument,
      'Could not resolve toString metadata for instance command',
    ],
    [commandOf('created', 'BasketMade', '1'), ValidationFailed, 'expected'],
  ])('is refused when it fits none: %o', async (command, errorClass, message) => {
    // No basket with the id '1' is stored, and none is needed: the cases are refused by their
    // kind, the lookup of the command or the check of the arguments, before an entity would be
    // loaded.
    const error = (await entityManager().executeCommand(command))._unsafeUnwrapErr()
    expect(error).toBeInstanceOf(errorClass)
    expect(error.message).toContain(message)
  })
})
