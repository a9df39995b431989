/*
 * Covers the tolerance for fractions, the limits of positive integers and padding that refuses to
 * cut.
 */
import { expect, test } from 'vitest'
import { areFloatsEqual, padStart, positiveInteger, safeInteger } from './numbers'

test('sums of fractions equal their exact value, neighbouring fractions differ', () => {
  expect(areFloatsEqual(1 / 2 + 1 / 3, 5 / 6)).toBe(true)
  expect(areFloatsEqual(1 / 3, 1 / 3 + 1 / 24)).toBe(false)
})

// The last text consists of digits only, but converts to 9007199254740992, so the safe integer
// check refuses it, not the digit check.
test.each([0, '0', '', '1.5', -1, 2 ** 53, '9007199254740993'])('%o is no positive integer', value => {
  expect(positiveInteger(value).isErr()).toBe(true)
})

test('integers are exact, and texts never shortened to a width', () => {
  expect(positiveInteger('000042')._unwrapOrThrow()).toBe(42)
  expect(safeInteger(Number.NaN).isErr()).toBe(true)
  expect(padStart('12', 2, '0')._unwrapOrThrow()).toBe('12')
  expect(padStart('123', 2, '0').isErr()).toBe(true)
})
