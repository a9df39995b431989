/*
 * Checks volumes, weights and grouping on an empty small barrel and a standard one holding 25
 * litres, first one by one and then as a collection.
 */
import { expect, it } from 'vitest'
import { type Barrel, BarrelCollection } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { calculateWeightTotalKg, groupByVolume, toBarrelScanList } from './collections'
import { formatWeightKg, getVolume } from './measures'

it('measures each barrel by what it holds, and adds up what is known', async () => {
  const day = new CollectionDay()
  const empty = await day.registerBarrel('small')
  const [filled] = (await day.fillBarrels(25)).exportArray() as [Barrel]
  // Works on a clone, so `filled` itself stays without a weight for the unknown case below.
  const weighed = (grams: number) =>
    Object.assign(filled.clone(), { harvest: { ...filled.harvest, weightInGrams: grams } })

  expect([empty, filled].map(barrel => getVolume(barrel, 'barrel'))).toEqual([25, 50])
  expect([empty, filled].map(barrel => getVolume(barrel, 'harvest'))).toEqual([0, 25])
  // The dry weight is estimated from the litres: 25 give 8.25 kg, none give zero.
  expect([empty, filled].map(barrel => formatWeightKg(barrel, 'dry'))).toEqual(['≈ 0.00 kg', '≈ 8.25 kg'])
  // An unknown wet weight shows question marks, not zero. Halves round up: 1,005 g must give 1.01,
  // where a plain `toFixed(2)` of 1.005 gives 1.00.
  expect([filled, weighed(1_125), weighed(1_005)].map(barrel => formatWeightKg(barrel, 'wet'))).toEqual([
    '?.?? kg',
    '1.13 kg',
    '1.01 kg',
  ])

  const barrels = new BarrelCollection([empty, weighed(123_456)])
  expect(['wet', 'dry'].map(which => calculateWeightTotalKg(barrels, which as 'wet'))).toEqual([123.456, 8.25])
  expect(Object.entries(groupByVolume(barrels)).map(([group, { length }]) => [group, length])).toEqual([
    ['small', 1],
    ['standard', 1],
  ])
  expect(toBarrelScanList(barrels).map(({ id }) => id)).toEqual([filled.id, empty.id])
  // The clone is left out as well, since barrels are compared by id.
  expect(toBarrelScanList(barrels, filled)).toEqual([empty])
})
