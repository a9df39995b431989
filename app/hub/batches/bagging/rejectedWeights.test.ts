/*
 * Checks how typed kilograms turn into grams and are compared with the recorded weights. Each case
 * opens an entry from what is recorded, types its texts into it and reads the result in two ways:
 * what has changed, and whether both weights are there.
 */
import { expect, it } from 'vitest'
import {
  openRejectedEntry,
  type RejectedWeight,
  readAllRejected,
  readChangedRejected,
  typeRejected,
} from './rejectedWeights'

const recorded = { foreignMatterWeightInGrams: 1_500, defectiveBeansWeightInGrams: 2_000 }

it.each<
  [
    string,
    object | undefined,
    Partial<Record<RejectedWeight, string>>,
    changed: object | undefined,
    isComplete: boolean,
  ]
>([
  ['nothing typed', undefined, {}, undefined, false],
  ['one weight of nothing', undefined, { foreignMatterWeightInGrams: '0' }, { foreignMatterWeightInGrams: 0 }, false],
  ['what is recorded', recorded, {}, undefined, true],
  ['the same weight in other digits', recorded, { foreignMatterWeightInGrams: '1,50' }, undefined, true],
  [
    'one weight changed and one emptied',
    recorded,
    { foreignMatterWeightInGrams: '2,25', defectiveBeansWeightInGrams: '' },
    { foreignMatterWeightInGrams: 2_250 },
    false,
  ],
  ['a comma alone', recorded, { defectiveBeansWeightInGrams: ',' }, undefined, false],
])('%s', (_, before, typed, changed, isComplete) => {
  // Weights that a case doesn't type keep the text of the recorded ones, or stay empty.
  const entry = Object.entries(typed).reduce(
    (current, [weight, text]) => typeRejected(current, weight as RejectedWeight, text),
    openRejectedEntry(before),
  )
  // The comma is the decimal sign: "1,50" is read as 1,500 g, the recorded weight, and so is no
  // change.
  expect(readChangedRejected(entry, before)).toEqual(changed)
  // A typed 0 counts as a weight; that case is incomplete only because the other weight is
  // missing.
  expect(readAllRejected(entry) !== undefined).toBe(isComplete)
})
