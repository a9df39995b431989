/*
 * Plays working days against the collection domain: the straight way from pickup zone to batch,
 * the pickup of scanned barrels, and then rejection, escalation, partial control and reset.
 * CollectionDay brings a harvest to the wanted state, after which the tests give the next commands
 * themselves and compare harvest, barrels and stored event names. Barrels and harvests fetched
 * early are looked at again after later commands, so the tests rely on those commands changing the
 * very instances that they hold.
 */
import { describe, expect, it } from 'vitest'
import { CDateTime, EntityId } from '@/domain/kernel'
import type { Barrel } from './barrel'
import {
  calculateFarmHarvestCost,
  FarmHarvest,
  FarmHarvestGrnCollection,
  FarmHarvestId,
  pickUpHarvest,
  pickUpRejectedHarvest,
  resetBarrel,
} from './farm-harvest'
import { deliverGrnsToFacility } from './grn'
import { CollectionDay } from './testing'

/**
 * Asks the harvest anew at each call, so after a split it gives only the barrels that stayed.
 */
const barrelsOf = async (harvest: FarmHarvest) => (await harvest.getBarrels()._unwrapOrThrow()).exportArray()

it('brings cocoa from the pickup zone into a batch', async () => {
  const day = new CollectionDay()
  const { events } = day.storages
  // The cocoa was harvested at 06:00, two hours before the day's clock starts at 08:00. Those two
  // hours count in the waiting time tested further down.
  const harvest = await day.collect([50, 38], { harvestDate: '2025-03-14T06:00:00Z' })
  const barrels = await barrelsOf(harvest)
  const barrel = barrels[0] as Barrel
  // A harvest that was not split off from another names itself as its base.
  expect(harvest).toMatchObject({ status: 'collected', grade: 'premium', baseFarmHarvestId: harvest.id })
  expect(barrel).toMatchObject({ locationStatus: 'outside', contentsStatus: 'filled', farmHarvestId: harvest.id })

  const grn = await day.sign(harvest)
  const signed = FarmHarvestGrnCollection.new(day.farmerId, [harvest])
  // At the note's 2.00 per dry kilogram, 29.04 kg make 58.08.
  const cost = await calculateFarmHarvestCost(signed, grn.pricePerDryKg)._unwrapOrThrow()
  // 88 litres dry to 29.04 kg.
  expect(cost.totalPrice.toString()).toBe('58.08XAF')
  expect(harvest).toMatchObject({ status: 'awaiting-delivery', grnId: grn.id })

  await harvest.deliverToFacility()._unwrapOrThrow()
  expect(barrel).toMatchObject({ locationStatus: 'awaiting-checkin', location: { type: 'facility' } })

  // Weighs and checks in by hand, because the day's own checkIn would collect a new harvest
  // instead of going on with this one.
  await day.weigh(harvest)
  await harvest.checkIn()._unwrapOrThrow()
  expect(harvest.status).toBe('awaiting-quality-control')

  await harvest.getController().passQualityControlAtFacilityAllBarrels('good')._unwrapOrThrow()
  expect(harvest).toMatchObject({ status: 'awaiting-fermentation', qualityControlLocation: 'facility' })
  expect(barrel.locationStatus).toBe('awaiting-fermentation')

  // No time has passed since the start, so this makes 2 + 45.9 = 47.9 hours since the harvest,
  // which is still too early. The next step makes it 48, which is enough: the limit itself counts
  // as ready.
  day.passHours(45.9)
  expect(harvest.ensureIsReadyForBatch().isErr()).toBe(true)
  day.passHours(0.1)
  expect(harvest.ensureIsReadyForBatch().isOk()).toBe(true)

  // The history is taken while the barrels still hold their cocoa, before the loop extracts it.
  const agBarrelsHistory = await harvest.buildBarrelsHistory()._unwrapOrThrow()
  for (const emptied of barrels) await emptied.extractHarvest()._unwrapOrThrow()
  // The sums of both barrels: 50 + 38 litres, and twice the 40,000 g that weigh gives each.
  const totals = { agVolumeInLiters: 88, agWeight: 80_000, agBarrelsHistory }
  await harvest.assignBatchId({ batchId: EntityId().generate(), ...totals })._unwrapOrThrow()
  await barrel.cleanAtFacility()._unwrapOrThrow()
  expect(harvest).toMatchObject({ status: 'batch-assigned', ...totals })
  expect(barrel).toMatchObject({ locationStatus: 'available', contentsStatus: 'empty', harvest: undefined })

  // The full list in order, so an additional, missing or swapped event fails the test. Extraction
  // shows up only among the barrel's events, and the batch only among the harvest's.
  expect(events.namesOf(harvest.getFullId())).toEqual([
    'FarmHarvestCollected',
    'FarmHarvestGrnSigned',
    'FarmHarvestDeliveredToFacility',
    'FarmHarvestCheckedIn',
    'FarmHarvestQualityControlFinishedAtFacility',
    'FarmHarvestBatchIdAssigned',
  ])
  expect(events.namesOf(barrel.getFullId())).toEqual([
    'BarrelRegistered',
    'BarrelPickedUpFromPickupZone',
    'BarrelHandedToFarmer',
    'BarrelFilledWithHarvest',
    'BarrelFilledCollectedFromFarmer',
    'BarrelDeliveredToFacility',
    'BarrelWithHarvestCheckedIn',
    'BarrelHarvestQualityControlPassedAtFacility',
    'BarrelHarvestExtracted',
    'BarrelCleanedAtFacility',
  ])
})

// With keepAtFarmer the barrel already belongs to the harvest but has not moved; it is the signing
// that puts it in transit.
it('keeps barrels at the farmer until the note is signed', async () => {
  const day = new CollectionDay()
  const harvest = await day.collect([50], { keepAtFarmer: true })
  const [barrel] = (await barrelsOf(harvest)) as [Barrel]
  expect(barrel).toMatchObject({ farmHarvestId: harvest.id, location: { type: 'farmer' } })
  await day.sign(harvest)
  expect(barrel.location.type).toBe('transit')
})

it('takes scanned barrels from farmers to the facility', async () => {
  const day = new CollectionDay()
  const [one, two, refused] = [
    await day.handBarrelToFarmer(),
    await day.handBarrelToFarmer(),
    await day.handBarrelToFarmer(),
  ]
  // Four hours back from the clock's 08:00 gives the harvest date of 04:00 expected below.
  const visit = { hoursAtFarmer: 4 }
  const filled = await pickUpHarvest(
    day,
    [{ barrel: one, volumeInLiters: 30 }, { barrel: two }],
    visit,
  )._unwrapOrThrow()
  expect(filled).toMatchObject({ status: 'collected', harvestDate: CDateTime.fromISO('2025-03-14T04:00:00Z') })
  // The second barrel was scanned without a volume and counts as 50 litres.
  expect([one, two].map(({ harvest }) => harvest?.volumeInLiters)).toEqual([30, 50])
  expect(one).toMatchObject({ farmHarvestId: filled.id, location: { type: 'farmer' } })

  day.signIn('field-agent')
  // The reason is kept exactly as given, with its leading blank.
  const rejected = await pickUpRejectedHarvest(day, [{ barrel: refused }], ' mould')._unwrapOrThrow()
  expect(rejected).toMatchObject({ status: 'rejected', rejectionReason: ' mould', agVolumeInLiters: 50 })
  expect(refused).toMatchObject({ contentsStatus: 'dirty', location: { type: 'transit' } })

  // Two notes of the same farmer, to be delivered by one command. Signing also puts the driver
  // back in place of the field agent.
  const grns = [await day.sign(filled), await day.sign(await day.collect([20, 40]))]
  day.signIn('hub-supervisor')
  // A barrel whose cocoa was thrown away on the way holds up nothing.
  await resetBarrel(one, 'spilt')._unwrapOrThrow()
  day.signIn('driver')
  await deliverGrnsToFacility(grns.map(({ id }) => id))._unwrapOrThrow()
  // The harvest arrives although one of its two barrels was emptied on the way; the other one
  // carries it.
  expect([filled.status, two.locationStatus]).toEqual(['awaiting-checkin', 'awaiting-checkin'])
})

describe('ways out of it', () => {
  it('rejects the cocoa at the farmer', async () => {
    const day = new CollectionDay()
    const barrels = await day.fillBarrels(50, 20)
    day.signIn('field-agent')
    const rejected = FarmHarvest.collectRejected(FarmHarvestId.generate(), barrels, { rejectionReason: 'mould' })
    const [harvest] = await rejected._unwrapOrThrow()

    // The barrels were filled with 50 and 20 litres, yet the rejected volume is 100 and not 70: it
    // matches 50 litres for each barrel.
    expect(harvest).toMatchObject({ status: 'rejected', agVolumeInLiters: 100, rejectionReason: 'mould' })
    for (const barrel of barrels.exportArray()) {
      // Unlike collected barrels, rejected ones keep no tie to the harvest; they travel on dirty
      // and without contents of their own.
      expect(barrel).toMatchObject({ contentsStatus: 'dirty', harvest: undefined, farmHarvestId: undefined })
      expect(barrel.location.type).toBe('transit')
    }
  })

  it('escalates a harvest, and a supervisor resolves part of it as domestic', async () => {
    const day = new CollectionDay()
    const harvest = await day.checkIn([50, 40, 30])
    const [first, second, third] = (await barrelsOf(harvest)) as [Barrel, Barrel, Barrel]
    await harvest.getController().escalateAllBarrels(['low-harvest-quality'], 'smells')._unwrapOrThrow()
    expect(harvest).toMatchObject({ status: 'escalated', escalationReason: 'smells' })

    day.signIn('hub-supervisor')
    // Resolving only some barrels moves them to a new harvest under the id given here, which
    // points back to the original as its base.
    const domestic = await harvest
      .getController()
      .resolveEscalationSomeBarrels(FarmHarvestId.generate(), [second.id], { grade: 'domestic' })
      ._unwrapOrThrow()
    expect(domestic).toMatchObject({
      status: 'awaiting-fermentation',
      grade: 'domestic',
      baseFarmHarvestId: harvest.id,
    })
    expect(second).toMatchObject({ farmHarvestId: domestic.id, locationStatus: 'awaiting-fermentation' })
    // The grade given for the part does not touch the original, which stays escalated until its
    // own barrels are resolved.
    expect(harvest).toMatchObject({ status: 'escalated', grade: 'premium' })

    // Without a grade in the options the harvest keeps the one it had.
    await harvest.getController().resolveEscalation({})._unwrapOrThrow()
    expect(harvest).toMatchObject({ status: 'awaiting-fermentation', grade: 'premium' })
    expect(await barrelsOf(harvest)).toEqual([first, third])
  })

  it('controls some barrels and leaves the rest waiting', async () => {
    const day = new CollectionDay()
    const harvest = await day.checkIn([50, 40, 30])
    const [controlled, ...rest] = (await barrelsOf(harvest)) as [Barrel, Barrel, Barrel]
    // The controlled barrel goes into a new harvest, so that each harvest can have one status for
    // all its barrels.
    const split = await harvest
      .getController()
      .passQualityControlAtFacilitySomeBarrels(FarmHarvestId.generate(), [controlled.id], 'fair', 'a little dry')
      ._unwrapOrThrow()

    expect(split).toMatchObject({ status: 'awaiting-fermentation', qualityControlStatus: 'fair', note: 'a little dry' })
    // The new harvest takes over the note and the harvest date, so it stays tied to the same
    // signing and its age is not reset.
    expect(split).toMatchObject({ grnId: harvest.grnId, harvestDate: harvest.harvestDate })
    expect(harvest.status).toBe('awaiting-quality-control')
    expect(await barrelsOf(harvest)).toEqual(rest)
    expect(await split.getVolumeInLiters()._unwrapOrThrow()).toBe(50)
    // What remains is 40 + 30 litres; the 50 went with the controlled barrel.
    expect(await harvest.getVolumeInLiters()._unwrapOrThrow()).toBe(70)
    // The barrel passes control first and changes its harvest afterwards.
    expect(day.storages.events.namesOf(controlled.getFullId()).slice(-2)).toEqual([
      'BarrelHarvestQualityControlPassedAtFacility',
      'BarrelFarmHarvestIdChanged',
    ])
    // A harvest that comes from a split starts with its own creation event, not with a collection.
    expect(day.storages.events.namesOf(split.getFullId())).toEqual([
      'FarmHarvestCreated',
      'FarmHarvestQualityControlFinishedAtFacility',
    ])
  })

  it('resets a barrel and rejects only what was in it', async () => {
    const day = new CollectionDay()
    const harvest = await day.checkIn([50, 40])
    const [barrel, other] = (await barrelsOf(harvest)) as [Barrel, Barrel]
    day.signIn('hub-supervisor')

    // Another barrel still holds cocoa of this harvest, so the lost part is split off and rejected
    // under a new id.
    const rejected = await resetBarrel(barrel, 'Barrel reset')._unwrapOrThrow()
    expect(rejected).toMatchObject({ status: 'rejected', agVolumeInLiters: 50, baseFarmHarvestId: harvest.id })
    expect(rejected?.id).not.toBe(harvest.id)
    expect(barrel).toMatchObject({ locationStatus: 'available', contentsStatus: 'empty', pickedUpFrom: undefined })
    expect(await barrelsOf(harvest)).toEqual([other])

    // With the last barrel there is nothing left to split from, so the original harvest itself
    // comes back. Resetting the same barrel again finds no cocoa in it and gives no harvest.
    const last = await resetBarrel(other, 'Barrel reset')._unwrapOrThrow()
    expect(last).toBe(harvest)
    expect(await resetBarrel(other)._unwrapOrThrow()).toBeUndefined()
  })
})
