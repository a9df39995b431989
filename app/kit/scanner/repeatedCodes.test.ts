/*
 * Runs timed reads through one filter and compares the times of those that counted.
 */
import { expect, it } from 'vitest'
import { createRepeatedCodes } from './repeatedCodes'

it('counts a held code every 1500 ms and another code at once', () => {
  const codes = createRepeatedCodes()
  // The read at 1800 counts because another code came between; the one at 3299 is only 1499 later
  // and doesn't.
  const reads = [
    ['bag 1', 0],
    ['bag 1', 1000],
    ['', 1100],
    ['bag 1', 1600],
    ['bag 2', 1700],
    ['bag 1', 1800],
    ['bag 1', 3299],
  ] as const
  expect(reads.filter(([code, atMs]) => codes.counts(code, atMs)).map(([, atMs]) => atMs)).toEqual([
    0, 1600, 1700, 1800,
  ])
})
