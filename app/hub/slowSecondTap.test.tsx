import { act, cleanup, fireEvent, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import { MoveToBaggingDialog } from './batches/moves/MoveToBaggingDialog'
import { CreateBatchDialog } from './batches/new-batch/CreateBatchDialog'
import { ConfirmationDialog } from './intake/quality-control/ConfirmationDialog'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds))

const counts = { good: 2, fair: 0, rejected: 0 }
const summary = { grade: 'premium', groups: [], tumblerLabelNumber: '07', tumblerVolumeInLitres: 800 } as const
const move = { batchLabel: '07', tableLines: [], moisture: 12.5, color: 'dark-brown', smell: 'acid' } as const

it.each([
  { what: 'judges', open: () => openSheet(ConfirmationDialog, counts), taps: ['Confirm Quality'] },
  { what: 'batches', open: () => openSheet(CreateBatchDialog, summary), taps: ['Confirm'] },
  { what: 'moves', open: () => openSheet(MoveToBaggingDialog, move), taps: ['Save & Proceed', 'Confirm'] },
])('no slow second tap $what cocoa', async ({ open, taps }) => {
  const answered = vi.fn()
  void open().then(answered)
  for (const tap of taps) {
    await pass(900)
    await press(tap)
  }
  expect(answered).not.toHaveBeenCalled()
  await pass(100)
  await press(taps.at(-1) ?? '')
  expect(answered).toHaveBeenCalledOnce()
})
