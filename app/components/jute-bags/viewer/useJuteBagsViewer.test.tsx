/*
 * Drives the jute bag sheet through its buttons and checks both the outcome of each command and
 * the bag itself. A small component wires useJuteBagsViewer to the real dialogs and records how
 * commands end in a shared list. Every test starts from a fresh processing day with one batch that
 * is being bagged. The usual path is to open a bag, press through the dialogs, then await the
 * outcome before looking at the bag.
 */
import { cleanup, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react'
import { beforeEach, expect, it } from 'vitest'
import { batchLabelNumberLabel } from '@/app/components/batches/batchLabelNumberLabel'
import { CustomButton } from '@/app/kit/buttons'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { press } from '@/app/kit/testing/press'
import { entityManager } from '@/domain/kernel'
import type { Batch, BatchId, JuteBag } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { JuteBagsViewerDialogs } from '../JuteBagsViewerDialogs'
import { readBatchDryingTable } from './juteBagLocation'
import { useJuteBagDialogArgs } from './useJuteBagDialogArgs'
import { useJuteBagsViewer } from './useJuteBagsViewer'

let day: ProcessingDay
let batch: Batch
/** How each command ended. */
let outcomes: string[]
// The last screen is removed and the list emptied, so no outcome of an earlier test is counted in
// the next.
beforeEach(async () => {
  cleanup()
  outcomes = []
  day = new ProcessingDay()
  batch = await day.baggingBatch()
})

/**
 * Runs each command through the entity manager and notes "done" or the message of the error, so a
 * test can compare refusals word for word.
 */
function Viewer({ juteBag }: { juteBag: JuteBag }) {
  const { openJuteBag, controllers } = useJuteBagsViewer({
    handleSubmit: command =>
      void entityManager()
        .do(command)
        .match(
          () => outcomes.push('done'),
          error => outcomes.push(error.message),
        ),
  })
  return (
    <>
      <CustomButton label="Open the bag" onPress={() => void openJuteBag(juteBag)} />
      <JuteBagsViewerDialogs controllers={controllers} />
    </>
  )
}

/**
 * Removes the earlier screen first, since a test may open a bag several times and two buttons with
 * the same label would clash. It returns only when the heading of the sheet is there.
 */
const open = async (juteBag: JuteBag) => {
  cleanup()
  render(<Viewer juteBag={juteBag} />, { wrapper: AroundSheets })
  await press('Open the bag')
  await screen.findByRole('heading', { name: 'Jute Bag' })
}
const outcome = async () => {
  await waitFor(() => expect(outcomes).toHaveLength(1))
  // Taking the outcome out empties the list, so the next wait needs a new command to end.
  return outcomes.pop()
}

it('moves a bag to a storage that takes it, and back to the greenhouse', async () => {
  const [bag, cocoon, full] = [
    await day.sealedBag(batch, 500),
    await day.registerCocoon(1_000_000),
    await day.registerCocoon(500),
  ]

  await open(bag)
  await press('Move')
  // The new cocoon is empty, so its whole limit of 1,000,000 g is free and reads 1.00 T.
  await press(new RegExp(`^C ${cocoon.labelNumber}.*1.00 T free`), 'radio')
  await press('Move')
  expect([await outcome(), bag.storageId]).toEqual(['done', cocoon.id])

  await open(bag)
  await press('Move')
  await press(new RegExp(`^C ${full.labelNumber}`), 'radio')
  await press('Move')
  const refusal = `Cannot move to C ${full.labelNumber}: the storage has no room for this bag, choose another one`
  // The refused move leaves the bag in the first cocoon.
  expect([await outcome(), bag.storageId]).toEqual([refusal, cocoon.id])

  await open(bag)
  await press('Move')
  // This tab is there because the bag now lies in a cocoon; a bag outside every storage would not
  // get it.
  await press('Greenhouse', 'tab')
  await press('Move')
  expect([await outcome(), bag.storageId]).toEqual(['done', undefined])
})

it('asks the bag as it is now, and not as it was when it was opened', async () => {
  const [bag, pallet] = [await day.sealedBag(batch, 500), await day.registerPallet()]
  await open(bag)
  await press('Move')
  await press('Pallet', 'tab')
  await press(`Pallet ${pallet.labelNumber}`, 'radio')

  await entityManager().flush()._unwrapOrThrow()
  // Once the bag is forgotten here, the next read gives another object for the same id. Unsealing
  // that one leaves the open dialog with the old, still sealed bag, so the refusal shows that the
  // command loaded the bag anew.
  day.storages.entities.unregister(bag)
  const [newer] = await entityManager().findMany<JuteBag>('JuteBag', [bag.id])._unwrapOrThrow()
  await newer?.unseal()._unwrapOrThrow()
  await press('Move')
  expect(await outcome()).toBe('Jute bag is not sealed')
})

it('leaves a bag alone that waits in a shipment, and says in which', async () => {
  const bag = await day.sealedBag(batch, 500)
  const shipment = await day.registerShipment()
  await shipment.addJuteBag(bag)._unwrapOrThrow()
  await open(bag)
  // The text is looked for first, so the missing buttons are not just a sheet that has yet to be
  // drawn.
  screen.getByText('Waits in the shipment “To the port”. Take it out there first.')
  expect(screen.queryByRole('button', { name: /Move|More/ })).toBeNull()
})

it('shows what each batch put into a bag, seen from one of them or from none', async () => {
  const other = await day.baggingBatch()
  const bag = await day.registerJuteBag()
  await day.fill(bag, batch, 12_500)
  // Filled without a weight, so the row of this batch is expected to have weightInGrams undefined.
  await day.fill(bag, other)
  const argsFrom = (batchId?: BatchId) =>
    renderHook(() => useJuteBagDialogArgs(batchId), { wrapper: AroundSheets })
      .result.current(bag, {})
      ._unwrapOrThrow()

  expect(await argsFrom(batch.id)).toMatchObject({
    hasThisBatch: true,
    thisBatchWeightInGrams: 12_500,
    rows: [{ batchId: other.id, label: batchLabelNumberLabel(other.labelNumber), weightInGrams: undefined }],
    isClosed: false,
  })
  // The bag lies in no storage, so its location is read from a drying table and the label is that
  // of the table.
  const table = await readBatchDryingTable(other)._unwrapOrThrow()
  expect(await argsFrom()).toMatchObject({
    hasThisBatch: false,
    rows: [{ batchId: batch.id }, { batchId: other.id }],
    locationLabel: `Table ${table?.labelNumber}`,
  })
})

it('takes the report of a damage, and throws the bag away with what is in it', async () => {
  const bag = await day.sealedBag(batch, 500)
  await open(bag)
  await press('More')
  await press('Report Damage', 'menuitem')
  const field = await screen.findByRole('textbox', { name: 'Damage description:' })
  // The spaces around the text are there to show that the stored description is trimmed.
  fireEvent.change(field, { target: { value: '  torn at the seam ' } })
  await press('Report')
  expect([await outcome(), bag.damageDescription]).toEqual(['done', 'torn at the seam'])

  await open(bag)
  await screen.findByText(/^Damage reported .* ago:$/)
  await press('Resolve')
  await press('Discard Jute Bag')
  expect([await outcome(), bag.status]).toEqual(['done', 'discarded'])

  // Opened again, the discarded bag shows its status in place of a location, and there is no
  // damage left to resolve.
  await open(bag)
  await screen.findByText('Discarded')
  expect(screen.queryByRole('button', { name: 'Resolve' })).toBeNull()
})
