/*
 * Checks the life of one entity through a sample class, Basket, from its first event to its
 * deletion. Each test starts on new in-memory storages with a driver as the acting user, sends
 * commands to a basket, and compares three things: the returned result, the basket's own state,
 * and the event names the storage holds for it. Versions count from 0, the created event, so a
 * basket with one further event stands at 1. Conflicts are provoked by a second instance, by
 * simultaneous commands or by a stubbed event storage.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { AccessDenied, DomainError, InvalidArgument, NotFound, RuntimeError, ValidationFailed } from '../errors'
import { err, errAsync, okAsync } from '../result'
import { contextOf, contexts, type InMemoryEntityStorage, type InMemoryEventStorage, startInMemory } from '../testing'
import { Basket, E_BASKET } from '../testing/Basket'
import { EntityId, ZodEntityId } from '../values/entityId'
import { RealUserRoles } from '../values/userRoles'
import type { EntityEvent } from './EntityEvent'
import {
  EntityEventFacilityIdMismatch,
  EntityEventStorageEntityVersionMismatch,
  EntityIsDeleted,
  UnsupportedEntityEvent,
} from './eventErrors'
import { entityManager } from './sharedEntityManager'

/**
 * Both are replaced before each test, so a helper must read them when it runs and not keep an
 * earlier one.
 */
let events: InMemoryEventStorage
let entities: InMemoryEntityStorage

beforeEach(() => {
  const storages = startInMemory(contexts.driver)
  events = storages.events
  entities = storages.entities
  entityManager.register(E_BASKET, Basket)
})

/**
 * Gives a basket at version 0 whose history is the single event BasketMade; the counts in the
 * tests below start from there.
 */
async function makeBasket() {
  const [basket] = await entityManager()
    .do(() => Basket.make(EntityId().generate(), { name: 'Reed' }))
    ._unwrapOrThrow()
  return basket
}

/**
 * Gives undefined for a command that succeeded, so an expectation about the error then fails
 * instead of passing unnoticed.
 */
const failureOf = async (result: PromiseLike<{ isErr(): boolean }>) => {
  const settled = (await result) as { error?: Error }
  return settled.error
}

/** Another live instance of the same entity, as a screen keeps one from before a synchronisation. */
async function staleTwinOf(basket: Basket) {
  // The order matters: the flush writes the basket's present state, then the reset makes the next
  // load build a new instance. Without the flush the twin would start from an older version, as
  // the restart test below does on purpose.
  await entityManager().flush()
  entities.reset()
  return Basket.loadByFullId(basket.getFullId())._unwrapOrThrow()
}

describe('a working day of one entity', () => {
  it('is made, changed, refused, reloaded after a conflict, tried out and read back', async () => {
    const basket = await makeBasket()
    const filled = await basket.fill({ grams: 4000 })._unwrapOrThrow()
    expect(filled).toMatchObject({
      which: 'BasketFilled',
      payload: { grams: 4000 },
      metadata: { kind: 'changed', entityType: 'Basket', entityId: basket.id, initiatedBy: contexts.driver.userId },
    })
    expect(ZodEntityId.safeParse(filled.id).success).toBe(true)
    expect(basket.entityVersion).toBe(1)

    // 4000 + 7000 is too much, while the 4000 + 5000 further down fits. The dry-run copy must
    // refuse by the same rule as the entity itself.
    expect(await failureOf(basket.fill({ grams: 7000 }))).toEqual(new DomainError('Basket is full'))
    expect(await failureOf(basket.pretend().fill({ grams: 7000 }))).toEqual(new DomainError('Basket is full'))
    const copy = basket.pretend()
    await copy.fill({ grams: 5000 })._unwrapOrThrow()
    expect([copy.grams, copy.entityVersion, basket.grams, basket.entityVersion]).toEqual([9000, 2, 4000, 1])

    // The twin takes version 2 with 4000 + 1000 grams while the basket still stands at version 1.
    // The basket's own fill then meets a conflict, catches up to 5000 and is recorded as version
    // 3, which gives 5500. The four names leave out both refused fills and the one on the copy.
    const twin = await staleTwinOf(basket)
    await twin.fill({ grams: 1000 })._unwrapOrThrow()
    await basket.fill({ grams: 500 })._unwrapOrThrow()
    expect([basket.grams, basket.entityVersion]).toEqual([5500, 3])
    expect(events.namesOf(basket.getFullId())).toEqual(['BasketMade', 'BasketFilled', 'BasketFilled', 'BasketFilled'])

    // A new instance from the factory has no events applied, so it replays the history from the
    // created event on. Equal properties show that the events alone are enough to rebuild the
    // state.
    const replayed = entityManager().entityFactory.make(Basket, basket.getFullId())._unwrapOrThrow()
    await replayed.applyStoredEvents()._unwrapOrThrow()
    expect(replayed.exportEntityProps()).toEqual(basket.exportEntityProps())
  })
})

describe('recording', () => {
  // A row holds the test's name, the command, the class of the error and a part of its message.
  // Several rows also fix the order of the checks: 1e9 + 0.5 grams breaks the schema and would
  // overfill the basket too, yet the schema's error must come first. The last row expects a thrown
  // TypeError to arrive as a failed result, not as a rejected promise.
  it.each<[string, (basket: Basket) => PromiseLike<{ isErr(): boolean }>, new (...args: never[]) => Error, string]>([
    [
      'an unknown event, before an incomplete context',
      b => b.recordThat('Burnt', {}, { userRoles: undefined }),
      UnsupportedEntityEvent,
      "Entity event 'Burnt' is not supported by 'Basket'",
    ],
    ['a name that every object has', b => b.recordThat('constructor', {}), UnsupportedEntityEvent, "'constructor'"],
    [
      'a user without the role',
      b => b.fill({ grams: 1 }, contextOf('hub-operator', 'analyst')),
      AccessDenied,
      'Access to Basket:BasketFilled denied for hub-operator|analyst',
    ],
    ['everyone but the system, with an empty role list', b => b.archive(), AccessDenied, 'denied for driver'],
    [
      'a payload against its schema, before the rule is asked',
      b => b.fill({ grams: 1e9 + 0.5 }),
      ValidationFailed,
      'int',
    ],
    [
      'a second created event',
      b => b.recordThat('BasketMade', { name: 'Two' }),
      RuntimeError,
      'current version is not -1',
    ],
    [
      'an event of another facility',
      b => b.close({ facilityId: EntityId().generate() }),
      EntityEventFacilityIdMismatch,
      'Facility ID mismatch',
    ],
    ['an event whose effect fails', b => b.setPrice(12.5), InvalidArgument, '12.5'],
    ['an event whose effect throws', b => b.recordThat('BasketPriced', undefined), TypeError, 'undefined'],
  ])('refuses %s, and stores nothing', async (_, command, errorClass, message) => {
    const basket = await makeBasket()
    // The snapshot is taken before the command, because an effect that fails halfway must leave no
    // trace in the state either.
    const before = basket.exportEntityProps()
    const error = await failureOf(command(basket))
    expect(error).toBeInstanceOf(errorClass)
    expect(error?.message).toContain(message)
    expect(events.namesOf(basket.getFullId())).toEqual(['BasketMade'])
    expect(basket.exportEntityProps()).toEqual(before)
    // The next good command is not held up by the refused one.
    expect((await basket.fill({ grams: 1 })).isOk()).toBe(true)
  })

  // A schema may trim or convert what it parses. The spaces have to survive in both the event and
  // the state, so that a replay gives the same name.
  it('keeps the payload as the command gave it', async () => {
    const [basket, made] = await Basket.make(EntityId().generate(), { name: ' Reed ' })._unwrapOrThrow()
    expect([made.payload, basket.name]).toEqual([{ name: ' Reed ' }, ' Reed '])
  })

  it('takes events after archiving, and none after deletion', async () => {
    const basket = await makeBasket()
    // Archiving needs the system's context, since the driver is denied it. The events take
    // versions 0 to 3, hence version 3 with four names; the fill after the deletion adds none.
    await basket.archive(contexts.system)._unwrapOrThrow()
    await basket.fill({ grams: 1 })._unwrapOrThrow()
    const deleted = await basket.delete()._unwrapOrThrow()
    expect(basket.deletedAt).toBe(deleted.metadata.occurredAt)
    expect(await failureOf(basket.fill({ grams: 1 }))).toBeInstanceOf(EntityIsDeleted)
    expect([basket.entityVersion, events.namesOf(basket.getFullId()).length]).toEqual([3, 4])
  })

  it('throws at once on an entity that no factory bound', () => {
    const loose = new Basket({ ...contexts.driver, entityType: E_BASKET, entityId: EntityId().generate() })
    // The error is thrown synchronously and is no failed result: recordThat asks for the write
    // queue before it enters asyncResult.
    expect(() => loose.close()).toThrow('Entity Event Writer was not set')
  })
})

describe('a version conflict', () => {
  const conflict = (event: EntityEvent, actual: number) => new EntityEventStorageEntityVersionMismatch(event, 0, actual)

  it('ends after 11 appends when the storage stays ahead', async () => {
    const basket = await makeBasket()
    let appends = 0
    // Setting another storage also drops the queue built on the old one, so the next command
    // writes to this stub.
    basket.setEventEntityStorage({
      // Reports versions 5, 6, 7 and so on, ahead of the basket's 0 each time. As readEvents
      // yields nothing, no reload can catch up, and the limit on attempts has to end the loop: one
      // append and ten repeats.
      append: event => errAsync(conflict(event, 5 + appends++)),
      appendAll: () => okAsync(),
      getLastEventVersion: () => okAsync(5),
      async *readEvents() {},
    })
    expect(await failureOf(basket.close())).toMatchObject({
      message: 'Too many reload attempts',
      opts: basket.getFullId(),
    })
    expect(appends).toBe(11)
  })

  it('is returned at once when the storage is not ahead', async () => {
    const basket = await makeBasket()
    let appends = 0
    basket.setEventEntityStorage({
      append: event => {
        appends++
        // The reported version 0 equals the basket's own, so a reload would bring nothing new and
        // a repeat would fail in the same way.
        return errAsync(conflict(event, 0))
      },
      appendAll: () => okAsync(),
      getLastEventVersion: () => okAsync(0),
      async *readEvents() {},
    })
    expect(await failureOf(basket.close())).toBeInstanceOf(EntityEventStorageEntityVersionMismatch)
    expect(appends).toBe(1)
  })

  it('lets one of two simultaneous commands through, and tells the other', async () => {
    const basket = await makeBasket()
    // Both commands start before either has settled. The second fails and is not repeated on the
    // new state, so grams stay at 1 and the history grows by one event.
    const results = await Promise.all([basket.fill({ grams: 1 }), basket.fill({ grams: 2 })])
    expect(results.map(result => result.isOk())).toEqual([true, false])
    expect([basket.grams, basket.entityVersion, events.namesOf(basket.getFullId()).length]).toEqual([1, 1, 2])

    const copy = basket.pretend()
    // A copy stores nothing, yet must settle the race alike: it starts with 1 gram at version 1,
    // and one fill brings both to 2.
    const tried = await Promise.all([copy.fill({ grams: 1 }), copy.fill({ grams: 2 })])
    expect(tried.map(result => result.isOk())).toEqual([true, false])
    expect([copy.grams, copy.entityVersion]).toEqual([2, 2])
  })

  it('is none when a reload meanwhile brought in the very event', async () => {
    const basket = await makeBasket()
    const append = events.append.bind(events)
    // Reloads the basket after the event is stored but before the command gets its answer, so the
    // reload may already apply version 1. Applying it a second time would give 2 grams.
    events.append = (event, expected) => append(event, expected).andThrough(() => basket.selfReload())
    expect((await basket.fill({ grams: 1 })).isOk()).toBe(true)
    expect([basket.grams, basket.entityVersion]).toEqual([1, 1])
  })

  it('brings in what was recorded but never written before the application ended', async () => {
    const basket = await makeBasket()
    await basket.fill({ grams: 100 })._unwrapOrThrow()
    await basket.close()._unwrapOrThrow()
    // No flush comes before this reset, so the fill and the closing exist as events but not in the
    // stored entity. The loaded basket is at 0; reopening first brings in versions 1 and 2 and is
    // then recorded as 3.
    entities.reset()

    const restarted = await Basket.loadById(basket.id)._unwrapOrThrow()
    expect(restarted.entityVersion).toBe(0)
    await restarted.reopen()._unwrapOrThrow()
    expect([restarted.entityVersion, restarted.grams]).toEqual([3, 100])
  })

  it('clears what the stored entity no longer has', async () => {
    const basket = await makeBasket()
    await basket.close()._unwrapOrThrow()
    const twin = await staleTwinOf(basket)
    await twin.reopen()._unwrapOrThrow()
    // The basket still has closedAt from version 1, which the twin's reopening removed. Importing
    // the stored fields over the old ones would not be enough if the removed one is simply absent.
    await basket.selfReload()._unwrapOrThrow()
    expect([basket.closedAt, basket.entityVersion]).toEqual([undefined, 2])
  })
})

describe('dry runs', () => {
  it('share no state with the entity', async () => {
    const basket = await makeBasket()
    const copy = basket.pretend()
    expect(copy.pretend()).toBe(copy)
    // pretend gives a dry-run copy back as it is, so a trial that must not touch that copy needs
    // throwawayCopy.
    const another = copy.throwawayCopy()
    await another.fill({ grams: 1 })._unwrapOrThrow()
    expect([another.grams, copy.grams, basket.grams]).toEqual([1, 0, 0])
  })

  it('create without storing, even under an id that is taken', async () => {
    const basket = await makeBasket()
    const [created] = await Basket.pretend().make(basket.id, { name: 'Twice' })._unwrapOrThrow()
    expect([created.isPretend(), created.name, created.entityVersion]).toEqual([true, 'Twice', 0])
    expect(events.namesOf(basket.getFullId())).toEqual(['BasketMade'])
    // The dry-run class replaces the factory that creators use, not loading: loadById still gives
    // the live basket, the very same instance.
    expect(await Basket.pretend().loadById(basket.id)._unwrapOrThrow()).toBe(basket)

    const newId = EntityId().generate()
    await Basket.pretend().make(newId, { name: 'Never' })._unwrapOrThrow()
    expect(await failureOf(Basket.loadById(newId))).toBeInstanceOf(NotFound)
  })
})

describe('the class', () => {
  it('tells who may record an event and read a file', () => {
    expect(Basket.getAllowedUserRolesFor('BasketFilled')._unwrapOrThrow()).toEqual(['driver'])
    // An event whose table entry names no roles is open to RealUserRoles; an unknown one is an
    // error, not an open event.
    expect(Basket.getAllowedUserRolesFor('BasketClosed')._unwrapOrThrow()).toEqual(RealUserRoles)
    expect(Basket.getFilesReadableByFor('photo')._unwrapOrThrow()).toEqual(RealUserRoles)
    expect(Basket.getAllowedUserRolesFor('Burnt')).toEqual(
      err(new InvalidArgument('Unknown Basket event: which=Burnt')),
    )
    expect(Basket.getFileResizeArgs('letter')).toEqual(err(new InvalidArgument('Unknown Basket file type: letter')))
  })
})

describe('files', () => {
  it('are attached through the handler of their type', async () => {
    const basket = await makeBasket()
    const fileId = EntityId().generate()
    // The type's handler is looked up first and the content type checked next, both before the
    // handler attaches anything.
    expect(await failureOf(basket.attachFile(fileId, 'photo', 'text/plain'))).toEqual(
      new InvalidArgument('Content type text/plain is not accepted'),
    )
    expect(await failureOf(basket.attachFile(fileId, 'letter', 'image/png'))).toEqual(
      new InvalidArgument('Unsupported file type: letter'),
    )
    await basket.attachFile(fileId, 'photo', 'image/png')._unwrapOrThrow()
    expect(basket.getFileIdsOfType('photo')._unwrapOrThrow()).toEqual([fileId])
    // Asking for the single id is an error for a type that may hold many files, even while exactly
    // one is attached.
    expect(basket.getFileIdOfType('photo').isErr()).toBe(true)
    await basket.detachFile(fileId, 'photo')._unwrapOrThrow()
    expect(basket.getFileIdsOfType('photo')._unwrapOrThrow()).toEqual([])
  })
})
