/*
 * Follows harvests through fermentation on a simulated clock and checks after each step which
 * barrels the three tests let through. The barrels are told apart by their litres.
 */
import { expect, it } from 'vitest'
import { Barrel, BarrelLocation } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager } from '@/domain/kernel'
import { testFacility } from '@/domain/kernel/testing'
import { isAnaerobic, isBatchable, isReadyForBatch } from './fermentation'
import { keepBarrelsOfHarvests } from './keepBarrelsOfHarvests'

it('tells fermenting barrels from those that are ready for a batch, by their age or by hand', async () => {
  const day = new CollectionDay()
  const ferment = async (litres: number[]) => {
    const harvest = await day.checkIn(litres)
    await harvest.getController().passQualityControlAtFacilityAllBarrels('good')._unwrapOrThrow()
    return harvest
  }
  // Neither this barrel nor the 10 litres, which have not passed quality control, may turn up in
  // any list.
  await day.registerBarrel()
  await day.checkIn([10])
  await ferment([20, 21])
  day.passHours(47)
  const young = await ferment([30])

  const location = BarrelLocation.facility(testFacility.id)
  const litresOf = async (test: typeof isAnaerobic) => {
    const barrels = await entityManager().findMany<Barrel>(Barrel, { location })._unwrapOrThrow()
    const kept = await keepBarrelsOfHarvests(barrels, test)._unwrapOrThrow()
    return kept.map(({ harvest }) => harvest?.volumeInLiters).sort()
  }
  // In the order fermenting, ready, batchable. The last must hold the other two together at each
  // step.
  const lists = async () => [await litresOf(isAnaerobic), await litresOf(isReadyForBatch), await litresOf(isBatchable)]

  expect(await lists()).toEqual([[20, 21, 30], [], [20, 21, 30]])
  await young.markReadyForBatch()._unwrapOrThrow()
  expect(await lists()).toEqual([[20, 21], [30], [20, 21, 30]])
  // The first harvest now has 47 + 1 = 48 hours behind it and is ready by age. The 30 litres have
  // one hour and are ready only because they were marked.
  day.passHours(1)
  expect(await lists()).toEqual([[], [20, 21, 30], [20, 21, 30]])
})
