import { cleanup, fireEvent, screen, waitFor } from '@testing-library/react'
import { beforeEach, expect, it, vi } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import { entityManager, errAsync } from '@/domain/kernel'
import { type Batch, JuteBag, JuteBagId } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { NewDomesticJuteBagDialog } from './NewDomesticJuteBagDialog'
import { ScanJuteBagDialog } from './ScanJuteBagDialog'

vi.mock('@/app/frame/sync', () => ({ useSdkSync: () => ({ wait: async () => {} }) }))
vi.mock('@/app/kit/scanner', async importOriginal => ({
  ...(await importOriginal<typeof import('@/app/kit/scanner')>()),
  QRScanner: ({ isActive, onScan }: { isActive: boolean; onScan: (code: string) => void }) => (
    <input aria-label="Camera" disabled={!isActive} onChange={event => onScan(event.target.value)} />
  ),
}))

let day: ProcessingDay
let batch: Batch
beforeEach(async () => {
  cleanup()
  day = new ProcessingDay()
  batch = await day.baggingBatch()
})

const press = (name: string, role = 'button') => fireEvent.click(screen.getByRole(role, { name }))
const scan = (code: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value: code } })

it('reads cable ties until one is on a bag that can take the batch', async () => {
  const other = await day.baggingBatch()
  const [open, sealed, full, domestic] = [
    await day.registerJuteBag(),
    await day.sealedBag(other, 500),
    await day.registerJuteBag(),
    await day.registerJuteBag(),
  ]
  await day.fill(open, other, 500)
  const controller = other.getController()
  await controller.registerJuteBagHarvest(full, JuteBagId.generate(), { isFullNow: true })._unwrapOrThrow()
  vi.spyOn(domestic, 'grade', 'get').mockReturnValue('domestic')

  const answer = openSheet(ScanJuteBagDialog, { grade: batch.grade, batchId: batch.id })
  const refused = (reason: string) => `Cannot add harvest to the jute bag: ${reason}`
  for (const [code, error] of [
    [`JuteBag:${open.id}`, 'Invalid QR Code'],
    ['1234567', 'Invalid QR Code'],
    [sealed.labelNumber, refused('it is not being filled any more')],
    [full.labelNumber, refused('it is already full')],
    [domestic.labelNumber, refused('it holds a different grade')],
  ] as const) {
    scan(code)
    await waitFor(() => expect(screen.getByRole('alert').textContent).toBe(error))
  }
  scan(String(Number(open.labelNumber)))
  expect(await answer).toEqual({ labelNumber: open.labelNumber, juteBag: open })
})

it.each([
  ['takes a number that nobody knows for a new bag', async () => undefined],
  ['takes a sealed bag that holds the batch already', () => day.sealedBag(batch, 500)],
])('%s', async (_, find) => {
  const juteBag = await find()
  const labelNumber = juteBag?.labelNumber ?? '000777'
  const answer = openSheet(ScanJuteBagDialog, { grade: batch.grade, batchId: batch.id })
  scan(labelNumber)
  expect(await answer).toEqual({ labelNumber, juteBag })
})

it('lets a person go while a code is being taken', async () => {
  const answer = openSheet(ScanJuteBagDialog, { grade: batch.grade, batchId: batch.id })
  scan('777')
  await waitFor(() => expect(screen.getByRole('textbox').hasAttribute('disabled')).toBe(true))
  press('Cancel')
  expect(await answer).toBeUndefined()
})

it('offers the open plastic bags, and says when they could not be read', async () => {
  const labelNumbers = ['09-20250314-001', '10-20250317-002']
  for (const labelNumber of labelNumbers) {
    await JuteBag.register(JuteBagId.generate(), { labelNumber, juteBagType: 'plastic' })._unwrapOrThrow()
  }
  const reading = vi.spyOn(entityManager(), 'findMany').mockReturnValueOnce(errAsync(new Error('The disk is gone')))
  const answer = openSheet(NewDomesticJuteBagDialog, {})
  press('Existing', 'radio')
  await screen.findByText('Failed to load the list')
  press('Retry')
  const row = await screen.findByRole('radio', { name: /001/ })
  expect(reading).toHaveBeenCalledTimes(2)

  fireEvent.click(row)
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '7-00' } })
  expect(screen.queryByRole('radio', { name: /001/ })).toBe(null)
  await screen.findByRole('radio', { name: /002/ })
  // What is chosen stays chosen.
  press('Select')
  expect((await answer)?.juteBag?.labelNumber).toBe(labelNumbers[0])
})
