/*
 * Plays through what is left when two users have acted on the same barrels or harvest without
 * knowing of each other. Each test uses a CollectionDay to bring a harvest to some stage, then
 * makes the state uneven, often by acting on one barrel or recording a bare event. It then runs
 * the normal next step and checks that this step copes and leaves the rest alone.
 */
import { expect, it } from 'vitest'
import type { Result } from '@/domain/kernel'
import type { Barrel } from './barrel'
import {
  endHarvestsWithoutBarrels,
  FarmHarvest,
  FarmHarvestGrnCollection,
  FarmHarvestId,
  resetBarrel,
} from './farm-harvest'
import { exportSplitProps } from './farm-harvest/splitting'
import { deliverGrnsToFacility } from './grn'
import { CollectionDay } from './testing'

// When two people change the same thing before they hear of each other, the server refuses what the second one did to it,
// and keeps the rest of that person's step. Whoever comes next must be able to go on from there.

const barrelsOf = async (harvest: FarmHarvest) =>
  (await harvest.getBarrels()._unwrapOrThrow()).exportArray() as [Barrel]

it('asks for no signature for a harvest whose barrels another driver had collected', async () => {
  const day = new CollectionDay()
  const taken = await day.collect([50], { keepAtFarmer: true })
  // A second harvest with the same properties but no barrels stands for the driver who came too
  // late.
  await FarmHarvest.create(FarmHarvestId.generate(), exportSplitProps(taken))._unwrapOrThrow()
  const unsigned = await FarmHarvestGrnCollection.loadUnsignedBy(day.farmerId)._unwrapOrThrow()
  expect(unsigned.exportArray()).toEqual([taken])
})

it('ends a harvest whose barrels all went to another driver, and no other', async () => {
  const day = new CollectionDay()
  const taken = await day.collect([50])
  const [leftBehind] = await FarmHarvest.create(FarmHarvestId.generate(), exportSplitProps(taken))._unwrapOrThrow()
  // The farmer's id belongs to no harvest; it is passed along to show that such an id does not
  // make the call fail.
  await endHarvestsWithoutBarrels([leftBehind.id, taken.id, day.farmerId])._unwrapOrThrow()
  expect(leftBehind.status).toBe('rejected')
  // The harvest that still has its barrels keeps its status.
  expect(taken.status).toBe('collected')
})

it('resolves the escalation of a harvest though it never came to one of its barrels', async () => {
  const day = new CollectionDay()
  const harvest = await day.checkIn([50, 40])
  await harvest.getController().escalateAllBarrels([], 'Smells')._unwrapOrThrow()
  day.signIn('hub-supervisor')
  const [first] = await barrelsOf(harvest)
  // Works on the barrel directly, so one barrel is free again while the harvest and its other
  // barrel are still escalated.
  await first.deescalateHarvest()._unwrapOrThrow()
  await harvest.getController().resolveEscalation({})._unwrapOrThrow()
  expect(harvest.status).toBe('awaiting-fermentation')
})

it('leaves a harvest in its batch that one of its barrels did not come from', async () => {
  const day = new CollectionDay()
  const harvest = await day.checkIn([50, 40])
  await harvest.getController().passQualityControlAtFacilityAllBarrels('good')._unwrapOrThrow()
  // Fetched now, because getBarrels refuses once a batch is assigned. The history below needs the
  // barrels too.
  const barrels = await barrelsOf(harvest)
  const agBarrelsHistory = await harvest.buildBarrelsHistory()._unwrapOrThrow()
  // 90 is the sum of the two barrels, 50 + 40.
  const batch = { batchId: FarmHarvestId.generate(), agVolumeInLiters: 90, agBarrelsHistory }
  await harvest.assignBatchId(batch)._unwrapOrThrow()
  for (const barrel of barrels) await barrel.extractHarvest()._unwrapOrThrow()
  await endHarvestsWithoutBarrels([harvest.id])._unwrapOrThrow()
  // Having no barrels left must not end a harvest that is in a batch: status and volume stay.
  expect(harvest).toMatchObject({ status: 'batch-assigned', agVolumeInLiters: 90 })
})

it('brings to the facility the barrels that a delivered harvest left in the car', async () => {
  const day = new CollectionDay()
  const harvest = await day.collect([50, 40])
  const grn = await day.sign(harvest)
  // Records the bare event instead of calling deliverToFacility, so the harvest counts as
  // delivered while its barrels are still in the car.
  await harvest.recordThat('FarmHarvestDeliveredToFacility', {})._unwrapOrThrow()
  await deliverGrnsToFacility([grn.id])._unwrapOrThrow()
  const places = (await barrelsOf(harvest)).map(({ locationStatus }) => locationStatus)
  expect(places).toEqual(['awaiting-checkin', 'awaiting-checkin'])
  // Delivering the same note again is an error, not a silent repeat.
  expect((await deliverGrnsToFacility([grn.id])).isErr()).toBe(true)
})

it('lets two drivers bring one harvest, each with the barrels in their car', async () => {
  const day = new CollectionDay()
  const harvest = await day.collect([50, 40], { keepAtFarmer: true })
  // An event context with another user id, so that a step counts as done by the second driver.
  const byOther = { userId: FarmHarvestId.generate() }
  const { id: farmHarvestId, farmerId } = harvest
  const [first] = await barrelsOf(harvest)
  // The other driver takes the first barrel; the second is still at the farmer and leaves with the
  // user when the note is signed.
  await first.filledCollectFromFarmerWithFarmHarvestIdAssigned({ farmHarvestId, farmerId }, byOther)._unwrapOrThrow()
  const grn = await day.sign(harvest)
  const places = async () => (await barrelsOf(harvest)).map(({ locationStatus }) => locationStatus)
  await deliverGrnsToFacility([grn.id])._unwrapOrThrow()
  // The first barrel is in the other driver's car, so this delivery passes it by.
  expect(await places()).toEqual(['outside', 'awaiting-checkin'])
  // The same note can be delivered a second time here, because this driver still has a barrel to
  // bring.
  await deliverGrnsToFacility([grn.id], byOther)._unwrapOrThrow()
  expect(await places()).toEqual(['awaiting-checkin', 'awaiting-checkin'])
})

// Each row gives the end of the test's title and a step that finishes the harvest while its barrel
// is still full.
it.each<[becameOfIt: string, leave: (harvest: FarmHarvest) => Promise<Result<unknown>>]>([
  [
    'went into a batch',
    async harvest => {
      await harvest.getController().passQualityControlAtFacilityAllBarrels('good')._unwrapOrThrow()
      return harvest.assignBatchId({ batchId: FarmHarvestId.generate(), agVolumeInLiters: 50 })
    },
  ],
  ['was rejected', async harvest => harvest.reject({ rejectionReason: 'mould' })],
  ['was archived', async harvest => harvest.archive({ userRoles: ['system'] })],
])('throws away on record what stayed in a barrel when its harvest %s', async (_, leave) => {
  const day = new CollectionDay()
  const harvest = await day.checkIn([50])
  // Must come before the harvest leaves: with a batch assigned, getBarrels would fail.
  const [barrel] = await barrelsOf(harvest)
  ;(await leave(harvest))._unsafeUnwrap()
  // Taken after the harvest has ended and before the reset, to show below that the reset changes
  // neither value.
  const { status, agVolumeInLiters } = harvest
  day.signIn('hub-supervisor')
  expect(await resetBarrel(barrel, 'Barrel reset')._unwrapOrThrow()).toBeUndefined()
  expect(barrel).toMatchObject({ locationStatus: 'available', contentsStatus: 'empty', harvest: undefined })
  expect(harvest).toMatchObject({ status, agVolumeInLiters })
  // Last but one, since one more event follows the rejection in the barrel's history.
  expect(day.storages.events.namesOf(barrel.getFullId()).at(-2)).toBe('BarrelHarvestRejectedAfterPickup')
})
