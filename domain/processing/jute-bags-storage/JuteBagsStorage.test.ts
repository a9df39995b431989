/*
 * Tests jute bag storages through the domain: which registrations are refused, and which bags a
 * storage takes. Each test starts with a new ProcessingDay and a signed-in supervisor, and the bag
 * tests add a batch to fill bags from. Refusals are compared by message, so the wording of the
 * errors is part of what is tested.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { messageOf } from '@/domain/registry/testing'
import { type Batch, JuteBagsStorage, JuteBagsStorageId } from '..'
import { ProcessingDay } from '../testing'

let day: ProcessingDay
beforeEach(() => {
  day = new ProcessingDay()
  day.signIn('hub-supervisor')
})

type Payload = Parameters<typeof JuteBagsStorage.register>[1]
/**
 * A new id each time, so that a refusal comes from the payload and not from a repeated id.
 */
const register = (payload: Payload) => JuteBagsStorage.register(JuteBagsStorageId.generate(), payload)

const cocoon: Payload = { storageType: 'cocoon', labelNumber: '000001', name: 'North', capacityLimitInGrams: 1000 }
const pallet: Payload = { storageType: 'pallet', labelNumber: '01', name: 'North' }
const cell: Payload = { storageType: 'grid-cell', labelNumber: 'A1', name: 'A1' }

describe('registration', () => {
  // Each row spoils one field of a valid payload. The last one uses "constructor", a name that
  // plain objects inherit, so a bare property lookup by type would find something; the schema has
  // to refuse it first.
  it.each<[Payload, string]>([
    [{ ...cocoon, capacityLimitInGrams: undefined }, 'Storage type cocoon is expected to have  capacity limit'],
    [{ ...pallet, capacityLimitInGrams: 1 }, 'Storage type pallet is expected to have no  capacity limit, got 1'],
    [{ ...cocoon, name: '  ' }, "Invalid cocoon name: '  '"],
    [{ ...cell, name: 'a1' }, "Invalid grid cell name: 'a1'"],
    [{ ...cell, name: ' A1' }, 'Invalid grid cell name'],
    [{ ...cell, name: 'A12' }, 'Invalid grid cell name'],
    [{ ...cocoon, labelNumber: '000000' }, 'Invalid CCN label number'],
    [{ ...pallet, labelNumber: '1' }, 'Invalid PAL label number'],
    [{ ...cell, labelNumber: 'a1' }, 'Invalid CEL label number'],
    [{ ...pallet, storageType: 'constructor' as 'pallet' }, 'Invalid option'],
  ])('refuses %o', async (payload, message) => {
    expect(await messageOf(register(payload))).toContain(message)
  })

  it('gives a name once to each type', async () => {
    const [storage] = await register(cocoon)._unwrapOrThrow()
    expect(storage).toMatchObject({ isAvailable: false, notes: '' })
    expect((await register(pallet)).isOk()).toBe(true)
    // The label number differs from the first cocoon's, which leaves the name as the only
    // conflict.
    expect(await messageOf(register({ ...cocoon, labelNumber: '000002' }))).toBe(
      "Jute Bag Storage of type 'cocoon' named 'North' already exists",
    )
  })
})

describe('a bag', () => {
  let batch: Batch
  beforeEach(async () => {
    batch = await day.baggingBatch()
  })

  it('goes where it fits', async () => {
    const [open, closed] = [await day.registerJuteBag(), await day.sealedBag(batch, 500)]
    await day.fill(open, batch)
    // The limit is one gram above the 1000 g that are to fit, because reaching the limit already
    // counts as busy.
    const [storage, stack] = [await day.registerCocoon(1001), await day.registerPallet()]
    const [place] = await register({ ...cell, isAvailable: true })._unwrapOrThrow()
    day.signIn('hub-operator')

    // The weight is asked for before the seal.
    expect(await messageOf(open.moveToStorage(storage))).toBe('Jute bag is not weighed')
    expect(await messageOf(open.moveToStorage(stack))).toBe('Jute bag is not sealed')
    await open.moveToStorage(place)._unwrapOrThrow()

    await closed.moveToStorage(storage)._unwrapOrThrow()
    // With 500 g inside, 501 more make 1001, which reaches the limit. Weighed again at 500, the
    // bag brings the total to 1000 and fits.
    const second = await day.sealedBag(batch, 501)
    expect(await messageOf(second.moveToStorage(storage))).toBe('Is busy')
    await second.unseal()._unwrapOrThrow()
    await second.weighJuteBagHarvest(batch.id, 500)._unwrapOrThrow()
    await second.seal()._unwrapOrThrow()
    await second.moveToStorage(storage)._unwrapOrThrow()
    expect(await storage.getTotalContentsWeightInGrams()._unwrapOrThrow()).toBe(1000)

    // Out of the cocoon without the cocoon's doing.
    await second.moveToStorage(stack)._unwrapOrThrow()
    await closed.unseal()._unwrapOrThrow()
    // One bag has left for the pallet and the other is open, so neither adds weight. The storage
    // was told of neither change and has to load its bags afresh.
    expect(await storage.getTotalContentsWeightInGrams()._unwrapOrThrow()).toBe(0)
    expect((await stack.getJuteBags()._unwrapOrThrow()).exportArray()).toEqual([second])
  })

  // Each bag fits alone, 600 under 1000, but both make 1200. The moves start without waiting for
  // each other, so this passes only if check and assignment form one step.
  it('finds no room that another one takes at the same moment', async () => {
    const bags = [await day.sealedBag(batch, 600), await day.sealedBag(batch, 600)]
    const storage = await day.registerCocoon(1000)
    const moved = await Promise.all(bags.map(bag => bag.moveToStorage(storage)))
    expect(moved.map(outcome => outcome.isOk())).toEqual([true, false])
  })

  it('goes nowhere that is closed', async () => {
    const [bag, stack] = [await day.registerJuteBag(), await day.registerPallet()]
    await stack.makeUnavailable()._unwrapOrThrow()
    // The bag is also unsealed, yet the message is about availability, which is checked first.
    expect(await messageOf(bag.moveToStorage(stack))).toBe('Is not available')
    expect(await stack.canAcceptJuteBag(bag)._unwrapOrThrow()).toBe(false)
  })
})
