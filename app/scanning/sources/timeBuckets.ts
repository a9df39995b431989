import type { Barrel } from '@/domain/collection'
import { CDateTime, groupBy } from '@/domain/kernel'

export type TimeBucket = {
  time?: CDateTime
  /** The time matters as the time that has passed since. */
  timeAgo?: boolean
  barrels: readonly Barrel[]
}

const MS_PER_MINUTE = 60_000

/** The nearest full or half hour, in milliseconds since 1970. */
export const roundTime = (time: CDateTime, minutes = 30): number => {
  const span = minutes * MS_PER_MINUTE
  return Math.round(time.toMillis() / span) * span
}

/** The barrels that moved at about the same time: they went together. */
export const splitByTime = (
  barrels: readonly Barrel[],
  timeOf: (barrel: Barrel) => CDateTime | undefined,
  timeAgo?: boolean,
): TimeBucket[] => {
  const groups = groupBy(barrels, barrel => {
    const time = timeOf(barrel)
    return time && roundTime(time)
  })
  return [...groups].map(([millis, together]) => ({
    time: millis === undefined ? undefined : CDateTime.fromMillis(millis),
    timeAgo,
    barrels: together,
  }))
}

export const splitByRoundedPickupTime = (barrels: readonly Barrel[]) =>
  splitByTime(barrels, ({ pickedUpAt }) => pickedUpAt, true)

export const splitByRoundedLocationChangeTime = (barrels: readonly Barrel[]) =>
  splitByTime(barrels, ({ locationChangedAt }) => locationChangedAt)
