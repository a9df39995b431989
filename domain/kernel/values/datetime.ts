import { DateTime } from 'luxon'
import { z } from 'zod'
import { InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'
import { cast } from './checks'
import { serializationMapper } from './valueMapper'

// The library types every text and number of a date-time as possibly missing, because a value may be invalid. Invalid
// values are stopped by the parsers and schemas below, so the rest of the program reads its dates without that doubt.
declare module 'luxon' {
  interface TSSettings {
    throwOnInvalid: true
  }
}

/** An immutable instant with its zone, precise to the millisecond. */
export type CDateTime = DateTime
export const CDateTime = DateTime

/** Everything that `fromIsoDatetime` can read. */
type DateTimeInput = string | number | CDateTime | Date

/** Converts without failing: what cannot be read becomes an invalid date-time. */
export function fromIsoDatetime(value: unknown): CDateTime {
  if (typeof value === 'string') return fromIsoText(value)
  if (typeof value === 'number') return CDateTime.fromMillis(value)
  if (value instanceof CDateTime) return value
  if (value instanceof Date) return CDateTime.fromJSDate(value)
  return invalidDateTime(`Unexpected value: ${value}`)
}

function invalidDateTime(reason: string): CDateTime {
  return CDateTime.invalid(reason) as DateTime<boolean> as CDateTime
}

// The engine of a phone reads a 13th month as January, and a 60th minute as the next hour.
const COMPLETE_ISO_TEXT = /^\d{4}-(0[1-9]|1[0-2])-\d\dT([01]\d|2[0-3]):[0-5]\d:[0-5]\d\.\d{3}(Z|[+-][01]\d:[0-5]\d)$/

// Every loaded entity and every event brings such texts, all complete: the engine reads those several times faster than
// the library does.
function fromIsoText(text: string): CDateTime {
  if (!COMPLETE_ISO_TEXT.test(text)) return CDateTime.fromISO(text)
  // Engines read the 30th of February as a day in March; the library refuses it.
  const dayRead = new Date(`${text.slice(0, 23)}Z`).getUTCDate()
  return dayRead === Number(text.slice(8, 10)) ? CDateTime.fromMillis(Date.parse(text)) : CDateTime.fromISO(text)
}

const isValid = (value: CDateTime) => value.isValid

export const dateTimeFromISO = cast({
  convert: (value: DateTimeInput | null | undefined) => fromIsoDatetime(value),
  postValidate: isValid,
  errorMessage: 'Invalid ISO datetime',
})

export const dateTimeFromSQL = cast({
  convert: (text: string) => CDateTime.fromSQL(text),
  postValidate: isValid,
  errorMessage: 'Invalid datetime',
})

export const dateTimeFromJSDate = cast({
  convert: (date: Date) => CDateTime.fromJSDate(date),
  postValidate: isValid,
  errorMessage: 'Invalid JS date',
})

export const dateTimeFromFormat = cast({
  convert: (text: string, format: string) => CDateTime.fromFormat(text, format),
  postValidate: isValid,
  errorMessage: 'Invalid datetime',
})

export function dateTimeToSQL(value: CDateTime, options: { withTimezone?: boolean; withMillis?: boolean } = {}) {
  const fraction = options.withMillis ? '.SSS' : ''
  const offset = options.withTimezone ? ' ZZ' : ''
  return value.toFormat(`yyyy-LL-dd HH:mm:ss${fraction}${offset}`)
}

export function ensureDateTimeIsNotPast(value: CDateTime, present = CDateTime.now()): Result<CDateTime> {
  if (value.toMillis() >= present.toMillis()) return ok(value)
  return err(new InvalidArgument(`${value.toISO()} is in the past`))
}

/** Lets any time of the current day pass; succeeds with the end of the given day. */
export function ensureDateIsNotPast(date: CDateTime, present = CDateTime.now()): Result<CDateTime> {
  return ensureDateTimeIsNotPast(date.endOf('day'), present)
}

/** A date-time in a payload: read from any of its forms, given out as ISO text. */
export const ZodIsoDatetime = z.custom<DateTimeInput>().transform((value, context): string => {
  const dateTime = fromIsoDatetime(value)
  if (dateTime.isValid) return dateTime.toISO()
  context.issues.push({ code: 'custom', message: 'Invalid ISO datetime', input: value })
  return z.NEVER
})

/** Written in UTC, so that stored date-times sort by their text whatever zone they were made in. */
export const DatetimeMapper = serializationMapper(CDateTime, {
  mapFrom: (value: CDateTime) => ({ datetime: value.isValid ? new Date(value.toMillis()).toISOString() : null }),
  mapTo: (plain: { datetime: string | null }) => {
    if (!('datetime' in plain)) return invalidDateTime('Invalid serialized value')
    return fromIsoText(String(plain.datetime))
  },
})
