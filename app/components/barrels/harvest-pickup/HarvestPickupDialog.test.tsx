/*
 * Runs the pickup sheet under fake timers through three openings, to show what is kept between
 * them and what starts anew, and checks how hours are rounded onto the wheels.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { HarvestPickupDialog, useHarvestPickupController } from './HarvestPickupDialog'
import { toDaysAndHours } from './TimeAtFarmerPicker'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  // Unmounts while the fake timers are still in place, before the real ones return.
  cleanup()
  vi.useRealTimers()
})

/**
 * Assigned at each render, so the test reads the controller's current state.
 */
let sheet: ReturnType<typeof useHarvestPickupController>

function Screen() {
  sheet = useHarvestPickupController()
  return <HarvestPickupDialog controller={sheet} />
}

it('answers with the judged quality, keeps it for the next time, and forgets the hours', async () => {
  render(<Screen />, { wrapper: AroundSheets })
  const hours: number[] = []
  const open = (allowQualityControl: boolean) => {
    // Carries the pending promise out of `act`; it settles only after a button was pressed.
    const opened: { answer?: Promise<string | undefined> } = {}
    act(() => {
      opened.answer = sheet.open({ allowQualityControl, setHoursAtFarmer: told => hours.push(told) })
    })
    return opened
  }
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
  const read = (milliseconds = 2_000) => act(() => vi.advanceTimersByTime(milliseconds))
  const turn = (name: string) => fireEvent.keyDown(screen.getByRole('slider', { name }), { key: 'ArrowUp' })

  const first = open(true)
  read()
  // The reading time is over, but no quality is chosen yet, so confirming does nothing.
  press('Confirm Pickup')
  expect(sheet.isOpen).toBe(true)
  turn('Hours')
  turn('Hours')
  turn('Days')
  // Each turn reports the sum of both wheels: 4, then 8, then one day and 8 hours, which is 32.
  expect(hours).toEqual([4, 8, 32])
  fireEvent.click(screen.getByRole('radio', { name: 'Fair' }))
  press('Cancel')
  expect(await first.answer).toBe('Cancel')

  const second = open(true)
  expect(screen.getByRole('slider', { name: 'Hours' }).getAttribute('aria-valuetext')).toBe('0')
  // A slow second tap, meant for what opened the sheet.
  read(1_900)
  // At 1,900 of 2,000 milliseconds the press must still have no effect.
  press('Confirm Pickup')
  expect(sheet.isOpen).toBe(true)
  read()
  press('Confirm Pickup')
  expect(await second.answer).toBe('PickupWithQualityControlFair')

  // The remembered Fair is passed over when quality control isn't allowed.
  const asDriver = open(false)
  read()
  press('Confirm Pickup')
  expect(await asDriver.answer).toBe('PickupWithoutQualityControl')
})

// Steps are 4 hours and halves round up: 10 is 2.5 steps and becomes 12, 22 becomes 24 and so a
// full day. 200 is capped at 164, the longest time the wheels can show.
it.each([
  [0, 0, 0],
  [2, 0, 4],
  [10, 0, 12],
  [22, 1, 0],
  [200, 6, 20],
])('shows %i hours as %i days and %i hours', (given, days, hours) => {
  expect(toDaysAndHours(given)).toEqual({ days, hours })
})
