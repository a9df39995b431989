import { cleanup, fireEvent, screen } from '@testing-library/react'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import { type Batch, JuteBag, JuteBagId } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { FindJuteBagDialog } from './FindJuteBagDialog'
import { MoveJuteBagDialog } from './storages/MoveJuteBagDialog'

vi.mock('@/app/kit/scanner', async importOriginal => ({
  ...(await importOriginal<typeof import('@/app/kit/scanner')>()),
  QRScanner: ({ onScan }: { onScan: (code: string) => void }) => (
    <input aria-label="Camera" onChange={event => onScan(event.target.value)} />
  ),
}))

let day: ProcessingDay
let batch: Batch
beforeEach(async () => {
  cleanup()
  day = new ProcessingDay()
  batch = await day.baggingBatch()
})

const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }))
const scan = async (code: string) => {
  await press('Scan QR code')
  fireEvent.change(await screen.findByRole('textbox', { name: 'Camera' }), { target: { value: code } })
}

describe('a bag is found', () => {
  type Args = NonNullable<Parameters<typeof FindJuteBagDialog>[0]['controller']['data']>
  let found: JuteBag | undefined

  const open = (args: Args) => void openSheet(FindJuteBagDialog, args).then(juteBag => (found = juteBag))

  beforeEach(async () => {
    found = undefined
    for (const payload of [
      { labelNumber: '000123' },
      { labelNumber: '09-20240131-007', juteBagType: 'plastic' as const },
    ]) {
      await JuteBag.register(JuteBagId.generate(), payload)._unwrapOrThrow()
    }
  })

  it.each<[string, Args, string]>([
    ['123', {}, '000123'],
    [' 0000123 ', {}, '000123'],
    ['09-20240131-007', {}, '09-20240131-007'],
    ['0', {}, 'Jute bag not found'],
    ['1e2', {}, 'Jute bag not found'],
    ['09-20241331-007', {}, 'Jute bag not found'],
    ['09-20240131-007', { isManual: false }, 'Jute bag not found'],
    ['123', { isManual: true }, 'Jute bag not found'],
    ['123', { juteBagIds: [] }, 'Jute bag does not belong to this batch'],
  ])('by typing %j, asked for %o: %s', async (typed, args, outcome) => {
    open(args)
    fireEvent.change(await screen.findByRole('textbox'), { target: { value: typed } })
    await press('Find')
    if (outcome.startsWith('Jute')) await screen.findByText(outcome)
    else await vi.waitFor(() => expect(found?.labelNumber).toBe(outcome))
  })

  it.each([
    ['123', '000123'],
    [`JuteBag:${JuteBagId.generate()}`, 'Invalid QR Code'],
  ])('by scanning %s: %s', async (code, outcome) => {
    open({})
    await scan(code)
    if (outcome.startsWith('Invalid')) await screen.findByText(outcome)
    else await vi.waitFor(() => expect(found?.labelNumber).toBe(outcome))
  })
})

describe('a storage is scanned', () => {
  const openFor = (juteBag: JuteBag, allowCocoon: boolean) => {
    const { labelNumber } = juteBag
    void openSheet(MoveJuteBagDialog, { juteBag, labelNumber, currentLocationLabel: 'Table 01', allowCocoon })
  }

  it('and chosen as soon as the storages are there', async () => {
    const [bag, pallet] = [await day.sealedBag(batch, 500), await day.registerPallet()]
    openFor(bag, true)
    // Faster than any store.
    fireEvent.click(screen.getByRole('button', { name: 'Scan QR code' }))
    fireEvent.change(screen.getByRole('textbox'), { target: { value: `JuteBagsStorage:${pallet.id}` } })
    await screen.findByRole('tab', { name: 'Pallet', selected: true })
    await screen.findByRole('radio', { name: `Pallet ${pallet.labelNumber}`, checked: true })
  })

  it('and refused when it does not take the bag, or is closed', async () => {
    const [bag, cocoon] = [await day.sealedBag(batch, 500), await day.registerCocoon(1_000)]
    const [full, closed] = [await day.registerCocoon(500), await day.registerPallet()]
    await closed.makeUnavailable()._unwrapOrThrow()

    openFor(bag, true)
    await scan(`JuteBagsStorage:${full.id}`)
    await screen.findByText(
      `Cannot move to C ${full.labelNumber}: the storage has no room for this bag, choose another one`,
    )
    await scan(`JuteBagsStorage:${closed.id}`)
    await screen.findByText('Invalid QR Code')

    // Plastic bags go into no cocoon, by whatever way it is chosen.
    cleanup()
    openFor(bag, false)
    await scan(`JuteBagsStorage:${cocoon.id}`)
    await screen.findByText(`Cannot move to C ${cocoon.labelNumber}`)
  })
})
