/*
 * Checks that the figures typed in during the season can be found again from the shipment. It
 * starts on the shipment that `ship` left open, opens the batch by its tumbler, then a barrel,
 * then the farmer's note. `reads` joins its texts with line breaks, so the texts of one call must
 * stand on consecutive lines.
 */
import { expect } from 'vitest'
import { button } from '../field/pickup'
import type { Handset } from '../harness/Screen'
import { inkOn, proportionsOf, signature } from '../notes/notes'
import { card, reads } from './onScreen'

interface Past {
  farmer: string
  tumbler: string
  table: string
  /** What the farmer was promised. */
  total: string
}

/** From the open shipment back to the farmer's signature, on the screens themselves. */
export async function followBack(operator: Handset, { farmer, tumbler, table, total }: Past) {
  await card(operator, `${tumbler} — `).tap()
  // The 41.00 kg follow from the 42.5 kg gross entered in `weigh`, and the 12.00 kg from the jute
  // bag weighed in `bag`.
  await reads(operator, 'Wet Volume:', '25 L', 'Wet Weight:', '41.00 kg', 'Dry Weight:', '12.00 kg')
  await reads(operator, 'Foreign matter weight:', '0.30 kg', 'Defective beans weight:', '0.20 kg')
  await reads(operator, 'Bagging finished by Paul Nkolo')
  await reads(operator, 'Moved to bagging by Paul Nkolo')
  await reads(operator, `Moved to drying, Table ${table}, by Paul Nkolo`)
  await reads(operator, `Batch created, Tumbler ${tumbler}, by Paul Nkolo`)
  await reads(operator, '25 L, 41.00 kg', 'pH:', '5.5', 'brix %:', '20')

  await card(operator, 'pH:').tap()
  await button(operator, 'View GRN').tap()
  await reads(operator, farmer, 'GRN signed and printed', 'Price per dry kilogram:', '1500.00 XAF')
  await reads(operator, '1 barrel', '25 L', '≈ 8.25 kg', 'Total price:', total)
  const signed = await operator.pictureOf("Farmer's Signature")
  // Compares the proportions of the inked area, not pixels. With 0 digits, a difference below 0.5
  // passes.
  expect(proportionsOf(inkOn(signed))).toBeCloseTo(proportionsOf(signature), 0)
}
