/*
 * Reads spans of time from ISO text, payloads and stored data, and gives each out as a Luxon
 * duration. Text and payloads with a bad duration are refused; a bad stored number becomes zero,
 * so that loading goes on.
 */
import { Duration } from 'luxon'
import { z } from 'zod'
import { cast } from './checks'
import { serializationMapper } from './valueMapper'

/** An immutable span of time. */
export type CDuration = Duration
/**
 * Type and value share one name, so a single import serves annotations and `instanceof`.
 */
export const CDuration = Duration

export const durationFromIso = cast({
  convert: (text: string) => CDuration.fromISO(text),
  postValidate: value => value.isValid,
  errorMessage: 'Invalid ISO duration',
})

/**
 * A cheap look at the form only: "Peight" passes here and is refused by the transform below.
 */
const isDurationInput = (value: unknown): value is CDuration | string =>
  value instanceof CDuration || (typeof value === 'string' && value.startsWith('P'))

/** A duration in a payload: a value or its ISO text, given out as a value. */
export const ZodDuration = z
  .custom<CDuration | string>(isDurationInput, 'Invalid duration')
  .transform((value, context): CDuration => {
    const duration = typeof value === 'string' ? CDuration.fromISO(value) : value
    if (duration.isValid) return duration
    context.issues.push({ code: 'custom', message: 'Invalid duration value', input: value })
    return z.NEVER
  })

export function ZodDurationWithDefault(isoText: string) {
  // A bad default throws when the schema is built, since it is an error of the program and not of
  // a payload.
  const duration = CDuration.fromISO(isoText)
  if (!duration.isValid) throw new Error(`Invalid default duration: ${isoText}`)
  return ZodDuration.default(duration)
}

export const DurationMapper = serializationMapper(CDuration, {
  mapFrom: (value: CDuration) => ({ duration: value.toMillis() }),
  // `Number.isFinite` converts nothing, so "8", null and a missing number all read as zero.
  mapTo: ({ duration }: { duration: number }) => CDuration.fromMillis(Number.isFinite(duration) ? duration : 0),
})
