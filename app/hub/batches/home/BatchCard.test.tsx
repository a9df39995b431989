/*
 * Checks the time label of a batch card with the clock held still, on both sides of the one-day
 * limit.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { CDateTime } from '@/domain/kernel'
import { useBatchCardCopy } from './BatchCard'

const now = CDateTime.fromISO('2025-03-12T14:05:00')
beforeEach(() => void vi.useFakeTimers({ now: now.toMillis() }))
afterEach(() => void vi.useRealTimers())

it.each([
  ['bagged', { hours: 25 }, 'Mar 11, 13:05'],
  ['bagged', { hours: 24 }, '1 day 0 seconds'],
  ['bagged', { hours: 23, minutes: 10 }, '23 hours 10 minutes'],
  ['bagging', { days: 2, minutes: 5 }, '2 days 5 minutes'],
] as const)('tells since when a batch is %s after %o: %s', (type, passed, label) => {
  // Holds just the two fields the label reads. Taking 25 hours from Mar 12, 14:05 gives Mar 11,
  // 13:05.
  const moved = { location: { type }, locationChangedAt: now.minus(passed) }
  expect(useBatchCardCopy().locationTimeLabel(moved)).toBe(label)
})
