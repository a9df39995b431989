/*
 * Proves that the dialogs ignore a tap on their last button that comes too soon, and take the same
 * tap a little later. Each case opens one dialog on fake timers, taps its way to the last step and
 * watches whether the dialog's promise is answered.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { BarrelsLeftDialog } from '@/app/components/barrels'
import { openSheet } from '@/app/kit/testing/openSheet'
import { MarkTagDamagedDialog } from '@/app/nfc-tags/lists/MarkTagDamagedDialog'
import { MoveToBaggingDialog } from './batches/moves/MoveToBaggingDialog'
import { CreateBatchDialog } from './batches/new-batch/CreateBatchDialog'
import { ConfirmationDialog } from './intake/quality-control/ConfirmationDialog'

beforeEach(() => void vi.useFakeTimers())
// Unmounts while the fake timers are still in place, so that timers cleared on unmount belong to
// the clock that started them.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

/**
 * getByRole throws if there is no such button, so a press also proves that the dialog has reached
 * that step.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds))

const counts = { good: 2, fair: 0, rejected: 0 }
const summary = { grade: 'premium', groups: [], tumblerLabelNumber: '07', tumblerVolumeInLitres: 800 } as const
const move = { batchLabel: '07', tableLines: [], moisture: 12.5, color: 'dark-brown', smell: 'acid' } as const
const tag = { kind: 'barrel', labelNumber: '000013' } as const

it.each([
  { what: 'judges cocoa', open: () => openSheet(ConfirmationDialog, counts), taps: ['Confirm Quality'] },
  { what: 'batches cocoa', open: () => openSheet(CreateBatchDialog, summary), taps: ['Confirm'] },
  { what: 'moves cocoa', open: () => openSheet(MoveToBaggingDialog, move), taps: ['Save & Proceed', 'Confirm'] },
  {
    what: 'leaves barrels behind',
    open: () => openSheet(BarrelsLeftDialog, { barrelsLeftCount: 2 }),
    taps: ['Finish Delivery'],
  },
  { what: 'gives up a tag', open: () => openSheet(MarkTagDamagedDialog, tag), taps: ['Yes'] },
])('no slow second tap $what', async ({ open, taps }) => {
  const answered = vi.fn()
  void open().then(answered)
  for (const tap of taps) {
    // With two taps, the first comes at 900 ms and must work, the second at 1800 ms and must not.
    // The same button tapped again at 1900 ms, 1000 ms after its step began, answers.
    await pass(900)
    await press(tap)
  }
  expect(answered).not.toHaveBeenCalled()
  await pass(100)
  await press(taps.at(-1) ?? '')
  expect(answered).toHaveBeenCalledOnce()
})
