/*
 * Follows one tumbler through a batch: busy, used today, then available the next day. The domain
 * state is real and the clock is shifted, so the status texts come from actual records.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { DatetimeProvider } from '@/client'
import { CDateTime, entityManager } from '@/domain/kernel'
import { Tumbler } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { TumblerInfo } from './TumblerInfo'

/**
 * The correction is the distance in milliseconds from the real time to the wanted one; the clock
 * keeps running from there.
 */
const setClock = (time: string) =>
  DatetimeProvider.getInstance().setTimeCorrection(CDateTime.fromISO(time).toMillis() - Date.now())

it('tells which batch a tumbler holds, and whether it can take another one today', async () => {
  const day = new ProcessingDay()
  setClock('2025-03-14T12:00:00Z')
  const batch = await day.batchOf(await day.readyHarvest([50]))
  const [tumbler] = (await entityManager().findMany(Tumbler, { batchId: batch.id })._unwrapOrThrow()) as [Tumbler]
  const onBatchPress = vi.fn()
  const show = async (status: string) => {
    // Removes the earlier rendering, so the new one starts afresh and its text cannot be confused
    // with the old.
    cleanup()
    render(
      <Surroundings>
        <TumblerInfo tumbler={tumbler} onBatchPress={onBatchPress} />
      </Surroundings>,
    )
    return screen.findByText(status)
  }

  fireEvent.click(await show(`Busy: ${tumbler.labelNumber} — 2025-03-14`))
  expect(onBatchPress).toHaveBeenCalledExactlyOnceWith(batch.id)

  await day.moveToDrying(batch, [[await day.registerDryingTable(), 'Full']])
  await show('Used today')
  // Only the date changes here; the tumbler is left as it was.
  setClock('2025-03-15T12:00:00Z')
  await show('Available')
})
