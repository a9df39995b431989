/*
 * Pins down which typed texts count as a measured value, with a comma or a point and at both ends
 * of the range.
 */
import { expect, test } from 'vitest'
import { MOISTURE_RANGE, PH_RANGE, parseMetric } from './parseMetric'

test.each([
  ['7', 7],
  ['7,5', 7.5],
  [' 7.5 ', 7.5],
  ['1', 1],
  ['14', 14],
  ['1e1', 10],
  ['', undefined],
  ['0,5', undefined],
  ['15', undefined],
  ['1,5,0', undefined],
  ['7abc', undefined],
  ['0x7', undefined],
  ['Infinity', undefined],
])('a pH typed as %j is %j', (text, value) => {
  expect(parseMetric(text, PH_RANGE)).toBe(value)
})

test('a moisture of nothing is a value, a field without text is none', () => {
  // A check for truth would lose this 0, and Number would turn the blank text below into one.
  expect(parseMetric('0', MOISTURE_RANGE)).toBe(0)
  expect(parseMetric(' ', MOISTURE_RANGE)).toBeUndefined()
})
