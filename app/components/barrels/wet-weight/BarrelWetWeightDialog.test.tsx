/*
 * Drives the weight dialog through its fields, buttons and menu, and checks the answer that the
 * opened sheet gives back. One test goes through typed gross weights, the other through an
 * escalation with a step back in between.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, it } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import type { Barrel, BarrelType } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { BarrelWetWeightDialog } from './BarrelWetWeightDialog'

afterEach(cleanup)

const open = (barrel: Barrel, totalWeightInGrams?: number) =>
  openSheet(BarrelWetWeightDialog, { barrel, totalWeightInGrams })
const type = (name: string, text: string) =>
  fireEvent.change(screen.getByRole('textbox', { name }), { target: { value: text } })
const button = (name: string) => screen.getByRole('button', { name })
const isDisabled = (name: string) => button(name).getAttribute('aria-disabled') === 'true'

// Rows without a net weight must leave Confirm disabled. A standard barrel turns 3 kg into 0.25 kg
// net, so 2.75 kg is the barrel alone and leaves no cocoa; 0,0004 kg is less than half a gram.
it.each<[BarrelType, typed: string, net?: string, grams?: number]>([
  ['small', '12,5', '11 kg', 12_500],
  ['standard', ' 3 ', '0.25 kg', 3_000],
  ['standard', '2.75'],
  ['standard', '1,2,5'],
  ['standard', '0,0004'],
  ['standard', '-40'],
  ['standard', ''],
])('takes for a %s barrel %j as a net weight of %s', async (barrelType, typed, net, grams) => {
  const barrel = await new CollectionDay().registerBarrel(barrelType)
  const answer = open(barrel)
  type('Gross:', typed)
  expect(isDisabled('Confirm')).toBe(!net)
  if (!net) return
  expect(screen.queryByText(net)).not.toBeNull()
  fireEvent.click(button('Confirm'))
  expect(await answer).toEqual({ totalWeightInGrams: grams })
})

// Blank notes leave Escalate disabled; the ticked box is what enables it.
it('escalates a weighed barrel for a reason, not for notes alone', async () => {
  const barrel = await new CollectionDay().registerBarrel()
  const answer = open(barrel, 45_678)
  fireEvent.click(button('Escalate Barrel'))
  fireEvent.click(await screen.findByRole('menuitem', { name: 'Escalate Barrel' }))
  type('Quality notes', '  ')
  expect(isDisabled('Escalate')).toBe(true)
  fireEvent.click(screen.getByRole('checkbox', { name: 'Weight mismatch' }))

  // Back to the weight and here again: nothing is lost.
  fireEvent.click(button('Cancel'))
  fireEvent.click(button('Escalate Barrel'))
  fireEvent.click(await screen.findByRole('menuitem', { name: 'Escalate Barrel' }))
  fireEvent.click(button('Escalate'))
  // The field starts with 45,678 g as 45.68 kg, and its text is what is turned back into grams,
  // hence 45,680. The blank notes come back as `undefined`.
  expect(await answer).toEqual({
    totalWeightInGrams: 45_680,
    escalate: { weightMismatch: true, damagedBarrel: false, qualityNotes: undefined },
  })
})
