import { cleanup, fireEvent, screen } from '@testing-library/react'
import { beforeEach, expect, it, vi } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import { asyncResult, entityManager } from '@/domain/kernel'
import { type Batch, JuteBag, type JuteBagsStorage } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { AddJuteBagsDialog } from './AddJuteBagsDialog'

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

const open = () => openSheet(AddJuteBagsDialog, { grade: 'premium' })
const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }))
const scan = async (code: string) => {
  await press('Scan QR code')
  fireEvent.change(await screen.findByRole('textbox', { name: 'Camera' }), { target: { value: code } })
}
const tapBag = async ({ labelNumber }: JuteBag) =>
  fireEvent.click(await screen.findByRole('checkbox', { name: new RegExp(labelNumber) }))
const cocoonRow = ({ labelNumber }: JuteBagsStorage, checked?: boolean) =>
  screen.findByRole('radio', { name: new RegExp(`C ${labelNumber}`), checked })
const tear = (bag: JuteBag) => bag.markDamaged({ damageDescription: 'torn' })._unwrapOrThrow()

it('answers with the picked bags by their labels, however they were picked', async () => {
  const [first, second, third] = [
    await day.sealedBag(batch, 500),
    await day.sealedBag(batch, 501),
    await day.sealedBag(batch, 502),
  ]
  const answer = open()
  // Faster than any store.
  fireEvent.click(screen.getByRole('button', { name: 'Scan QR code' }))
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: third.labelNumber } })
  await tapBag(second)
  await tapBag(first)
  await tapBag(second)
  // What is picked already stays so.
  await scan(third.labelNumber)
  await screen.findByRole('checkbox', { name: new RegExp(third.labelNumber), checked: true })
  fireEvent.click(screen.getByRole('radio', { name: 'Jute Bags' }))
  await press('Add Selected')
  expect(await answer).toEqual({ juteBags: [first, third] })
})

it('shows the first bags before the others are there, and refuses no code meanwhile', async () => {
  const first = await day.sealedBag(batch, 500)
  const last = await day.sealedBag(batch, 500)
  const em = entityManager()
  const findMany = em.findMany.bind(em)
  let showOthers = () => {}
  const others = new Promise<void>(resolve => {
    showOthers = resolve
  })
  vi.spyOn(em, 'findMany').mockImplementation((type, query, ...rest) => {
    if ('$limit' in query) return findMany(type, { ...query, $limit: 1 }, ...rest)
    return asyncResult(async () => {
      if (type === JuteBag) await others
      return findMany(type, query, ...rest)
    })
  })

  const answer = open()
  await tapBag(first)
  expect(screen.queryByRole('checkbox', { name: new RegExp(last.labelNumber) })).toBeNull()
  await press('Scan QR code')
  expect(screen.queryByRole('textbox', { name: 'Camera' })).toBeNull()
  showOthers()
  fireEvent.change(await screen.findByRole('textbox', { name: 'Camera' }), { target: { value: last.labelNumber } })
  await screen.findByRole('checkbox', { name: new RegExp(last.labelNumber), checked: true })
  await press('Add Selected')
  expect(await answer).toEqual({ juteBags: [first, last] })
  vi.restoreAllMocks()
})

it('lists no bag that cannot be shipped, and says so when one is scanned', async () => {
  const [unsealed, torn, taken, pallet] = [
    await day.registerJuteBag(),
    await day.sealedBag(batch, 500),
    await day.sealedBag(batch, 500),
    await day.registerPallet(),
  ]
  await tear(torn)
  await (await day.registerShipment()).addJuteBag(taken)._unwrapOrThrow()

  void open()
  await screen.findByText('There are no jute bags to ship')
  const refusals = [
    [unsealed, 'not sealed, seal it first'],
    [torn, 'damaged, resolve that first'],
    [taken, 'in a shipment already'],
  ] as const
  for (const [{ labelNumber }, reason] of refusals) {
    await scan(labelNumber)
    await screen.findByText(`Jute Bag ${labelNumber} cannot be shipped: the jute bag is ${reason}`)
  }
  await scan('999999')
  await screen.findByText('Jute bag not found')
  await scan(`JuteBagsStorage:${pallet.id}`)
  await screen.findByText('Invalid QR Code')
})

it('takes a cocoon with all that is in it, or not at all', async () => {
  const cocoonOf = async (...bags: JuteBag[]) => {
    const cocoon = await day.registerCocoon(1_000_000)
    for (const bag of bags) await bag.moveToStorage(cocoon)._unwrapOrThrow()
    return cocoon
  }
  const bagOf = () => day.sealedBag(batch, 500)
  const [one, other, torn, taken, left] = [await bagOf(), await bagOf(), await bagOf(), await bagOf(), await bagOf()]
  const [sound, withTorn, withTwo] = [await cocoonOf(one, other), await cocoonOf(torn), await cocoonOf(taken, left)]
  const [empty, pallet] = [await cocoonOf(), await day.registerPallet()]
  await tear(torn)
  await tear(left)
  await (await day.registerShipment()).addJuteBag(taken)._unwrapOrThrow()

  const answer = open()
  fireEvent.click(await screen.findByRole('radio', { name: 'Cocoons' }))
  fireEvent.click(await cocoonRow(sound))
  await scan(`JuteBagsStorage:${withTorn.id}`)
  await screen.findByText(`Jute Bag ${torn.labelNumber} cannot be shipped: the jute bag is damaged, resolve that first`)
  await cocoonRow(sound, false)
  fireEvent.click(await cocoonRow(withTwo))
  await screen.findByText('2 Jute Bags cannot be shipped')
  for (const { id } of [empty, pallet]) {
    await scan(`JuteBagsStorage:${id}`)
    await screen.findByText('Cocoon not found')
  }
  await scan(one.labelNumber)
  await screen.findByText('Invalid QR Code')

  await scan(`JuteBagsStorage:${sound.id}`)
  await press('Add 2 Jute Bags')
  expect(await answer).toEqual({ juteBags: [one, other] })
})
