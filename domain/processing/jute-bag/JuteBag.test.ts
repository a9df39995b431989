/*
 * Takes bags through registration, filling, sealing, damage, storage and shipment, and checks both
 * their fields and their refusals. Before each test, `beforeEach` sets up a new day with one batch
 * and one open bag. Steps that must succeed are unwrapped, so a failure throws and ends the test
 * there. Steps that must be refused go through `messageOf`, and the exact text shows which rule
 * refused them.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { EntityId } from '@/domain/kernel'
import { messageOf } from '@/domain/registry/testing'
import { type Batch, findJuteBagDryingTable, JuteBag, JuteBagHarvestId, JuteBagId, type JuteBagType } from '..'
import { ProcessingDay } from '../testing'

let day: ProcessingDay
let batch: Batch
let bag: JuteBag
beforeEach(async () => {
  day = new ProcessingDay()
  batch = await day.baggingBatch()
  bag = await day.registerJuteBag()
})

/**
 * Weighed from the start, because a begun bag takes no further share while one in it has no
 * weight. Without an argument the share comes from a batch of its own, so it does not count as a
 * duplicate.
 */
const share = (batchId = EntityId().generate()) => ({ batchId, grade: 'premium', weightInGrams: 100 }) as const
/**
 * Each call makes a new share ID, so a refusal comes from the rules of the bag and not from a
 * repeated ID.
 */
const add = (to: JuteBag, part: Parameters<JuteBag['registerAndAddHarvest']>[1]) =>
  to.registerAndAddHarvest(JuteBagHarvestId.generate(), part)

describe('registration', () => {
  // Label and type are judged together: 000123 fits a standard bag, also when no type is given,
  // but not a plastic one. Plain JavaScript objects inherit a property named 'constructor', so a
  // type looked up in an object must not be found by that name.
  it.each<[string, JuteBagType | undefined, boolean]>([
    ['000123', undefined, true],
    ['000123', 'standard', true],
    ['000123', 'plastic', false],
    ['000000', undefined, false],
    ['07-20250314-001', 'plastic', true],
    ['07-20250314-001', undefined, false],
    ['000123', 'constructor' as JuteBagType, false],
  ])('of %s as %s: %s', async (labelNumber, juteBagType, isPossible) => {
    const registered = await JuteBag.register(JuteBagId.generate(), { labelNumber, juteBagType })
    expect(registered.isOk()).toBe(isPossible)
  })

  it('gives a label number once', async () => {
    expect(bag).toMatchObject({ juteBagType: 'standard', status: 'bagging', contentsStatus: 'empty', batchIds: [] })
    const { labelNumber } = bag
    // The bag ID is new here, so only the label number can clash.
    expect(await messageOf(JuteBag.register(JuteBagId.generate(), { labelNumber }))).toBe(
      `JuteBag label number ${labelNumber} is already in use`,
    )
  })
})

describe('the contents', () => {
  it('are of one grade, with one share for each batch, until the bag is full', async () => {
    await add(bag, share(batch.id))._unwrapOrThrow()
    expect(await messageOf(add(bag, share(batch.id)))).toBe(
      `Jute bag contents duplicate, batch ID already exists: ${batch.id}`,
    )
    // The words follow the error class: 'expected' is the grade of the share that comes, 'got' is
    // that of the bag.
    expect(await messageOf(add(bag, { ...share(), grade: 'domestic' }))).toBe(
      "Cannot mix grades: expected 'domestic', got: 'premium'",
    )
    await add(bag, { ...share(), isFullNow: true })._unwrapOrThrow()
    // The grade fits and the batch is new, so only the full bag is left as a reason.
    expect(await messageOf(add(bag, share()))).toBe(
      'Jute bag contents status mismatch: expected empty|partially-filled, actual: full',
    )
  })

  it('take a share that comes twice at once only once', async () => {
    const [batch, bag] = [await day.baggingBatch(), await day.registerJuteBag()]
    const put = () =>
      batch.getController().registerJuteBagHarvest(bag, JuteBagHarvestId.generate(), { weightInGrams: 9 })
    // Both calls start before either is awaited. `Promise.all` keeps the order of its input, so
    // the first result belongs to the first call, which is the one that wins.
    const outcomes = await Promise.all([put(), put()])
    expect(outcomes.map(outcome => outcome.isOk())).toEqual([true, false])
    // A refused call must not leave a second share that the bag then counts.
    expect((await bag.getJuteBagHarvests()._unwrapOrThrow()).length).toBe(1)
  })

  it('leave a bag that then takes either grade', async () => {
    await add(bag, share(batch.id))._unwrapOrThrow()
    const other = share()
    await add(bag, { ...other, isFullNow: true })._unwrapOrThrow()
    await bag.deleteJuteBagHarvest(other.batchId)._unwrapOrThrow()
    // Taking out one of two shares does not reopen a full bag.
    expect(bag).toMatchObject({ contentsStatus: 'full', batchIds: [batch.id] })
    await bag.deleteJuteBagHarvest(batch.id)._unwrapOrThrow()
    // With the last share the grade goes too, and that is what lets the domestic share in below.
    expect(bag).toMatchObject({ contentsStatus: 'empty', grade: undefined })
    expect(await messageOf(bag.deleteJuteBagHarvest(batch.id))).toBe(`No harvest from batch ${batch.id} in this bag`)
    await add(bag, { ...share(), grade: 'domestic' })._unwrapOrThrow()
    // Only the new share counts: the two earlier ones of 100 grams each are gone.
    expect(await bag.calcTotalWeightInGrams()._unwrapOrThrow()).toBe(100)
  })
})

describe('the seal', () => {
  // Each refusal is cleared before the next attempt, so the rules show up one at a time: empty,
  // not weighed, damaged.
  it('needs contents, all weighed, in a whole bag', async () => {
    expect(await messageOf(bag.seal())).toBe('Jute bag is empty')
    await day.fill(bag, batch)
    expect(await messageOf(bag.seal())).toBe('Jute bag is not weighed')
    await bag.weighJuteBagHarvest(batch.id, 20_000)._unwrapOrThrow()
    await bag.markDamaged({ damageDescription: ' torn ' })._unwrapOrThrow()
    expect(await messageOf(bag.seal())).toBe('Jute bag is damaged')
    await bag.markDamageFixed()._unwrapOrThrow()
    expect(await messageOf(bag.markDamageFixed())).toBe('Jute bag is not damaged')
    await bag.seal()._unwrapOrThrow()
    // The seal marks the bag full although nobody said so while filling it. The description
    // outlives the repair, and its outer spaces are kept.
    expect(bag).toMatchObject({ totalWeightInGrams: 20_000, contentsStatus: 'full', damageDescription: ' torn ' })
  })

  it('fixes the total until it is broken', async () => {
    const sealed = await day.sealedBag(batch, 500)
    // Weighing reaches the share even under the seal, but the total was fixed at 500. Only the
    // second seal adds up the shares again and finds 600.
    await sealed.weighJuteBagHarvest(batch.id, 600)._unwrapOrThrow()
    expect(sealed.totalWeightInGrams).toBe(500)
    await sealed.unseal()._unwrapOrThrow()
    expect(sealed).toMatchObject({
      status: 'bagging',
      contentsStatus: 'partially-filled',
      totalWeightInGrams: undefined,
    })
    await sealed.seal()._unwrapOrThrow()
    expect(sealed.totalWeightInGrams).toBe(600)
  })
})

it('is thrown away with all that is in it', async () => {
  const pallet = await day.registerPallet()
  const damaged = await day.sealedBag(batch, 500)
  await damaged.moveToStorage(pallet)._unwrapOrThrow()
  await damaged.markDamaged({ damageDescription: 'wet' })._unwrapOrThrow()
  await damaged.discardDamaged()._unwrapOrThrow()
  expect(damaged).toMatchObject({ status: 'discarded', storageId: undefined })
  const shares = await damaged.getJuteBagHarvests()._unwrapOrThrow()
  // The shares stay with the discarded bag and are marked themselves, while the batch no longer
  // counts them.
  expect(shares.map(part => part.isDiscarded())).toEqual([true])
  expect((await batch.loadJuteBagHarvests()._unwrapOrThrow()).length).toBe(0)
})

it('is looked for where its last batch dried', async () => {
  expect(await messageOf(findJuteBagDryingTable(bag))).toBe('Cannot find jute bag: empty')
  const sealed = await day.sealedBag(batch, 500)
  const table = await findJuteBagDryingTable(sealed)._unwrapOrThrow()
  // The location holds a list of IDs, so the single table is compared with a list of one.
  expect(batch.locationHistory[1]?.location.id).toEqual([table.id])
  await sealed.moveToStorage(await day.registerPallet())._unwrapOrThrow()
  expect(await messageOf(findJuteBagDryingTable(sealed))).toBe('Jute bag is in storage')
})

it('leaves only the shipment that it is in', async () => {
  const sealed = await day.sealedBag(batch, 500)
  const [shipment, other] = [await day.registerShipment(), await day.registerShipment()]
  await shipment.addJuteBag(sealed)._unwrapOrThrow()
  // The bag is also no longer 'sealed', but the message names the shipment, which tells more than
  // a status would.
  expect(await messageOf(other.addJuteBag(sealed))).toBe('Jute bag is already added to a shipment')
  expect(await messageOf(sealed.markDamaged({ damageDescription: 'torn' }))).toBe(
    'Jute bag status mismatch: expected bagging|sealed, actual: added-to-shipment',
  )
  // Naming the wrong shipment must not free the bag; the next call, with the right one, still
  // finds it there.
  expect(await messageOf(sealed.removeFromShipmentByShipmentId({ shipmentId: other.id }))).toBe(
    `Jute bag shipment ID mismatch: expected ${other.id}, actual: ${shipment.id}`,
  )
  await sealed.removeFromShipmentByShipmentId({ shipmentId: shipment.id })._unwrapOrThrow()
  expect(sealed).toMatchObject({ status: 'sealed', shipmentId: undefined })
})
