/*
 * Follows barrels through registration, dirt, transit, filling and weighing, mostly at the limits
 * where a command starts to be refused. A fresh `CollectionDay` before each test plays the people
 * around the barrel: it signs them in, lets hours pass, and brings barrels or harvests to the
 * stage that a test starts from. Commands give results instead of throwing, so steps that must
 * succeed are unwrapped, and refusals are compared by their message or name.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { EntityId } from '@/domain/kernel'
import { FarmId } from '@/domain/registry'
import { messageOf, registerGrower, registerPlot } from '@/domain/registry/testing'
import { CollectionDay } from '../testing'
import { Barrel } from './Barrel'
import { FarmHarvestBarrelCollection } from './FarmHarvestBarrelCollection'
import { BarrelId } from './ids'

let day: CollectionDay
beforeEach(() => {
  day = new CollectionDay()
})

describe('registration', () => {
  // Leaves the result wrapped, so that a test can expect either outcome.
  const register = (labelNumber: string) => Barrel.register(BarrelId.generate(), { barrelType: 'small', labelNumber })

  it('gives a label number to one barrel at a time', async () => {
    const barrel = await day.registerBarrel()
    expect(await messageOf(register('000001'))).toBe('Barrel label number 000001 is already in use')
    // Deleting the barrel frees its number, so the same registration succeeds on the next line.
    await barrel.delete()._unwrapOrThrow()
    expect((await register('000001')).isOk()).toBe(true)
  })

  it('awaits the tag of a barrel that was registered without one', async () => {
    day.signIn('hub-operator')
    const [barrel] = await register('000007')._unwrapOrThrow()
    // Registered without `isRfidTagReady`, the tag is still pending, and only one that was written
    // can be reported as damaged.
    expect(await messageOf(barrel.markRfidTagDamaged())).toBe(
      "Barrel status mismatch: unexpected rfidTagStatus: expected 'OK' | 'Failed', actual: 'Pending'",
    )
    await barrel.markRfidTagWritten()._unwrapOrThrow()
    await barrel.markRfidTagDamaged()._unwrapOrThrow()
    expect(barrel.rfidTagStatus).toBe('Failed')
  })

  it('stores nothing when it is a dry run', async () => {
    day.signIn('hub-operator')
    const id = BarrelId.generate()
    const payload = { barrelType: 'small', labelNumber: '000007' } as const
    await Barrel.pretend().register(id, payload)._unwrapOrThrow()
    // The same id and the same label number go through for real, so the dry run has kept neither
    // of them.
    expect((await Barrel.register(id, payload)).isOk()).toBe(true)
  })
})

describe('a dirty barrel', () => {
  // The limit itself is refused already: 7.99 hours pass, 8 do not.
  it.each([
    [7.99, undefined],
    [8, 'Barrel dirty time exceeded the limit of PT8H'],
  ])('that has been so for %f hours', async (hours, refusal) => {
    const barrel = await day.handBarrelToFarmer()
    const { farmerId } = day
    await barrel.pickUpFromFarmer({ farmerId, contentsStatus: 'dirty' })._unwrapOrThrow()
    day.passHours(hours)
    const handed = await barrel.handToFarmer({ farmerId })
    expect(handed.isErr() ? handed.error.message : undefined).toBe(refusal)
  })

  it('stays dirty since the first time, and never comes back clean', async () => {
    const barrel = await day.handBarrelToFarmer()
    const { farmerId } = day
    await barrel.pickUpFromFarmer({ farmerId, contentsStatus: 'dirty' })._unwrapOrThrow()
    // Kept before time passes, because the second pickup two hours later must not start the count
    // again.
    const { dirtySince } = barrel
    day.passHours(2)
    await barrel.handToFarmer({ farmerId })._unwrapOrThrow()
    expect(await messageOf(barrel.pickUpFromFarmer({ farmerId, contentsStatus: 'empty' }))).toContain('contentsStatus')
    await barrel.pickUpFromFarmer({ farmerId, contentsStatus: 'dirty' })._unwrapOrThrow()
    expect(barrel.dirtySince).toEqual(dirtySince)
  })
})

it('belongs to whoever carries it', async () => {
  const barrel = await day.registerBarrel()
  day.signIn('driver')
  await barrel.pickUpFromPickupZone()._unwrapOrThrow()
  day.signIn('field-agent')
  // The pickup put the driver's id on the transit location, so the field agent is refused although
  // the barrel is in transit.
  expect(await messageOf(barrel.deliverToFacility())).toContain('Barrel location of type transit: ID mismatch')
})

describe('the harvest in a barrel', () => {
  // Without a stated volume the barrel counts as full, which is 50 litres here. The range leaves
  // out 0 and includes 50.
  it.each([
    [undefined, 50],
    [1, 1],
    [50, 50],
    [51, 'Barrel harvest volume out of range (0..50]: 51'],
  ])('of %s litres', async (volumeInLiters, expected) => {
    const barrel = await day.handBarrelToFarmer()
    const { farmerId, plotId } = day
    const filled = await barrel.fillWithHarvest({ farmerId, plotId, volumeInLiters })
    expect(filled.isOk() ? barrel.harvest?.volumeInLiters : filled.error.message).toBe(expected)
  })

  // A gross weight loses the tare, which is the barrel's own 2,750 grams unless the payload names
  // another: 3,000 leaves 250, or 1,000 with a tare of 2,000. A net weight is taken as it is. At
  // 2,500 gross the cocoa would weigh 250 less than nothing, and that is refused.
  it.each([
    [{ type: 'gross', totalWeightInGrams: 3000 }, 250],
    [{ type: 'gross', totalWeightInGrams: 3000, tareWeightInGrams: 2000 }, 1000],
    [{ type: 'net', harvestWeightInGrams: 700 }, 700],
    [
      { type: 'gross', totalWeightInGrams: 2500 },
      'harvest weight cannot be non-positive: got gross(2500) - tare(2750) = -250',
    ],
  ] as const)('weighed as %o', async (payload, expected) => {
    const harvest = await day.deliver([50])
    // The cast tells the compiler that there is a first barrel; `deliver([50])` made exactly one.
    const [barrel] = (await harvest.getBarrels()._unwrapOrThrow()).exportArray() as [Barrel]
    day.signIn('hub-operator')
    const weighed = await barrel.checkInWithHarvest(payload)
    expect(weighed.isOk() ? barrel.harvest?.weightInGrams : weighed.error.message).toBe(expected)
  })

  it('is weighed only once its farm harvest has arrived', async () => {
    const harvest = await day.collect([50])
    const [barrel] = (await harvest.getBarrels()._unwrapOrThrow()).exportArray() as [Barrel]
    // Only the barrel arrives. Its harvest stays at collected, and that is what the weighing is
    // refused for.
    await barrel.deliverToFacility()._unwrapOrThrow()
    day.signIn('hub-operator')
    expect(await messageOf(barrel.checkInWithHarvest({ type: 'net', harvestWeightInGrams: 1 }))).toBe(
      "Harvest status mismatch: expected awaiting-checkin, got: 'collected'",
    )
  })
})

it('leads to the farmer and the farm that its harvest comes from', async () => {
  day.signIn('field-agent')
  const farmer = await registerGrower()
  const plot = await registerPlot()
  const [farm] = await farmer.registerFarm(FarmId.generate(), { plotId: plot.id, landRight: 'owner' })._unwrapOrThrow()
  // Has to happen before `collect`, so that the harvest comes from the registered farmer and plot
  // and the lookups below can find them.
  day.farmerId = farmer.id
  day.plotId = plot.id

  const harvest = await day.collect([50])
  const [barrel] = (await harvest.getBarrels()._unwrapOrThrow()).exportArray() as [Barrel]
  // `toBe` asks for the very same object, so the lookup must give the instance that was registered
  // and not an equal copy.
  expect(await barrel.getHarvestFarmer()._unwrapOrThrow()).toBe(farmer)
  expect(await barrel.getPickedUpFromFarmer()._unwrapOrThrow()).toBe(farmer)
  expect(await barrel.getHarvestPlot()._unwrapOrThrow()).toBe(plot)
  expect(await barrel.getHarvestFarm()._unwrapOrThrow()).toBe(farm)
  expect(barrel.getPickedUpFromFacility()._unsafeUnwrapErr().name).toBe('BarrelWasNotPickedUpFromFacility')
})

describe('the barrels of one harvest', () => {
  it('take no barrel twice, and act on nothing when an id is unknown', async () => {
    const barrels = await day.fillBarrels(50, 40)
    const [barrel] = barrels.exportArray() as [Barrel]
    expect(await messageOf(barrels.addAndFillWithHarvest(barrel))).toBe(`Barrel with id=${barrel.id} already exists`)
    day.signIn('field-agent')
    const unknown = BarrelId.generate()
    // The known id comes first in the list, yet its barrel is still filled afterwards. So the ids
    // are checked before any barrel is touched.
    expect(await messageOf(barrels.rejectAtFarmer([barrel.id, unknown]))).toBe(`Barrel not found by id=${unknown}`)
    expect(barrel.contentsStatus).toBe('filled')
  })

  it('are of one plot, and at their farmer when they are at one', async () => {
    const [barrel] = (await day.fillBarrels(50)).exportArray() as [Barrel]
    const { farmerId, plotId } = day
    const another = EntityId().generate()
    // Builds an empty collection for the given farmer and plot and asks whether the barrel would
    // belong there. One differing id is enough for a mismatch.
    const check = (farmer: EntityId, plot: EntityId) =>
      new FarmHarvestBarrelCollection(farmer, plot).ensureMatchesContext(barrel)
    expect(check(farmerId, plotId).isOk()).toBe(true)
    expect(check(farmerId, another)._unsafeUnwrapErr().name).toBe('BarrelHarvestOriginMismatch')
    expect(check(another, plotId)._unsafeUnwrapErr().name).toBe('BarrelHarvestOriginMismatch')
  })

  it('add up to totals', async () => {
    const barrels = await day.fillBarrels(40)
    // A second barrel without a harvest, to tell the volume of the cocoa from that of the barrels.
    barrels.setEntityUnsafe(await day.registerBarrel('small'))
    expect(barrels.getTotalHarvestVolume()).toBe(40)
    // 50 litres for the filled barrel and 25 for the small one.
    expect(barrels.getTotalBarrelsVolume()).toBe(75)
    // 40 litres at 330 grams each; the empty barrel adds nothing.
    expect(barrels.getTotalHarvestDryWeightEstimationInGrams()).toBe(13_200)
    // `filter` gives a collection again, so the totals work on the part that is left, here the
    // small barrel alone.
    expect(barrels.filter(({ harvest }) => !harvest).getTotalBarrelsVolume()).toBe(25)
  })
})
