/*
 * Checks the reading, writing and comparing of date-times around one fixed instant, given as a
 * number and as a value in the zone of Nairobi. Texts, numbers and dates must all lead back to
 * that instant, and what cannot be read must fail with the message of its parser. The payload
 * schema and the stored form are held to the same instant, so a lost offset or millisecond shows
 * up.
 */
import { describe, expect, test } from 'vitest'
import { z } from 'zod'
import type { Result } from '../result'
import {
  CDateTime,
  DatetimeMapper,
  dateTimeFromFormat,
  dateTimeFromISO,
  dateTimeFromJSDate,
  dateTimeFromSQL,
  dateTimeToSQL,
  ensureDateIsNotPast,
  ensureDateTimeIsNotPast,
  fromIsoDatetime,
  ZodIsoDatetime,
} from './datetime'

/**
 * Months count from 0 here, so 4 is May. 07:00 UTC is 10:00 in Nairobi, and the 5 milliseconds
 * reveal any form that drops them.
 */
const INSTANT = Date.UTC(2026, 4, 1, 7, 0, 0, 5)
const inNairobi = CDateTime.fromMillis(INSTANT, { zone: 'Africa/Nairobi' })

describe('reading', () => {
  // The third text has no milliseconds, so it takes the slower path through the library and gives
  // INSTANT - 5. The leap day must pass the check that refuses the 30th of February.
  test.each<[unknown, number]>([
    ['2026-05-01T10:00:00.005+03:00', INSTANT],
    ['2026-05-01T07:00:00.005Z', INSTANT],
    ['2026-05-01T07:00:00Z', INSTANT - 5],
    ['2028-02-29T00:00:00.000Z', Date.UTC(2028, 1, 29)],
    [inNairobi, INSTANT],
    [new Date(INSTANT), INSTANT],
    [0, 0],
  ])('%o gives its instant', (input, millis) => {
    expect(fromIsoDatetime(input).toMillis()).toBe(millis)
  })

  // With the offset of -11:00 the 30th of February still matches the pattern; it is refused
  // because its first 23 characters, read as UTC, fall on 2 March, and 2 is not 30. Month 13 and
  // minute 60 fail the pattern itself and are left to the library.
  test.each<[string, Result<CDateTime>]>([
    ['Invalid ISO datetime', dateTimeFromISO(undefined)],
    ['Invalid ISO datetime', dateTimeFromISO(fromIsoDatetime(true))],
    ['Invalid ISO datetime', dateTimeFromISO('2026-02-30T00:00:00.000Z')],
    ['Invalid ISO datetime', dateTimeFromISO('2026-02-30T00:00:00.000-11:00')],
    ['Invalid ISO datetime', dateTimeFromISO('2026-13-01T00:00:00.000Z')],
    ['Invalid ISO datetime', dateTimeFromISO('2026-05-01T10:60:00.000Z')],
    ['Invalid datetime', dateTimeFromSQL('yesterday')],
    ['Invalid JS date', dateTimeFromJSDate(new Date('yesterday'))],
    ['Invalid datetime', dateTimeFromFormat('20260231', 'yyyyLLdd')],
    ['Invalid datetime', dateTimeFromFormat(undefined as unknown as string, 'yyyyLLdd')],
  ])('fails with "%s"', (message, result) => {
    expect(result._unsafeUnwrapErr().message).toBe(message)
  })

  test('keeps a date-time value, and says what could not be one', () => {
    // `toBe` asks for the very same object, so the zone is kept along with the instant.
    expect(dateTimeFromISO(inNairobi)._unwrapOrThrow()).toBe(inNairobi)
    expect(fromIsoDatetime(true).invalidReason).toBe('Unexpected value: true')
  })
})

test.each([
  [{}, '2026-05-01 10:00:00'],
  [{ withMillis: true }, '2026-05-01 10:00:00.005'],
  [{ withTimezone: true }, '2026-05-01 10:00:00 +03:00'],
])('SQL text with %j', (options, text) => {
  expect(dateTimeToSQL(inNairobi, options)).toBe(text)
})

test('SQL text with its offset is read as the same instant', () => {
  const text = dateTimeToSQL(inNairobi, { withTimezone: true, withMillis: true })
  expect(dateTimeFromSQL(text)._unwrapOrThrow().toMillis()).toBe(INSTANT)
})

test('a date is past only when its day is over, a date-time at once', () => {
  // The day is that of Nairobi: it starts at 00:00 and ends at 23:59:59.999, both at +03:00.
  const dawn = inNairobi.startOf('day')
  const dusk = inNairobi.endOf('day')
  // The date is moved to the end of its day before the comparison, and an equal present still
  // passes. One millisecond later it is past.
  expect(ensureDateIsNotPast(dawn, dusk)._unwrapOrThrow()).toEqual(dusk)
  expect(ensureDateIsNotPast(dawn, dusk.plus(1))._unsafeUnwrapErr().message).toBe(
    '2026-05-01T23:59:59.999+03:00 is in the past',
  )
  expect(ensureDateTimeIsNotPast(dawn, dawn).isOk()).toBe(true)
  expect(ensureDateTimeIsNotPast(dawn, dawn.plus(1)).isErr()).toBe(true)
})

test('payloads take any form and give ISO text', () => {
  const schema = z.strictObject({ at: ZodIsoDatetime, until: ZodIsoDatetime.optional() })
  for (const at of [INSTANT, inNairobi, new Date(INSTANT), inNairobi.toISO()]) {
    const text = schema.parse({ at }).at
    // The offset in the text follows the zone of the value, so the day and the instant are
    // compared and not the whole text.
    expect(text).toMatch(/^2026-05-01T/)
    expect(Date.parse(text)).toBe(INSTANT)
  }
  // `optional` lets only a missing `until` through; null reaches the transform and is refused
  // there.
  for (const damaged of [{}, { at: 'soon' }, { at: 0, until: 'soon' }, { at: 0, until: null }]) {
    expect(schema.safeParse(damaged).error?.issues[0]?.message).toBe('Invalid ISO datetime')
  }
})

describe('the stored form', () => {
  test('sorts by time whatever zone a value was made in, and keeps the instant', () => {
    const stored = DatetimeMapper.mapFrom(inNairobi)
    expect(stored).toEqual({ datetime: '2026-05-01T07:00:00.005Z' })
    expect(DatetimeMapper.mapTo(stored).toMillis()).toBe(INSTANT)
  })

  test('read damaged, is an invalid date-time that can be written again', () => {
    const damaged = DatetimeMapper.mapTo({ datetime: 'soon' })
    expect(damaged.isValid).toBe(false)
    // An invalid value is stored as null, which is read as the text "null" and so becomes invalid
    // again instead of throwing.
    expect(DatetimeMapper.mapTo(DatetimeMapper.mapFrom(damaged)).isValid).toBe(false)
    expect(DatetimeMapper.mapTo({} as { datetime: string }).invalidReason).toBe('Invalid serialized value')
  })
})
