/*
 * Turns dates into text, either as the time between a date and now or in a fixed pattern. Both
 * ways first pass through toDateTime, so a missing or unreadable date gives undefined and not an
 * odd text. The hook adds the corrected clock, while the plain functions take all they need as
 * arguments.
 */
import { type TextKey, t } from '@/app/core/texts'
import { CDateTime } from '@/domain/kernel'
import { useDatetime } from './useDatetime'

type SomeDate = CDateTime | string | null | undefined

/** A long text names two units: "2 days 3 hours". */
type AgoOptions = { precision?: 'short' | 'long'; withAgoLabel?: boolean }

const UNITS = ['years', 'months', 'weeks', 'days', 'hours', 'minutes', 'seconds'] as const

const toDateTime = (date: SomeDate): CDateTime | undefined => {
  const dateTime = typeof date === 'string' ? CDateTime.fromISO(date) : date
  return dateTime?.isValid ? dateTime : undefined
}

/** How far a date lies from now. With the ago label the text begins with a blank, to follow a label. */
export const ago = (
  date: SomeDate,
  now: CDateTime,
  { precision = 'short', withAgoLabel = false }: AgoOptions = { withAgoLabel: true },
): string | undefined => {
  const dateTime = toDateTime(date)
  if (!dateTime) return undefined

  // Ordering the two moments keeps the difference from being negative, so a future date is worded
  // like a past one.
  const [earlier, later] = dateTime <= now ? [dateTime, now] : [now, dateTime]
  const passed = later.diff(earlier, [...UNITS])
  // Three hours and 400 ms give hours 3 and seconds 0.4, floored to 0. Empty units are dropped,
  // but seconds always stay, so the text is never empty: short gives '3 hours', long '3 hours 0
  // seconds'. Units that are kept need not be neighbours, as in '2 days 10 minutes'.
  const label = UNITS.map(unit => ({ unit, count: Math.floor(passed.get(unit)) }))
    .filter(({ unit, count }) => count >= 1 || unit === 'seconds')
    .slice(0, precision === 'long' ? 2 : 1)
    .map(({ unit, count }) => t(`general.ago.${unit}` satisfies TextKey, { count }))
    .join(' ')
  return withAgoLabel ? ` ${t('general.ago.ago', { label })}` : label
}

export const formatDate = (date: SomeDate, pattern = 'dd/MM/yyyy HH:mm'): string | undefined =>
  toDateTime(date)?.toFormat(pattern)

/**
 * The clock is read on each call of ago, not once per render. Leaving out the options brings the
 * ago label, but passing an object without withAgoLabel turns it off.
 */
export const useFormatDate = () => {
  const { getDatetime } = useDatetime()
  return { ago: (date: SomeDate, options?: AgoOptions) => ago(date, getDatetime(), options), formatDate }
}
