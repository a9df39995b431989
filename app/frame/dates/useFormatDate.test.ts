/*
 * Pins the wording of elapsed times and the date pattern against a fixed moment, so the results do
 * not depend on the real clock.
 */
import { expect, it } from 'vitest'
import { CDateTime } from '@/domain/kernel'
import { ago, formatDate } from './useFormatDate'

const now = CDateTime.fromISO('2024-03-07T09:05:00')
const before = (time: Record<string, number>) => now.minus(time)
const long = { precision: 'long' } as const

// Undefined options bring the ago label and its leading blank, while an empty object brings
// neither. Ten days give '1 week', or '1 week 3 days' when long, and a moment five minutes ahead
// reads like one five minutes past.
it.each([
  [before({ minutes: 90 }), undefined, ' 1 hour ago'],
  [before({ milliseconds: 400 }), undefined, ' 0 seconds ago'],
  [before({ milliseconds: 400 }), {}, '0 seconds'],
  [before({ days: 2, hours: 3, minutes: 10 }), long, '2 days 3 hours'],
  [before({ days: 2, minutes: 10 }), long, '2 days 10 minutes'],
  [before({ hours: 3, milliseconds: 400 }), long, '3 hours 0 seconds'],
  [before({ days: 10 }), {}, '1 week'],
  [before({ days: 10 }), long, '1 week 3 days'],
  [now.plus({ minutes: 5 }), {}, '5 minutes'],
  [before({ months: 1 }).toISO(), undefined, ' 1 month ago'],
  ['no date', undefined, undefined],
  [null, undefined, undefined],
])('tells how long %s is ago', (date, options, text) => {
  expect(ago(date, now, options)).toBe(text)
})

it('writes a date in a pattern', () => {
  expect(formatDate(now)).toBe('07/03/2024 09:05')
  expect(formatDate('2024-03-07T09:05', 'LLL d, H:mm')).toBe('Mar 7, 9:05')
  expect(formatDate('no date')).toBeUndefined()
})
