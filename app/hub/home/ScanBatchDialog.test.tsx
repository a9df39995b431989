import { cleanup, fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import { BatchId } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { ScanBatchDialog } from './ScanBatchDialog'

vi.mock('@/app/kit/scanner', async importOriginal => ({
  ...(await importOriginal<typeof import('@/app/kit/scanner')>()),
  QRScanner: ({ onScan }: { onScan: (code: string) => void }) => (
    <input aria-label="Camera" onChange={event => onScan(event.target.value)} />
  ),
}))
afterEach(cleanup)

const show = (code: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value: code } })

it('reads on until a code leads to a batch, one code at a time', async () => {
  const batch = await new ProcessingDay().baggingBatch()
  const answer = openSheet(ScanBatchDialog, {})
  await screen.findByRole('textbox', { name: 'Camera' })
  for (const [code, error] of [
    ['cocoa', 'Invalid QR Code'],
    ['000123', 'This QR code is not a batch'],
    [`Barrel:${batch.id}`, 'This QR code is not a batch'],
    [`Batch:${BatchId.generate()}`, 'No such batch in this facility'],
  ] as const) {
    show(code)
    await vi.waitFor(() => expect(screen.getByRole('alert').textContent).toBe(error))
  }
  show(`Batch:${batch.id}`)
  show('cocoa')
  expect(screen.queryByRole('alert')).toBe(null)
  expect(await answer).toBe(batch.id)
})
