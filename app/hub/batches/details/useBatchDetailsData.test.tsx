/*
 * Checks the loader of a batch's details through its rendered hook, with a processing day made
 * anew for each test. One test follows the history across the deletion of a tumbler, the other
 * makes a read fail for a different reason. Together they hold the line between a piece that is
 * gone and one that could not be read.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { beforeEach, expect, it, vi } from 'vitest'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { errAsync } from '@/domain/kernel'
import { type Batch, Tumbler } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { useBatchDetailsData } from './useBatchDetailsData'

let day: ProcessingDay
let batch: Batch
beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  day = new ProcessingDay()
  batch = await day.baggingBatch()
})

const load = async () => {
  const { result } = renderHook(() => useBatchDetailsData({ batchId: batch.id, runWhen: true }), {
    wrapper: AroundSheets,
  })
  // Before loading has ended the hook may still give its initial, empty value.
  await waitFor(() => expect(result.current.loading).toBe(false))
  return result.current
}

it('tells the stages of a batch, the present one first, also without a tumbler that was deleted', async () => {
  // The stored history begins with the oldest stay, so its first entry is the tumbler.
  const [inTumbler] = batch.locationHistory
  const tumbler = await Tumbler.loadById<Tumbler>(inTumbler?.location.id as string)._unwrapOrThrow()
  const stages = async () => (await load()).result.history.map(({ key, ...place }) => [key, place.tumblerLabelNumber])
  const later = [
    ['0-bagging', undefined],
    ['1-drying-table', undefined],
  ]
  expect(await stages()).toEqual([...later, ['2-tumbler', tumbler.labelNumber]])
  day.signIn('hub-supervisor')
  await tumbler.delete()._unwrapOrThrow()
  // The stage keeps its key and its place in the list, and loses just the label number.
  expect(await stages()).toEqual([...later, ['2-tumbler', undefined]])
})

it('takes nothing for deleted that could only not be read', async () => {
  // A plain Error is not a NotFound, so it must fail the whole load instead of leaving a gap.
  vi.spyOn(Tumbler, 'loadById').mockReturnValue(errAsync(new Error('The store is closed')))
  expect(await load()).toMatchObject({ hasAnswer: false, error: { message: 'The store is closed' } })
})
