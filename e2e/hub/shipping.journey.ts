/*
 * Loads, ships, cancels and corrects shipments of jute bags, often while a colleague changes the
 * same shipment. The small helpers each end by waiting for the state that the next step needs, and
 * the button that sums up the contents serves as the count of bags. Changes by others come through
 * a second page or straight through the server's control, and the final word is what the server
 * holds.
 */
import type { Page } from 'playwright-core'
import type { Shipment } from '@/domain'
import { noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { button, findFullCocoon, juteBagsOf, openTab, row, scanCode, sheet, shipmentsOf } from './juteBags'

const begin = async (page: Page, title: string) => {
  await button(page, 'New Shipment').tap()
  await page.getByRole('textbox', { name: 'Title' }).fill(title)
  await button(page, 'Create Shipment').tap()
  await holds(page, '0 Jute Bags, 0.00 kg')
}

/**
 * The title is used as a pattern, so signs with a meaning in a regular expression would not match
 * themselves.
 */
const openShipment = async (page: Page, person: string, title: string) => {
  await openTab(page, person, 'Shipment')
  await button(page, new RegExp(title)).tap()
  await page.getByRole('heading', { name: 'Shipment Progress' }).waitFor()
}

const holds = (page: Page, contents: string | RegExp) => button(page, contents).waitFor()

const openAddSheet = async (page: Page) => {
  await button(page, 'Add Jute Bag').tap()
  await sheet(page, 'Add Jute Bag').waitFor()
}

const pick = (page: Page, labelNumber: string) => page.getByRole('checkbox', { name: labelNumber }).tap()

/**
 * Opens the contents whatever their number, "1 Jute Bag, " as well as "3 Jute Bags, ", and removes
 * the bag in two taps, the second of which confirms.
 */
const takeOut = async (page: Page, labelNumber: string) => {
  await button(page, /^\d+ Jute Bags?, /).tap()
  await row(page, labelNumber).tap()
  await button(page, 'Remove from Shipment').tap()
  await button(page, 'Remove').tap()
}

/**
 * The notes in the confirmation are checked before shipping; a shipment without any says so, hence
 * the default.
 */
const ship = async (page: Page, notes = 'No notes') => {
  await button(page, 'Mark as Shipped').tap()
  await sheet(page, 'Shipment Confirmation').getByText(notes).waitFor()
  await button(page, 'Ship').tap()
  await page.getByRole('heading', { name: 'Shipped' }).waitFor()
  await noOverlay(page)
}

journey('jute bags go into a shipment one by one, by code and by cocoon, and leave', async ({ page, server }) => {
  const juteBags = await juteBagsOf(server)
  const cocoon = await findFullCocoon(server)
  const elsewhere = juteBags.find(({ status }) => status === 'added-to-shipment')
  // Bags of the cocoon are kept out of these three. Otherwise adding the cocoon later would count
  // one twice, and the sum of 3 and its bags would be wrong.
  const [first, second, third] = juteBags
    .filter(bag => bag.status === 'sealed' && bag.grade === 'premium' && bag.storageId !== cocoon.id)
    .map(({ labelNumber }) => labelNumber) as [string, string, string]

  await openTab(page, 'operator', 'Shipment')
  await begin(page, 'To the port')
  // An empty shipment cannot leave.
  expect(await button(page, 'Mark as Shipped').isDisabled()).toBe(true)

  await openAddSheet(page)
  // This bag lies in another shipment already, so its code is read but refused, and the sheet
  // stays open for the others.
  await scanCode(page, 'Bag', elsewhere?.labelNumber ?? '')
  await page.getByText(`Jute Bag ${elsewhere?.labelNumber} cannot be shipped`).waitFor()
  await pick(page, first)
  await pick(page, second)
  await scanCode(page, 'Bag', third)
  await button(page, 'Add Selected').tap()
  await holds(page, /^3 Jute Bags, /)

  await openAddSheet(page)
  await page.getByRole('radio', { name: 'Cocoons' }).tap()
  await scanCode(page, 'Storage', cocoon.labelNumber)
  // The button has to name the full number of bags that the server knows in this cocoon.
  await button(page, `Add ${cocoon.juteBags.length} Jute Bags`).tap()
  await holds(page, new RegExp(`^${cocoon.juteBags.length + 3} Jute Bags, `))

  await takeOut(page, second)
  await holds(page, new RegExp(`^${cocoon.juteBags.length + 2} Jute Bags, `))

  // A slow second tap on the same spot ships nothing.
  const place = await button(page, 'Mark as Shipped').boundingBox()
  if (!place) throw new Error('The button is gone')
  // The button's place was measured beforehand, because the sheet may cover it from now on.
  await button(page, 'Mark as Shipped').tap()
  await sheet(page, 'Shipment Confirmation').getByText('No notes').waitFor()
  await page.waitForTimeout(600)
  // Taps the bare spot on the screen, whatever lies there by now, instead of looking for a button.
  await page.touchscreen.tap(place.x + place.width / 2, place.y + place.height / 2)
  // A shipping set off by mistake gets time to show, so that the check below does not pass too
  // early.
  await page.waitForTimeout(500)
  expect(await button(page, 'Ship').isVisible()).toBe(true)

  // Somebody else changes the notes before this is confirmed.
  const { id: entityId } = (await shipmentsOf(server)).find(({ title }) => title === 'To the port') as Shipment
  const newer = { which: 'ShipmentNotesUpdated', payload: { notes: 'Seal 4471' } }
  await server.control.change({ email: 'supervisor@tapro.example', entityId, ...newer })._unwrapOrThrow()
  await button(page, 'Ship').tap()
  await page.getByRole('heading', { name: 'Shipped' }).waitFor()
  await noOverlay(page)

  // Counts only bags that were not shipped when the journey began, since older shipments have
  // theirs.
  const shipped = (await juteBagsOf(server)).filter(
    ({ id, status }) => status === 'shipped' && juteBags.some(bag => bag.id === id && bag.status !== 'shipped'),
  )
  // The second bag is missing on purpose: it was taken out before the shipment left.
  const expected = [first, third, ...cocoon.juteBags.map(({ labelNumber }) => labelNumber)]
  expect(shipped.map(({ labelNumber }) => labelNumber).sort()).toEqual(expected.sort())
  const shipment = (await shipmentsOf(server)).find(({ id }) => id === entityId)
  // The notes are the colleague's newer ones: confirming with the older text on the sheet must not
  // overwrite them.
  expect(shipment).toMatchObject({ status: 'shipped', notes: 'Seal 4471' })
})

journey('a supervisor cancels an empty shipment, and an operator may not', async ({ page, newPage, server }) => {
  const openCancellation = async (on: Page) => {
    await button(on, 'More').last().tap()
    await on.getByRole('menuitem', { name: 'Cancel Shipment' }).tap()
  }
  const cancel = async (on: Page) => {
    await openCancellation(on)
    // The menu item and the button share a name, so the button is sought within the sheet.
    await sheet(on, 'Shipment Cancellation').getByRole('button', { name: 'Cancel Shipment' }).tap()
  }
  await openTab(page, 'operator', 'Shipment')
  await begin(page, 'To nowhere')
  await openCancellation(page)
  // The refusal comes from the menu item itself, before any sheet asks for confirmation.
  await page.getByText('Could not save: your role is not allowed to do this').waitFor()

  const supervisor = await newPage()
  await openShipment(supervisor, 'supervisor', 'To nowhere')
  await cancel(supervisor)
  await supervisor.getByRole('heading', { name: 'Shipping Cancelled' }).waitFor()
  await noOverlay(supervisor)
  expect((await shipmentsOf(server)).find(({ title }) => title === 'To nowhere')?.status).toBe('cancelled')
})

journey('a jute bag that comes too late stays here, and can be taken out again', async ({ page, newPage, server }) => {
  const title = 'Douala, second lorry'
  const [late] = (await juteBagsOf(server)).filter(({ status, grade }) => status === 'sealed' && grade === 'premium')
  const labelNumber = late?.labelNumber ?? ''
  await openShipment(page, 'operator', title)
  // The sheet is opened before the colleague ships, so this page chooses a bag for a shipment it
  // still takes to be open.
  await openAddSheet(page)

  const colleague = await newPage()
  await openShipment(colleague, 'supervisor', title)
  await ship(colleague)

  await pick(page, labelNumber)
  // Nobody tells the handset of it before the bag is recorded.
  server.control.troubles.add({ path: '/sync', status: 503 })
  await button(page, 'Add Selected').tap()
  await page.getByRole('heading', { name: 'Shipped' }).waitFor()
  expect(await button(page, 'Add Jute Bag').count()).toBe(0)
  // Adding is over once the shipment has left, but a bag that did not go along can still be taken
  // out.
  await takeOut(page, labelNumber)
  const status = async () => (await juteBagsOf(server)).find(({ id }) => id === late?.id)?.status
  // The server hears of the removal some time after the tap, so the status is asked for until it
  // is back to what it was.
  await expect.poll(status).toBe('sealed')
})

journey('a shipment leaves with the jute bags that were confirmed, and no others', async ({ page, server }) => {
  const title = 'Douala, second lorry'
  await server.control.reset()
  const { id: shipmentId } = (await shipmentsOf(server)).find(shipment => shipment.title === title) as Shipment
  const [added] = (await juteBagsOf(server)).filter(({ status, grade }) => status === 'sealed' && grade === 'premium')
  await openShipment(page, 'operator', title)
  await button(page, 'Mark as Shipped').tap()
  const confirmation = sheet(page, 'Shipment Confirmation')
  await confirmation.getByText(/^40 Jute Bags, /).waitFor()
  await confirmation.getByRole('button', { name: 'Edit' }).tap()
  await confirmation.getByRole('textbox').fill('Lorry 5')

  // The bag arrives while the sheet with 40 bags is open, so the operator is about to confirm a
  // number that no longer holds.
  const adding = { entityId: added?.id ?? '', which: 'JuteBagAddedToShipment', payload: { shipmentId } }
  await server.control.change({ email: 'supervisor@tapro.example', ...adding })._unwrapOrThrow()
  await button(page, 'Ship').tap()
  await page.getByText('Could not save: the jute bags in this shipment have changed, check them again').waitFor()
  // The sheet stays open with the new count, 40 and 1, and keeps the notes that were typed but not
  // yet saved.
  await confirmation.getByText(/^41 Jute Bags, /).waitFor()
  await confirmation.getByText('Lorry 5').waitFor()
  const shipped = async () => (await shipmentsOf(server)).find(({ id }) => id === shipmentId)
  expect(await shipped()).toMatchObject({ status: 'preparing' })

  // This second tap confirms the 41 bags now on the sheet, and only then does the shipment leave.
  await button(page, 'Ship').tap()
  await page.getByRole('heading', { name: 'Shipped' }).waitFor()
  await noOverlay(page)
  expect(await shipped()).toMatchObject({ status: 'shipped', notes: 'Lorry 5' })
})
