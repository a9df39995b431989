/*
 * Opens the confirm and the jute bag sheet as a user would and checks what their promises answer.
 * The cases cover notes edited on the way to a confirmation, a removal that needs two steps, and a
 * shipped bag that offers no removal.
 */
import { fireEvent, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import { press } from '@/app/kit/testing/press'
import { ShipmentConfirmDialog } from './ShipmentConfirmDialog'
import { ShipmentJuteBagDialog } from './ShipmentJuteBagDialog'

// Each row gives the type, the notes passed in, the text expected in their place and the label of
// the confirm button. Empty notes must show the hint instead.
it.each([
  ['ship', '', 'No notes', 'Ship'],
  ['cancel', 'Lorry 4', 'Lorry 4', 'Cancel Shipment'],
] as const)('asks before it lets people %s, and takes other notes on the way', async (type, notes, shown, answer) => {
  const shipment = { title: 'To the port', grade: 'premium', juteBagsCount: 1, totalWeightInGrams: 50_000 } as const
  const confirmed = openSheet(ShipmentConfirmDialog, { type, notes, ...shipment })
  await screen.findByText(shown)
  screen.getByText('1 Jute Bag, 50.00 kg')
  await press('Edit')
  // The spaces around the text are there to prove the trimming: ' Lorry 5 ' must come back as
  // 'Lorry 5'.
  fireEvent.change(screen.getByRole('textbox'), { target: { value: ' Lorry 5 ' } })
  await press(answer)
  expect(await confirmed).toEqual({ notes: 'Lorry 5' })
})

const bag = { juteBagId: 'bag', labelNumber: '000123', locationLabel: 'C 000001', totalWeightInGrams: 500, rows: [] }

it('takes a jute bag out only when that is confirmed', async () => {
  // A spy on the promise, so the test can tell that the sheet is still unanswered halfway through.
  const answered = vi.fn()
  const answer = openSheet(ShipmentJuteBagDialog, { ...bag, isShipped: false }).then(answered)
  await press('Remove from Shipment')
  await screen.findByText('Jute Bag 000123 will be taken out of this shipment.')
  // Escape on the second sheet must lead back to the first, not close the dialog. The next press
  // proves it, as that button exists only there.
  fireEvent.keyDown(document.body, { key: 'Escape' })
  await press('Remove from Shipment')
  expect(answered).not.toHaveBeenCalled()
  await press('Remove')
  await answer
  expect(answered).toHaveBeenCalledWith({ action: 'remove' })
})

it('leaves a jute bag that has left where it is', async () => {
  void openSheet(ShipmentJuteBagDialog, { ...bag, isShipped: true })
  await screen.findByText('C 000001')
  expect(screen.queryByRole('button', { name: 'Remove from Shipment' })).toBeNull()
})
