/*
 * Works through a test day of collected and signed harvests: which harvests a collection accepts,
 * finds or refuses, and how volumes are tallied per barrel type.
 */
import { expect, it } from 'vitest'
import { refusal } from '@/domain/registry/testing'
import { CollectionDay } from '../testing'
import { FarmHarvestGradedCollection, FarmHarvestGrnCollection } from './FarmHarvestCollection'
import { FarmHarvestVolumes } from './FarmHarvestVolumes'

it('takes harvests of one grade', async () => {
  const day = new CollectionDay()
  const premium = await day.collect([50])
  const domestic = await day.collect([50], { grade: 'domestic' })
  const graded = FarmHarvestGradedCollection.newGraded('premium')
  expect(graded.add(premium).isOk()).toBe(true)
  expect(graded.add(domestic)._unsafeUnwrapErr().message).toBe("Grade mismatch: expected 'premium', got: 'domestic'")
  // The constructor holds its harvests to no common grade: premium goes in, then domestic, and the
  // grade left over is that of the last one.
  expect(new FarmHarvestGradedCollection([premium, domestic]).grade).toBe('domestic')
  expect(new FarmHarvestGradedCollection().ensureHasGrade().isErr()).toBe(true)
})

it('finds what a farmer has signed for and what still waits', async () => {
  const day = new CollectionDay()
  const signed = await day.collect([50])
  const grn = await day.sign(signed)
  const waiting = await day.collect([40])
  const unsignedOnes = await FarmHarvestGrnCollection.loadUnsignedBy(day.farmerId)._unwrapOrThrow()
  const signedOnes = await FarmHarvestGrnCollection.loadSignedBy(day.farmerId, grn.id)._unwrapOrThrow()
  expect(unsignedOnes.exportArray()).toEqual([waiting])
  expect(signedOnes.exportArray()).toEqual([signed])
  const all = new FarmHarvestGrnCollection(day.farmerId)
  // One harvest that already has its note makes the whole load fail; the waiting one is not
  // returned on its own.
  expect((await refusal(all.load([signed.id, waiting.id]))).name).toBe('FarmHarvestGrnAlreadyAssigned')
})

it('counts barrels by what they held', () => {
  const volumes = new FarmHarvestVolumes()
  // 50 + 25 + 37.5 + 50 makes 162.5. The two 50s are full standard2 barrels and 25 is a full small
  // one, while 37.5 fills no barrel type and so counts as partially filled.
  for (const litres of [50, 25, 37.5, 50]) volumes.addHarvest(litres)
  expect(volumes.total).toBe(162.5)
  expect(volumes.getCountOfBarrelsByType('standard2')).toBe(2)
  expect(volumes.getTotalByBarrelType('small')).toBe(25)
  expect(volumes.getVolumesPartiallyFilled()).toEqual([{ volume: 37.5, count: 1 }])
  expect(volumes.getTotalPartiallyFilled()).toBe(37.5)
})
