/*
 * Moves the finished jute bag to a storage place and then sends it off in a new shipment. Both
 * functions recognise the bag by the code of its cable tie, which is shown to the simulated
 * camera. `ship` leaves the shipment on the screen, and `followBack` goes on from there.
 */
import { button } from '../field/pickup'
import type { Handset } from '../harness/Screen'
import { card, reads } from './onScreen'

export async function store(operator: Handset, cableTie: string) {
  await operator.getByRole('tab', { name: 'Storage' }).tap()
  await operator.getByRole('radio', { name: 'Jute Bags' }).tap()
  await find(operator, cableTie)
  await button(operator, 'Move').tap()
  await operator.getByRole('radio', { name: 'C 000002' }).tap()
  await button(operator, 'Move').tap()
  // Looked up afresh, so that the location is read from a new search and not from the sheet that
  // made the move.
  await find(operator, cableTie)
  await reads(operator, cableTie, 'Location:', 'C 000002')
  await button(operator, 'Close').tap()
}

async function find(operator: Handset, cableTie: string) {
  await button(operator, 'Find Jute Bag').tap()
  await button(operator, 'Scan QR code').tap()
  await operator.showCode(cableTie)
  // The Move button shows that the bag was found and its details are open.
  await button(operator, 'Move').waitFor()
}

export async function ship(operator: Handset, cableTie: string) {
  await operator.getByRole('tab', { name: 'Shipment' }).tap()
  await button(operator, 'New Shipment').tap()
  await operator.getByRole('textbox', { name: 'Title' }).fill('To the port')
  await button(operator, 'Create Shipment').tap()
  await button(operator, 'Add Jute Bag').tap()
  await button(operator, 'Scan QR code').tap()
  await operator.showCode(cableTie)
  await button(operator, 'Add Selected').tap()
  // The bag must be in the shipment before it is marked as shipped.
  await card(operator, '1 Jute Bag').waitFor()
  await button(operator, 'Mark as Shipped').tap()
  await button(operator, 'Ship').tap()
  await operator.getByRole('heading', { name: 'Shipped' }).waitFor()
}
