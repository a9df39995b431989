/*
 * Checks entity collections against an in-memory setup: derived copies, dry runs, loading, lookups
 * and the hooks of the asynchronous kind. Three baskets, made anew before each test, serve as
 * members, and a collection subclass with a field and a computed part shows what derivation must
 * carry over or rebuild. Many checks compare the joined names of the members, so one short string
 * covers both membership and order.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { Entity } from '../entities/Entity'
import { entityManager } from '../entities/sharedEntityManager'
import { Conflict, InvalidArgument, NotFound, RuntimeError } from '../errors'
import { err, errAsync, ok, okAsync } from '../result'
import { startInMemory } from '../testing'
import { Basket, E_BASKET } from '../testing/Basket'
import { EntityId } from '../values/entityId'
import { AsyncEntityCollection } from './AsyncEntityCollection'
import { EntityCollection } from './EntityCollection'

/**
 * A second entity type, needed only as the one that doesn't belong among baskets.
 */
class Crate extends Entity {}

/** As the collections of the domain: a field to carry over, and a part bound to the collection itself. */
class Baskets extends EntityCollection<Basket> {
  owner!: string
  totals!: { grams(): number }

  constructor(owner: string, baskets?: Basket[]) {
    super(E_BASKET, baskets)
    this.owner = owner
  }

  /**
   * Copies `owner` from the source but builds `totals` anew each time. Its function closes over
   * `this`, so taking over the source's object would make a derived collection sum the source's
   * members.
   */
  override _init(source?: this) {
    super._init(source)
    if (source) this.owner = source.owner
    this.totals = { grams: () => this.reduce((sum, basket) => sum + basket.grams, 0) }
  }
}

let a: Basket
let b: Basket
let c: Basket

const make = (name: string) =>
  entityManager()
    .do(() => Basket.make(EntityId().generate(), { name }))
    .map(([basket]) => basket)
    ._unwrapOrThrow()

/**
 * Accepts undefined because a group taken from `groupBy` may not exist; the comparison then fails
 * on the names instead of throwing here.
 */
const namesOf = (collection: { map<T>(fn: (basket: Basket) => T): T[] } | undefined) =>
  collection?.map(basket => basket.name).join('')

// Types are registered before the first basket is made. New baskets for each test keep grams
// filled or an archiving in one test out of the next.
beforeEach(async () => {
  startInMemory()
  entityManager.register(E_BASKET, Basket)
  entityManager.register('Crate', Crate)
  a = await make('a')
  b = await make('b')
  c = await make('c')
})

describe('derived collections', () => {
  it('keep the order, the class, its fields and the loaded state, and total their own members', async () => {
    const baskets = new Baskets('Ada', [a, b, c])
    await a.fill({ grams: 100 })._unwrapOrThrow()
    await b.fill({ grams: 20 })._unwrapOrThrow()

    // Each row gives a derived collection, its names in order and its sum. With 100 in a, 20 in b
    // and nothing in c, 'bc' must total 20 and 'ac' 100. Asking for the ids of c and a still gives
    // 'ac', since ids choose members but don't reorder them. Combining 'ca' with 'bc' gives 'cab':
    // c is held once, in its first place.
    const derived: [Baskets | undefined, string, number][] = [
      [baskets.take(2), 'ab', 120],
      [baskets.take(0), '', 0],
      [baskets.filter(basket => basket !== a), 'bc', 20],
      [baskets.filterByIds([c.id, a.id]), 'ac', 100],
      [baskets.except([a.id]), 'bc', 20],
      [baskets.except(new Baskets('Bob', [b])), 'ac', 100],
      [baskets.toSorted((x, y) => ((x.name ?? '') < (y.name ?? '') ? 1 : -1)), 'cba', 120],
      [baskets.groupBy(basket => (basket.grams > 0 ? 'filled' : 'empty')).filled, 'ab', 120],
      [new Baskets('Ada', [c, a]).combineWith(new Baskets('Bob', [b, c])), 'cab', 120],
      [baskets.pretend(), 'abc', 120],
    ]
    for (const [collection, names, grams] of derived) {
      expect(collection).toBeInstanceOf(Baskets)
      expect([namesOf(collection), collection?.totals.grams()]).toEqual([names, grams])
      // The owner is 'Ada' even where baskets of 'Bob' were joined in, so the collection on which
      // the method is called decides the fields.
      expect([collection?.owner, collection?.isLoaded()]).toEqual(['Ada', true])
    }
    // Deriving must leave the source as it was, in particular its order after `toSorted`.
    expect([namesOf(baskets), baskets.totals.grams()]).toEqual(['abc', 120])
  })

  it('refuse to mix types', () => {
    // Both collections are empty, so the refusal rests on their declared types and not on a
    // member.
    const crates = new EntityCollection<Entity>('Crate')
    expect(() => crates.combineWith(new Baskets('Ada'))).toThrow('Entity types mismatch: ours = Crate, theirs = Basket')
  })
})

describe('dry runs', () => {
  it('change neither the members nor what is stored, and lead back to it', async () => {
    const baskets = new Baskets('Ada', [a, b])
    const copies = baskets.pretend()
    await copies.eachAsync(copy => copy.fill({ grams: 7 }))._unwrapOrThrow()
    // Even the unchecked way in stores a dry-run copy, because the collection is in pretend mode.
    copies.setEntityUnsafe(c)

    // Two copies were filled with 7 each and c came in later without grams: 7 + 7 + 0 = 14. The
    // real baskets still sum to 0.
    expect(copies.totals.grams()).toBe(14)
    expect(copies.findById(c.id)._unwrapOrThrow()).not.toBe(c)
    // Pretending twice gives the same collection, so a caller need not ask whether it already
    // holds a dry run.
    expect(copies.pretend()).toBe(copies)
    expect(baskets.totals.grams()).toBe(0)

    // The way back keeps the membership of the dry run, c included, but yields the stored
    // entities, whose grams were never changed.
    const real = await copies.unpretend()._unwrapOrThrow()
    expect(real.exportArray()).toEqual([a, b, c])
    expect([real.isPretendMode, real.totals.grams()]).toEqual([false, 0])
  })
})

describe('loading', () => {
  it('finds entities by conditions and by their ids, gone ones only when asked', async () => {
    const baskets = new Baskets('Ada')
    expect(baskets.ensureIsLoaded()._unsafeUnwrapErr()).toEqual(new RuntimeError('Basket collection is not loaded'))
    // There is nothing to repeat before a first load, so `reload` fails instead of fetching
    // everything.
    expect((await baskets.reload())._unsafeUnwrapErr()).toBeInstanceOf(RuntimeError)

    expect(namesOf(await baskets.load({ name: ['a', 'b'] })._unwrapOrThrow())).toBe('ab')
    // Already loaded, so the new condition is ignored and c does not come in.
    expect(namesOf(await baskets.loadIfNotLoaded({ name: 'c' })._unwrapOrThrow())).toBe('ab')

    await a.archive()._unwrapOrThrow()
    // The archived a stays a member while `withArchived` is set. Calling `useOpts` without options
    // and reloading drops it, and c stays out because the reload keeps to what was asked for
    // before.
    baskets.useOpts({ withArchived: true })
    expect(namesOf(baskets)).toBe('ab')
    expect(namesOf(await baskets.useOpts().reload()._unwrapOrThrow())).toBe('b')
    baskets.unload()
    expect([baskets.isLoaded(), baskets.length]).toEqual([false, 0])
  })

  it('does not count as loaded with an entity that does not belong', () => {
    const crate = entityManager().entityFactory.make<Entity>('Crate', EntityId().generate())._unwrapOrThrow()
    const baskets = new Baskets('Ada', [a])
    // The cast gets the crate past the compiler to reach the check at run time. The former member
    // a is gone and both baskets are taken in, even c, which comes after the crate; yet the
    // collection doesn't count as loaded.
    const refusal = baskets.importLoaded([b, crate as Basket, c])._unsafeUnwrapErr()
    expect(refusal).toEqual(new InvalidArgument('Entity type mismatch: Basket expected, got Crate'))
    expect([namesOf(baskets), baskets.isLoaded()]).toEqual(['bc', false])
    expect(baskets.add(crate as Basket).isErr()).toBe(true)
  })
})

describe('members', () => {
  it('are found, or missed with the reason', () => {
    const baskets = new Baskets('Ada', [a])
    // `ensureHas` answers with the id, whether given an entity or an id, while the finders answer
    // with the entity.
    expect(baskets.ensureHas(a)._unwrapOrThrow()).toBe(a.id)
    expect(baskets.findOne(basket => basket.name === 'a')._unwrapOrThrow()).toBe(a)

    const missing = new NotFound(`Basket not found by id=${b.id}`)
    expect(baskets.ensureHas(b)._unsafeUnwrapErr()).toEqual(missing)
    expect(baskets.findById(b.id)._unsafeUnwrapErr()).toEqual(missing)
    expect(baskets.findOne(() => false)._unsafeUnwrapErr()).toEqual(new NotFound('Basket not found by condition'))
    expect(baskets.ensureNotHas(a.id)._unsafeUnwrapErr()).toEqual(new Conflict(`Basket with id=${a.id} already exists`))
    expect(new Baskets('Ada').ensureIsNotEmpty()._unsafeUnwrapErr().message).toBe('Basket collection is empty')
  })

  it('answer each call together, with the first failure in their order', async () => {
    const baskets = new Baskets('Ada', [a, b, c])
    // Calls that return nothing are filtered out before the results are combined, so the list
    // holds only given values. In the next check b is skipped and 'a' and 'c' move together
    // without a gap.
    expect(baskets.each(() => undefined)._unwrapOrThrow()).toEqual([])
    expect(baskets.each(basket => (basket === b ? undefined : ok(basket.name)))._unwrapOrThrow()).toEqual(['a', 'c'])
    // Both b and c fail here; the earlier member's error is the one reported.
    expect(baskets.each(basket => (basket === a ? ok() : err(new Error(basket.name))))._unsafeUnwrapErr().message).toBe(
      'b',
    )

    // Records each call, to show that a failure doesn't stop the remaining ones from being
    // started: all three are asked although the first already fails.
    const asked: (string | undefined)[] = []
    const outcome = await baskets.eachAsync(basket => {
      asked.push(basket.name)
      return errAsync(new Error(basket.name))
    })
    expect([asked.join(''), outcome._unsafeUnwrapErr().message]).toEqual(['abc', 'a'])
  })

  // The native `map` of arrays also passes an index, which would land in `context` and give [0,
  // 1].
  it('may be given to a function with an optional context', () => {
    const contextOf = (_basket: Basket, context?: unknown) => context
    expect(new Baskets('Ada', [a, b]).map(contextOf)).toEqual([undefined, undefined])
  })

  it('raise the version whenever they change', () => {
    const baskets = new Baskets('Ada')
    // Tells whether the change raised the version, not by how much, since one change may count
    // several steps.
    const raisedBy = (change: () => unknown) => {
      const before = baskets.version
      change()
      return baskets.version > before
    }
    expect(raisedBy(() => baskets.add(a))).toBe(true)
    // b is not held, so nothing is deleted and the version stays.
    expect(raisedBy(() => baskets.unsetUnsafe(b))).toBe(false)
    expect(raisedBy(() => baskets.unsetUnsafe([a.id]))).toBe(true)
    // The order of these calls matters: a had to be added before it could be removed, and b is put
    // in here so that `clear` has a member to drop.
    expect(raisedBy(() => baskets.importFromArrayUnsafe([b]))).toBe(true)
    expect(raisedBy(() => baskets.clear())).toBe(true)
  })
})

describe('AsyncEntityCollection', () => {
  it('holds only what its hooks let in, and tells them what left', async () => {
    const calls: string[] = []
    const baskets = new AsyncEntityCollection<Basket>(E_BASKET)
    baskets.setHooks({
      onBeforeAdd: added => {
        // Notes the members at the moment of the call. 'add a to ' ends in a blank because a is
        // not yet held while the hook runs.
        calls.push(`add ${added.map(basket => basket.name)} to ${namesOf(baskets)}`)
        return added.includes(b) ? errAsync(new Error('Locked by another')) : okAsync()
      },
      onAfterRemove: removed => {
        // By now the entity has left: with c remaining, the note reads 'remove a from c'.
        calls.push(`remove ${removed.map(basket => basket.name)} from ${namesOf(baskets)}`)
        return okAsync()
      },
      onFinalize: () => errAsync(new Error('Offline')),
    })

    await baskets.add(a)._unwrapOrThrow()
    expect((await baskets.add(b))._unsafeUnwrapErr().message).toBe('Locked by another')
    // Taken while only a is held, and still 'a' at the end, after c came and a went.
    const snapshot = baskets.readonly()
    await baskets.add(c)._unwrapOrThrow()
    // b was refused earlier and is no member, so the removal succeeds at once without calling the
    // hook; that is why no such entry stands in `calls`.
    await baskets.remove(b)._unwrapOrThrow()
    await baskets.remove(a)._unwrapOrThrow()

    expect([namesOf(baskets), namesOf(snapshot)]).toEqual(['c', 'a'])
    expect(calls).toEqual(['add a to ', 'add b to a', 'add c to a', 'remove a from c'])
    // A failure of the final hook reaches the caller of `finalize` instead of being swallowed.
    expect((await baskets.finalize())._unsafeUnwrapErr().message).toBe('Offline')
  })
})
