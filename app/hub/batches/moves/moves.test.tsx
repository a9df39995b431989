/*
 * Walks both move dialogs through presses, typing and a simulated tag, and checks what they
 * answer. `openSheet` hands back a promise that is awaited only after Confirm, since the dialog
 * resolves it there. The drying tests first put tables and batches into the store through a
 * `ProcessingDay`; the bagging test passes in all it needs. The client is started once for the
 * file, and the rendered tree is cleared after each test.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react'
import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { openSheet } from '@/app/kit/testing/openSheet'
import { press } from '@/app/kit/testing/press'
import { simulatedNfc } from '@/app/platform/simulated/nfc'
import { tagOf } from '@/app/platform/simulated/tagOf'
import { entityManager, errAsync, RuntimeError } from '@/domain/kernel'
import { type BatchMetricItem, DryingTable, DryingTableId } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { MoveToBaggingDialog } from './MoveToBaggingDialog'
import { MoveToDryingDialog } from './MoveToDryingDialog'

beforeAll(() => startClient('hub-supervisor'))
afterEach(cleanup)

const pressTile = (name: string) => fireEvent.click(screen.getByRole('radio', { name }))

it('loads the drying tables again after a failure, and answers in the order in which they stand', async () => {
  // The load fails on purpose, so what it logs as an error is kept out of the output.
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  const day = new ProcessingDay()
  day.signIn('hub-supervisor')
  const register = async (labelNumber: string) => {
    const payload = { labelNumber, greenhouseNumber: 1, isAvailable: true }
    return (await DryingTable.register(DryingTableId.generate(), payload)._unwrapOrThrow())[0]
  }
  // Registered as 03, 02, 01, so that the expected order 01, 02, 03 can't come from the order of
  // registration.
  const [last, half, first] = [await register('03'), await register('02'), await register('01')]
  // Takes one half of table 02, which leaves '1/2' as the largest section a tap can choose there.
  await day.dryingBatch([[half, '1/2']])

  const closed = errAsync(new RuntimeError('The store is closed'))
  // Only the next call fails; Retry then reaches the real store. It must be set before the sheet
  // opens and loads.
  vi.spyOn(entityManager(), 'findMany').mockReturnValueOnce(closed)
  const answer = openSheet(MoveToDryingDialog, { batchLabel: '07 — 2025-03-12', tumblerLabelNumber: '07' })
  await screen.findByText('Failed to load the list')
  // A failed load must not pass for an empty list.
  expect(screen.queryByText('There are no drying tables here yet')).toBe(null)
  await press('Retry')

  // The second press on 01 takes it out again, so 03 and 02 go to the confirm step. The pattern
  // matches the start of a row's name, as more text may follow the number.
  for (const labelNumber of ['03', '02', '01', '01']) {
    fireEvent.click(await screen.findByRole('checkbox', { name: new RegExp(`^${labelNumber}`) }))
  }
  await press('Choose')
  await screen.findByText('07 — 2025-03-12')
  screen.getByText('02 (1/2)')
  await press('Back')
  // 02 and 03 are not pressed again: they must have outlasted going back. 01 is now the last one
  // chosen, yet is expected first in the answer.
  fireEvent.click(await screen.findByRole('checkbox', { name: /^01/ }))
  await press('Choose')
  await press('Confirm')
  const choices = (await answer)?.map(({ dryingTable, sectionSizeType }) => [dryingTable.id, sectionSizeType])
  expect(choices).toEqual([
    [first.id, 'Full'],
    [half.id, '1/2'],
    [last.id, 'Full'],
  ])
})

it('chooses by its tag all of a table on which only a batch that has left still holds a section', async () => {
  const day = new ProcessingDay()
  const left = await day.baggingBatch()
  const table = await day.registerDryingTable()
  day.signIn('hub-operator')
  // Stores a hold on the whole table for a batch that is already at bagging. The dialog must still
  // offer the table in full.
  await table.fillWith({ batchId: left.id, sectionSizeType: 'Full' })._unwrapOrThrow()

  const answer = openSheet(MoveToDryingDialog, { batchLabel: '07 — 2025-03-12', tumblerLabelNumber: '07' })
  // No row is pressed in this test: the tag alone makes the choice.
  await simulatedNfc.tap(tagOf({ type: 'D', payload: { dryingTableId: table.id } }))
  await press('Choose')
  await press('Confirm')
  expect(await answer).toMatchObject([{ dryingTable: { id: table.id }, sectionSizeType: 'Full' }])
})

const measured = { moisture: 12.5, color: 'dark-brown', smell: 'acid' } as const
const color: BatchMetricItem = { type: 'color', value: 'dark-brown' }
const smell: BatchMetricItem = { type: 'smell', value: 'acid' }

// The first two rows spell the measured number in two ways and expect no moisture in the answer.
// The third shows that 0 counts as a value, the fourth that a decimal comma is read and a first
// measurement is recorded.
it.each<[known: Partial<typeof measured>, typed: string, answer: BatchMetricItem[]]>([
  [measured, '12.5', [color, smell]],
  [measured, '12,50 ', [color, smell]],
  [measured, '0', [color, smell, { type: 'moisture', value: 0 }]],
  [{}, '7,5', [color, smell, { type: 'moisture', value: 7.5 }]],
])(
  'a batch measured as %o, with "%s" typed for its moisture, goes to bagging with %o',
  async (known, typed, result) => {
    const args = { batchLabel: '07 — 2025-03-12', tableLines: ['02 (1/2)'] }
    const answer = openSheet(MoveToBaggingDialog, { ...args, ...known })
    const field = await screen.findByRole<HTMLInputElement>('textbox', { name: 'Moisture Level' })
    expect(field.value).toBe(String(known.moisture ?? ''))
    const proceed = screen.getByRole('button', { name: 'Save & Proceed' })
    // A batch with known metrics can proceed at once; one without any has to wait for the entries.
    expect(proceed.getAttribute('aria-disabled')).toBe(known.moisture === undefined ? 'true' : null)

    fireEvent.change(field, { target: { value: typed } })
    pressTile('Dark Brown')
    // Pressed between the others to show that a later choice replaces it: only 'acid' may appear
    // in the answer.
    pressTile('Mould')
    pressTile('Acid')
    fireEvent.click(proceed)
    await press('Confirm')
    expect(await answer).toEqual(result)
  },
)
