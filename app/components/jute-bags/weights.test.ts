/*
 * Checks how typed kilograms are cut to a valid beginning, turned into whole grams and back, and
 * written as kilograms or tons.
 */
import { expect, it } from 'vitest'
import { gramsToKgInput, kgToGrams, limitKgInput } from './kilogramInput'
import { useJuteBagLabels } from './useJuteBagLabels'

// Reading stops at the first character that cannot continue the number, and after three decimals,
// since the fourth would be less than a gram.
it.each([
  ['12.3456', '12.345'],
  ['12,5', '12,5'],
  ['0.5kg', '0.5'],
  ['1a2', '1'],
  ['.75', '.75'],
  ['1..2', '1.'],
  ['1.2.3', '1.2'],
  ['007', '007'],
  ['-5', ''],
  [' 12', ''],
])('keeps of the typed %j only %j', (typed, kept) => {
  expect(limitKgInput(typed)).toBe(kept)
})

it.each([
  ['12,5', 12_500],
  [' 1.005 ', 1_005],
  ['.5', 500],
  ['5.', 5_000],
  ['0', 0],
  ['', undefined],
  [',', undefined],
  ['-1', undefined],
])('reads %j as %s grams', (text, grams) => {
  expect(kgToGrams(text)).toBe(grams)
})

it('fills a field with what gives the same grams again', () => {
  expect([55_000, 1_500, 1_234, 5, 0, undefined].map(gramsToKgInput)).toEqual(['55', '1.5', '1.234', '0.005', '0', ''])
})

// The unit is chosen before rounding: 999,999 g is below a ton and so reads 1000.00 kg.
it('writes kilograms below a ton, and tons from there', () => {
  const labels = useJuteBagLabels()
  expect([0, 125, 1_005, 999_999, 1_000_000].map(labels.weightOrTonsValue)).toEqual([
    '0.00 kg',
    '0.13 kg',
    '1.00 kg',
    '1000.00 kg',
    '1.00 T',
  ])
  expect([400_000, 2_500_000].map(labels.tonsLimitValue)).toEqual(['0 T', '3 T'])
})
