/*
 * Runs the loader against stored bags in four situations: shared by two batches, filled but not
 * weighed, discarded, and filled from another batch only.
 */
import { renderHook } from '@testing-library/react'
import { expect, it } from 'vitest'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { ProcessingDay } from '@/domain/processing/testing'
import { useBatchJuteBagsLoader } from './useBatchJuteBags'

it('tells how much of a batch each bag holds, whoever else is in it', async () => {
  const day = new ProcessingDay()
  const [batch, other] = [await day.baggingBatch(), await day.baggingBatch()]
  const [shared, open, torn, foreign] = [
    await day.registerJuteBag(),
    await day.registerJuteBag(),
    await day.sealedBag(batch, 9_000),
    await day.sealedBag(other, 1_000),
  ]
  // The shared bag holds 20,000 g of this batch and 30,000 g of the other, hence a total of 50,000
  // g with 20,000 g as this batch's part.
  await day.fill(shared, batch, 20_000)
  await day.fill(shared, other, 30_000)
  // No weight is given, so the share is in the bag but isn't weighed.
  await day.fill(open, batch)
  // A bag has to be marked as damaged before it is discarded. Its 9,000 g then count as nothing,
  // though its one harvest is still listed.
  await torn.markDamaged({ damageDescription: 'torn' })._unwrapOrThrow()
  await torn.discardDamaged()._unwrapOrThrow()

  const { result: load } = renderHook(useBatchJuteBagsLoader, { wrapper: AroundSheets })
  const bags = await load.current(batch.id)._unwrapOrThrow()
  // Locations are left out of the comparison, and harvests are compared by number only. Keying by
  // label makes the order of the bags irrelevant.
  const seen = bags.map(({ juteBag, harvests, location, ...bag }) => [juteBag.labelNumber, harvests.length, bag])
  const nothing = { totalWeightInGrams: 0, thisBatchWeightInGrams: 0, isWeighed: false }
  expect(Object.fromEntries(seen.map(([label, ...rest]) => [label, rest]))).toEqual({
    [shared.labelNumber]: [
      2,
      {
        isClosed: false,
        isDiscarded: false,
        isWeighed: true,
        totalWeightInGrams: 50_000,
        thisBatchWeightInGrams: 20_000,
      },
    ],
    [open.labelNumber]: [1, { ...nothing, isClosed: false, isDiscarded: false }],
    [torn.labelNumber]: [1, { ...nothing, isClosed: true, isDiscarded: true }],
  })
  expect(bags.some(({ juteBag }) => juteBag.id === foreign.id)).toBe(false)
})
