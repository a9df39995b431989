/*
 * Checks the scan list from outside, through what a screen would hear and which locks the server
 * holds. Each test opens a list on a simulated lock server, offers it the barrels a, b and c, and
 * compares the names that are listed with the messages in `heard`. The options and the server may
 * be changed in the middle of a test, since the list reads both when it needs them. Short sleeps
 * put answers, stops and commands in a chosen order.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { HttpError, type LockAnswer } from '@/client/http'
import { ApiLocker, BarrelCollectionLocker } from '@/client/locks'
import { type Barrel, FarmHarvestAsyncBarrelCollection, pickUpHarvest } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { asyncResult, errAsync, ok, okAsync, ResultAsync, sleep } from '@/domain/kernel'
import { BarrelDoubleScanAction, createScanList, type ScanListOptions, type ScannedBarrel } from './scanList'

/** The server's side of the locks: what others hold, and what was asked for. */
class LockServer {
  readonly ofOthers = new Set<string>()
  readonly held = new Set<string>()
  isUnreachable = false
  delayMs = 0

  readonly client = {
    acquireLocks: ({ ids }: { ids: readonly string[] }) => this.answer(ids, id => this.held.add(id)),
    releaseLocks: ({ ids }: { ids: readonly string[] }) => this.answer(ids, id => this.held.delete(id)),
  }

  /**
   * Grants what it can even when some ids are refused: asked for a and b while others hold b, it
   * adds a to `held` and names b as busy. With a delay the change happens only when the time is
   * up, so a lock can be granted to a list that has ended meanwhile.
   */
  private answer(ids: readonly string[], change: (id: string) => void): ResultAsync<LockAnswer> {
    if (this.isUnreachable) return errAsync(new HttpError('Network Error', { method: 'POST', path: '/locks' }))
    return asyncResult(async () => {
      if (this.delayMs > 0) await sleep(this.delayMs)
      for (const id of ids) if (!this.ofOthers.has(id)) change(id)
      return ok({ busy: ids.filter(id => this.ofOthers.has(id)) })
    })
  }
}

let day: CollectionDay
let server: LockServer
let [a, b, c] = [] as unknown as [Barrel, Barrel, Barrel]
/**
 * Goes by the label number, so it needs the barrels registered in the order a, b, c: label 2 gives
 * index 1, which is b.
 */
const nameOf = (barrel: Barrel) => 'abc'[Number(barrel.labelNumber) - 1] ?? '?'

/** A screen that picks barrels up, and what it heard from its list. */
const openScreen = (options: Partial<ScanListOptions> = {}) => {
  const heard: string[] = []
  const hear = (what: string) => (barrel: Barrel) => void heard.push(`${what} ${nameOf(barrel)}`)
  // Stays open to changes: it is spread anew whenever the list asks for its options, so setting
  // `given.isPaused` works on a list that is already running.
  const given = {
    accept: (barrel: Barrel) => barrel.pretend().pickUpFromPickupZone(),
    onAccepted: hear('accepted'),
    onRejected: async (barrel: Barrel) => hear('rejected')(barrel),
    onChanged: hear('changed'),
    onRemoved: async (barrel: Barrel) => hear('removed')(barrel),
    onLockFailed: hear('locked'),
    onError: (error: Error) => void heard.push(`error ${error.message}`),
    ...options,
  }
  const list = createScanList(() => ({
    makeLockable: barrels => BarrelCollectionLocker.injectInto(barrels, new ApiLocker(server.client)),
    reader: { start: () => void heard.push('reading'), stop: async () => void heard.push('still') },
    report: () => {},
    log: () => {},
    ...given,
  }))
  // Tells no list from an empty one: undefined after a stop, an empty string after a start.
  const names = () => list.current().barrels?.map(nameOf).join('')
  return { list, heard, given, names }
}

beforeEach(async () => {
  day = new CollectionDay()
  server = new LockServer()
  a = await day.registerBarrel()
  b = await day.registerBarrel()
  // The only barrel of another size, for the test whose check compares sizes.
  c = await day.registerBarrel('small')
  day.signIn('driver')
})

describe('a barrel that is read', () => {
  const { Keep, Remove, Change } = BarrelDoubleScanAction

  // The columns are the case, the answer to the question, the names left in the list and what is
  // heard after the first acceptance. An answer of undefined changes nothing, while a missing
  // `onDoubleScan` takes the barrel off.
  it.each<[string, ScanListOptions['onDoubleScan'], string, string[]]>([
    ['keeps it', async () => Keep, 'a', []],
    ['is replaced by another question', async () => undefined, 'a', []],
    ['takes it off', async () => Remove, '', ['removed a']],
    ['wants to change it', async () => Change, 'a', ['changed a']],
    ['was never asked for', undefined, '', ['removed a']],
  ])('a second time while it is listed: the answer %s', async (_, onDoubleScan, left, told) => {
    const { list, heard, names } = openScreen({ onDoubleScan, isOnline: true })
    await list.start()
    await list.offer(a)
    await list.offer(a)
    expect(names()).toBe(left)
    expect([...server.held]).toEqual(left ? [a.id] : [])
    expect(heard).toEqual(['reading', 'accepted a', ...told])
  })

  it('joins only when the screen has a use for it, and stays listed when that ends', async () => {
    const { list, heard, names } = openScreen()
    await list.start()
    await list.offer(a)
    await a.pickUpFromPickupZone()._unwrapOrThrow()
    await b.pickUpFromPickupZone()._unwrapOrThrow()
    // The check comes before the look into the list. As a is already picked up, the check turns it
    // down, and the second reading doesn't count as a double scan that would remove it.
    await list.offer(a)
    await list.offer(b)
    expect(names()).toBe('a')
    expect(heard).toEqual(['reading', 'accepted a', 'rejected a', 'rejected b'])
  })

  it('is listed as a copy that neither the check nor the store knows', async () => {
    const accept = (barrel: Barrel) => barrel.pretend().pickUpFromPickupZone()
    const { list } = openScreen({ pretend: true, accept })
    await list.start()
    await list.offer(a)
    const [copy] = list.current().barrels?.exportArray() ?? []
    expect(copy).not.toBe(a)
    // The check gets a throwaway copy, so its trial pick-up doesn't show in the status of the
    // listed one.
    expect([copy?.isPretend(), copy?.locationStatus]).toEqual([true, 'available'])
  })
})

it('takes one barrel at a time, and none while the screen has no use for any', async () => {
  const { list, given, names } = openScreen({
    accept: barrel => {
      const [first] = list.current().barrels?.exportArray() ?? []
      return !first || first.barrelType === barrel.barrelType ? okAsync() : errAsync(new Error('Another size'))
    },
    isOnline: true,
  })
  await list.start()
  server.delayMs = 5
  // Both are offered at once, but c waits for its turn until a has its lock. Were they checked
  // side by side, both would find the list empty and c would join.
  await Promise.all([list.offer(a), list.offer(c)])
  expect(names()).toBe('a')

  given.isPaused = true
  // Dropped without a word and not kept for later, so b has to be offered again below.
  await list.offer(b)
  given.isPaused = false
  expect(names()).toBe('a')
  await list.offer(b)
  expect(names()).toBe('ab')
})

describe('with server locks', () => {
  it('names whatever is in the way: the new barrel, or a listed one that somebody took meanwhile', async () => {
    vi.useFakeTimers()
    const { list, heard, names } = openScreen({ isOnline: true })
    await list.start()
    server.ofOthers.add(b.id)
    await list.offer(b)
    await list.offer(a)
    await vi.advanceTimersByTimeAsync(31_000)
    server.ofOthers.delete(b.id)
    server.ofOthers.add(a.id)
    // The request for c asks for a again too, and only a is refused. Since c isn't among the
    // refused ids, the listed a is named, and c stays out.
    await list.offer(c)
    expect(heard).toEqual(['reading', 'locked b', 'accepted a', 'locked a'])
    expect(names()).toBe('a')
    vi.useRealTimers()
  })

  it('tells when the server cannot be reached, and still lets a barrel go', async () => {
    const { list, heard, names } = openScreen({ isOnline: true })
    await list.start()
    await list.offer(a)
    server.isUnreachable = true
    await list.offer(b)
    await list.remove(a)
    expect(names()).toBe('')
    // The removal doesn't wait for the server, so the failed release is heard only after it.
    await sleep(0)
    expect(heard).toEqual(['reading', 'accepted a', 'error Network Error', 'removed a', 'error Network Error'])
  })

  it('keeps the list when the screen goes online or offline', async () => {
    const { list, given, names } = openScreen()
    await list.start()
    await list.offer(a)
    given.isOnline = true
    list.renew()
    // Carrying a over to the new list asks for no lock yet. The next barrel that joins brings the
    // locks for both.
    expect([names(), server.held.size]).toEqual(['a', 0])
    await list.offer(b)
    expect([names(), server.held.size]).toEqual(['ab', 2])
    given.isOnline = false
    list.renew()
    // `renew` ends the old list without waiting, and its locks go back a moment later.
    await sleep(0)
    expect([names(), server.held.size]).toEqual(['ab', 0])
  })

  it('gives every lock back at the end, also one that the server grants too late', async () => {
    const { list, names } = openScreen({ isOnline: true })
    await list.start()
    await list.offer(a)
    // From here on a grant and a release take 5 ms each, so the stop after 1 ms comes before the
    // grant for b.
    server.delayMs = 5
    const late = list.offer(b)
    await sleep(1)
    await list.stop()
    await late
    // `offer` doesn't wait for the release that follows a late grant, and that takes another 5 ms.
    await sleep(10)
    expect([names(), server.held.size]).toEqual([undefined, 0])
    await list.start()
    expect(names()).toBe('')
  })

  it('gives back the lock of a barrel that asks for it only after the screen was left', async () => {
    const { list } = openScreen({
      isOnline: true,
      // Asks for the lock about 5 ms after the offer, when the stop has already finalized the
      // list. The lock comes back only because the list is finalized once more after such a late
      // addition.
      addBarrelToCollection: (barrels, barrel) => asyncResult(() => sleep(5).then(() => barrels.add(barrel))),
    })
    await list.start()
    const late = list.offer(a)
    await sleep(1)
    await list.stop()
    await late
    await sleep(0)
    expect([...server.held]).toEqual([])
  })
})

it('ends with the last word when starts and stops overtake each other', async () => {
  const { list, heard, names } = openScreen({ isOnline: true })
  await list.start()
  void list.stop()
  // Waits for the first stop. By then the second stop has begun another visit, so this start gives
  // up before its reader: one reading, two stills.
  const started = list.start()
  await list.stop()
  await started
  expect([names(), heard]).toEqual([undefined, ['reading', 'still', 'still']])
})

describe('the command', () => {
  const pickUp = (barrel: Barrel) => barrel.pickUpFromPickupZone()
  const placesOf = (...barrels: Barrel[]) => barrels.map(({ location }) => location.type)

  it('runs on every barrel of the list, or on none', async () => {
    const { list, names } = openScreen()
    await list.start()
    for (const barrel of [a, b, c]) await list.offer(barrel)
    // Changed after b has joined, so the check at the door didn't see it and only the command can
    // fail on it.
    await b.markBarrelDamaged()._unwrapOrThrow()

    const refused = await list.submit(pickUp)
    expect(refused._unsafeUnwrapErr().name).toBe('BarrelIsDamaged')
    expect([names(), placesOf(a, c)]).toEqual(['abc', ['facility', 'facility']])

    // A failed step is forgotten, so the shorter list can be submitted again. After a success the
    // old answer would come back instead.
    await list.remove(b)
    expect((await list.submit(pickUp))._unsafeUnwrap()).toHaveLength(2)
    expect(placesOf(a, b, c)).toEqual(['transit', 'facility', 'transit'])
  })

  it('may be one step for the whole list, which knows what people tried on it, and is not taken twice', async () => {
    const { farmerId, plotId } = day
    const atFarmer = [await day.handBarrelToFarmer(), await day.handBarrelToFarmer()] as const
    const { list } = openScreen({
      accept: barrel => barrel.pretend().fillWithHarvest({ farmerId, plotId }),
      collectionFactory: () => FarmHarvestAsyncBarrelCollection.new(farmerId, plotId),
      addBarrelToCollection: (barrels, barrel) =>
        (barrels as FarmHarvestAsyncBarrelCollection).addAndFillWithHarvest(barrel.pretend()),
    })
    await list.start()
    for (const barrel of atFarmer) await list.offer(barrel)
    const [lessFull] = list.current().barrels?.exportArray() ?? []
    // Changes the listed copy only. `collect` takes the volume from `listed` and the barrel from
    // `stored`, which is how the 30 litres reach the record.
    await lessFull?.harvestVolumeEstimated({ volumeInLiters: 30 })._unwrapOrThrow()

    const collect = (barrels: ScannedBarrel[]) =>
      pickUpHarvest(
        { farmerId, plotId },
        barrels.map(({ stored, listed }) => ({ barrel: stored, volumeInLiters: listed.harvest?.volumeInLiters })),
        { hoursAtFarmer: 0 },
      )
    // The command fails for this role, and must leave both barrels empty and the list open for the
    // driver's try.
    day.signIn('accountant')
    expect((await list.submitTogether(collect)).isErr()).toBe(true)
    expect(atFarmer.map(({ contentsStatus }) => contentsStatus)).toEqual(['empty', 'empty'])

    day.signIn('driver')
    const written = await list.submitTogether(collect)
    expect(atFarmer.map(({ farmHarvestId, harvest }) => [farmHarvestId, harvest?.volumeInLiters])).toEqual([
      [written._unsafeUnwrap().id, 30],
      [written._unsafeUnwrap().id, 50],
    ])
    // The very same result object shows that `collect` didn't run again.
    expect(await list.submitTogether(collect)).toBe(written)
  })

  it('takes a barrel that is just joining, and none that comes while it runs', async () => {
    const { list, heard } = openScreen({ isOnline: true })
    await list.start()
    server.delayMs = 5
    const joining = list.offer(a)
    await sleep(1)
    // Does nothing until the command has begun and put its own function here. Called earlier, it
    // would leave the command waiting forever.
    let goOn = () => {}
    const written = list.submit(barrel =>
      ResultAsync.fromSafePromise(new Promise<void>(resolve => (goOn = resolve))).andThen(() => pickUp(barrel)),
    )
    await joining
    // Gives the command time to load the barrel and begin, so that the next offer falls into its
    // run.
    await sleep(1)
    await list.offer(b)
    goOn()
    expect((await written)._unsafeUnwrap()).toHaveLength(1)
    // Still turned away after the success: the list stays handed over until the next start or
    // stop.
    await list.offer(b)
    expect(heard).toEqual(['reading', 'accepted a'])
  })

  it('works on the stored barrel behind a copy, has nothing to do on an empty list, and none without one', async () => {
    const { list } = openScreen({ pretend: true })
    await list.start()
    expect((await list.submit(pickUp))._unsafeUnwrap()).toEqual([])
    // The empty submit has succeeded as well, and its answer would be given again for a. A new
    // start clears it.
    await list.start()
    await list.offer(a)
    await list.submit(pickUp)._unwrapOrThrow()
    expect(placesOf(a)).toEqual(['transit'])
    await list.stop()
    expect((await list.submit(pickUp))._unsafeUnwrapErr().message).toBe('No barrel collection')
  })
})
