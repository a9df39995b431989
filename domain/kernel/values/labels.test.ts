/*
 * Checks label numbers of a fixed width, whole labels with and without a bound facility, and a
 * kind with its own number format.
 */
import { expect, test } from 'vitest'
import { InvalidArgument } from '../errors'
import { err, ok } from '../result'
import { facilityLabelOf, labelOf } from './labels'

const barrel = labelOf('HAR', 6)

// Undefined stands for a refusal. 1,234,567 has seven digits for a width of six, 1e21 turns into
// text with an exponent, and the last text holds digits that are not ASCII.
test.each<[number | string, string | undefined]>([
  [12, '000012'],
  ['000012', '000012'],
  [0, '000000'],
  [1_234_567, undefined],
  ['', undefined],
  ['12a', undefined],
  [1.5, undefined],
  [-1, undefined],
  [1e21, undefined],
  ['١٢', undefined],
])('the raw number %o becomes %s', (raw, labelNumber) => {
  const result = barrel.numberFromRaw(raw)
  if (labelNumber) expect(result._unwrapOrThrow()).toBe(labelNumber)
  else expect(result._unsafeUnwrapErr()).toBeInstanceOf(InvalidArgument)
})

// Validation wants exactly six digits and a number above zero; unlike `numberFromRaw`, it pads
// nothing.
test.each([
  ['000012', true],
  ['000000', false],
  ['12', false],
  ['0000012', false],
  ['00a012', false],
])('%s is valid: %s', (labelNumber, valid) => {
  expect(barrel.isValidNumber(labelNumber)).toBe(valid)
  const result = barrel.validateNumber(labelNumber)
  if (valid) expect(result._unwrapOrThrow()).toBe(labelNumber)
  else expect(result._unsafeUnwrapErr()).toEqual(new InvalidArgument('Invalid HAR label number'))
})

test('a label names the facility, the kind and the number', () => {
  const tumbler = facilityLabelOf('KLA', labelOf('TUM', 2))
  expect(tumbler.make(7)._unwrapOrThrow()).toBe('KLA-TUM-07')
  // `build` joins the text as given, so "7" stays unpadded, whereas `make` formats the raw number
  // first.
  expect(tumbler.build('7')).toBe('KLA-TUM-7')
  // Three digits do not fit a width of two, and the number is refused rather than cut.
  expect(tumbler.make(123).isErr()).toBe(true)
  expect(barrel.numberToRaw('000012')._unwrapOrThrow()).toBe(12)
  expect(barrel.numberToRaw('000000').isErr()).toBe(true)
})

test('a kind may bring its own number format', () => {
  // The raw form is a record here, so "B3" stands for row B and column 3, and reading it back
  // splits off the first character.
  const cell = labelOf('CEL', {
    fromRaw: ({ row, column }: { row: string; column: number }) => ok(`${row}${column}`),
    toRaw: text => (text ? ok({ row: text.charAt(0), column: Number(text.slice(1)) }) : err(new Error('empty'))),
    validate: text => /^[A-Z]\d$/.test(text),
  })
  expect(cell.make('KLA', { row: 'B', column: 3 })._unwrapOrThrow()).toBe('KLA-CEL-B3')
  expect(cell.numberToRaw('B3')._unwrapOrThrow()).toEqual({ row: 'B', column: 3 })
  expect(cell.validateNumber('3B')._unsafeUnwrapErr().message).toBe('Invalid CEL label number')
})
