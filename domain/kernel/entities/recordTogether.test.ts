/*
 * Takes steps over several baskets against in-memory storages that are started anew before each
 * test. Most tests go through `share`, which fills one basket, closes another and makes a third,
 * and then compare the live instances with the event names in the storage. The two must agree: a
 * refused step leaves both as they were. Later tests cover nested steps, dry runs, copies kept too
 * long, steps that compete and instances that lag behind the storage.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { DomainError } from '../errors'
import { combineAsync, errAsync } from '../result'
import { contexts, type InMemoryEntityStorage, type InMemoryEventStorage, startInMemory } from '../testing'
import { Basket, E_BASKET } from '../testing/Basket'
import { EntityId } from '../values/entityId'
import { recordTogether } from './recordTogether'
import { entityManager } from './sharedEntityManager'

let events: InMemoryEventStorage
let entities: InMemoryEntityStorage
let baskets: [Basket, Basket]

/**
 * `Baskets` is the class itself or what `on(Basket)` gives, so the same helper works outside a
 * step and inside one. The creator answers with a list whose first item is the basket.
 */
const make = (name: string, Baskets = Basket) => Baskets.make(EntityId().generate(), { name }).map(([basket]) => basket)

beforeEach(async () => {
  const storages = startInMemory(contexts.driver)
  events = storages.events
  entities = storages.entities
  entityManager.register(E_BASKET, Basket)
  baskets = [await make('one')._unwrapOrThrow(), await make('two')._unwrapOrThrow()]
})

/** Moves cocoa from one basket into a new one, and closes the second. */
const share = (one: Basket, two: Basket, grams: number) =>
  recordTogether(on =>
    combineAsync(on(one).fill({ grams }), on(two).close(), make('new', on(Basket))).andThen(([, , basket]) =>
      basket.fill({ grams }).map(() => [basket, on(one)]),
    ),
  )

/**
 * In the order of `baskets`; a basket made inside a step is not among them.
 */
const histories = () => baskets.map(basket => events.namesOf(basket.getFullId()))

it('records what the entities did as one, and gives the live ones', async () => {
  const [one, two] = baskets
  const [made, same] = await share(one, two, 100)._unwrapOrThrow()
  expect(same).toBe(one)
  expect([one.grams, two.closedAt === undefined, made?.grams]).toEqual([100, false, 100])
  expect(histories()).toEqual([
    ['BasketMade', 'BasketFilled'],
    ['BasketMade', 'BasketClosed'],
  ])
  // The made basket stays usable after the step: its next event follows the two that the step
  // recorded, and loading by id gives the same instance.
  await made?.fill({ grams: 1 })._unwrapOrThrow()
  expect(events.namesOf((made as Basket).getFullId())).toEqual(['BasketMade', 'BasketFilled', 'BasketFilled'])
  expect(await Basket.loadById((made as Basket).id)._unwrapOrThrow()).toBe(made)
})

// A basket takes 10,000 grams, so 10,001 is refused by the basket's own rule, before anything is
// committed.
it('leaves no trace of a step that is refused, or whose events cannot be stored', async () => {
  const [one, two] = baskets
  expect((await share(one, two, 10_001))._unsafeUnwrapErr()).toEqual(new DomainError('Basket is full'))

  // Here the step itself succeeds and only the commit fails. The error is no version mismatch, so
  // `recordTogether` gives it back without another attempt.
  const { appendAll } = events
  events.appendAll = () => errAsync(new Error('disk full'))
  expect((await share(one, two, 100))._unsafeUnwrapErr().message).toBe('disk full')
  expect([one.grams, one.entityVersion, two.closedAt]).toEqual([0, 0, undefined])
  expect(histories()).toEqual([['BasketMade'], ['BasketMade']])

  // With the storage working again the same baskets can take the step: the failures left nothing
  // behind that blocks them.
  events.appendAll = appendAll
  expect((await share(one, two, 100)).isOk()).toBe(true)
})

// Closing `one` succeeds within the step, yet it must stay open because the other half is refused.
it('refuses a new entity whose id is taken', async () => {
  const [one, two] = baskets
  const taken = recordTogether(on => combineAsync(on(one).close(), on(Basket).make(two.id, { name: 'again' })))
  expect((await taken)._unsafeUnwrapErr().message).toContain('already exists')
  expect(one.closedAt).toBeUndefined()
})

describe('within another one', () => {
  it('a step becomes part of it', async () => {
    const [one, two] = baskets
    // The inner step puts 1 gram into `two` before the outer one adds `grams`: 10,000 makes 10,001
    // and is refused, 9,999 fills it exactly. The refusal comes after the inner step has ended, so
    // that step's events must be dropped as well.
    const outer = (grams: number) =>
      recordTogether(on =>
        on(one)
          .close()
          .andThen(() => share(on(two), on(one), 1))
          .andThen(() => on(two).fill({ grams })),
      )
    expect((await outer(10_000)).isErr()).toBe(true)
    expect(histories()).toEqual([['BasketMade'], ['BasketMade']])
    await outer(9_999)._unwrapOrThrow()
    // `one` is closed twice, first by the outer step and then by the inner one.
    expect(histories()).toEqual([
      ['BasketMade', 'BasketClosed', 'BasketClosed'],
      ['BasketMade', 'BasketFilled', 'BasketFilled'],
    ])
    expect(two.grams).toBe(10_000)
  })

  // The copy is the first that `share` names, which makes the whole step a dry run: the live `two`
  // is not closed, and the new basket is a pretended one. The second call would bring the copy to
  // 10,100 grams; its refusal leaves the 100 from the first.
  it('a dry run stays one', async () => {
    const [one, two] = baskets
    const copy = one.pretend()
    const [made] = await share(copy, two, 100)._unwrapOrThrow()
    expect([copy.grams, copy.isPretend(), made?.isPretend()]).toEqual([100, true, true])
    expect((await share(copy, two, 10_000)).isErr()).toBe(true)
    expect(copy.grams).toBe(100)
    expect([one.grams, two.closedAt]).toEqual([0, undefined])
    expect(histories()).toEqual([['BasketMade'], ['BasketMade']])
  })
})

// The live `one` is named first, so the step is a real one and the copy that follows is refused.
it('refuses copies whose events would be lost', async () => {
  const [one, two] = baskets
  expect((await share(one, two.pretend(), 1))._unsafeUnwrapErr().message).toContain('A copy cannot take part')
  // What `on` gives is valid only during the step, so the test carries it out to use it too late.
  const kept: Basket[] = []
  await recordTogether(on => {
    kept.push(on(one))
    return on(one).close()
  })._unwrapOrThrow()
  expect((await kept[0]?.reopen())?._unsafeUnwrapErr().message).toContain('The step is over')
  expect(histories()[0]).toEqual(['BasketMade', 'BasketClosed'])
})

// Thirty steps of 400 grams start at once. 25 of them make 10,000, and the other five must see
// that total and be refused.
it('lets steps that meet in an entity take turns, each with its checks', async () => {
  const [one, two] = baskets
  const steps = Array.from({ length: 30 }, () => share(one, two, 400))
  const outcomes = await Promise.all(steps)
  expect(outcomes.filter(outcome => outcome.isOk())).toHaveLength(25)
  expect(one.grams).toBe(10_000)
})

// The inner `share` gets the live baskets instead of those from `on`, so it is a step of its own.
// It waits for `one`, which the outer step holds while waiting for the inner.
it('does not wait for ever for a step that waits for it', async () => {
  const [one, two] = baskets
  vi.useFakeTimers()
  const apart = recordTogether(on =>
    on(one)
      .close()
      .andThen(() => share(one, two, 1)),
  )
  // Fake time makes the waiting limit pass without a real delay.
  await vi.advanceTimersByTimeAsync(10_000)
  expect((await apart)._unsafeUnwrapErr().message).toBe('Another step over the same entities does not end')
  vi.useRealTimers()
  expect(histories()).toEqual([['BasketMade'], ['BasketMade']])
})

it('starts again on what was recorded through another instance', async () => {
  const [one, two] = baskets
  await entityManager().flush()
  entities.reset()
  // After the reset, loading gives a second instance, and what that one records leaves `one`
  // behind the storage.
  const twin = await Basket.loadById(one.id)._unwrapOrThrow()
  await twin.fill({ grams: 9_000 })._unwrapOrThrow()
  // `one` still shows 0 grams, so only a reload reveals that 9,000 + 2,000 is too much. Another
  // 1,000 fits, and the version is 2: made at 0, filled by the twin at 1 and by the step at 2.
  expect((await share(one, two, 2_000))._unsafeUnwrapErr()).toEqual(new DomainError('Basket is full'))
  await share(one, two, 1_000)._unwrapOrThrow()
  expect([one.grams, one.entityVersion]).toEqual([10_000, 2])
})
