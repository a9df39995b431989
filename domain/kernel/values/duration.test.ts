/*
 * Checks durations as payloads, as stored numbers and as ISO texts. Payloads and ISO texts are
 * refused when damaged, whereas a damaged stored form falls back to zero.
 */
import { describe, expect, test } from 'vitest'
import { z } from 'zod'
import { CDuration, DurationMapper, durationFromIso, ZodDuration, ZodDurationWithDefault } from './duration'

const eightHours = CDuration.fromObject({ hours: 8 })

describe('a duration in a payload', () => {
  test.each([['PT8H'], [eightHours]])('%s is given out as a value', input => {
    expect(ZodDuration.parse(input).as('hours')).toBe(8)
  })

  // The message tells which step refused. "8 hours" and 8 fail the first check of the input's
  // form; "Peight" passes it by its first letter and fails only when it is parsed.
  test.each([
    ['8 hours', 'Invalid duration'],
    [8, 'Invalid duration'],
    ['Peight', 'Invalid duration value'],
    [CDuration.invalid('unknown'), 'Invalid duration value'],
  ])('%s fails with "%s"', (input, message) => {
    expect(ZodDuration.safeParse(input).error?.issues[0]?.message).toBe(message)
  })

  test('may have a default', () => {
    const schema = z.strictObject({ after: ZodDurationWithDefault('PT8H') })
    expect(schema.parse({}).after.toISO()).toBe('PT8H')
    expect(schema.parse({ after: 'PT1M' }).after.as('minutes')).toBe(1)
    // The default is checked while the schema is built, before any payload arrives.
    expect(() => ZodDurationWithDefault('8 hours')).toThrow('Invalid default duration: 8 hours')
  })
})

test('the stored form counts milliseconds, and reads as zero when damaged', () => {
  // 8 × 60 × 60 × 1000 = 28,800,000.
  expect(DurationMapper.mapFrom(eightHours)).toEqual({ duration: 28_800_000 })
  expect(DurationMapper.mapTo({ duration: 28_800_000 }).as('hours')).toBe(8)
  // The text "8" is not converted: only a real number counts.
  for (const damaged of [{}, { duration: '8' }, { duration: null }] as { duration: never }[]) {
    expect(DurationMapper.mapTo(damaged).toMillis()).toBe(0)
  }
})

test('ISO texts are read or refused', () => {
  expect(durationFromIso('PT8H')._unwrapOrThrow().as('hours')).toBe(8)
  expect(durationFromIso('8h')._unsafeUnwrapErr().message).toBe('Invalid ISO duration')
})
