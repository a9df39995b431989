/*
 * Checks on fake timers that both forms of sleep end on time and that an aborted one stays
 * pending.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sleep, sleepResult } from './sleep'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('ends after its time, unless it was aborted', async () => {
  const woken: string[] = []
  sleep(300).then(() => woken.push('slept'))
  sleepResult(300).map(() => woken.push('succeeded'))
  const aborted = sleep(300)
  aborted.then(() => woken.push('aborted'))
  aborted.abort()

  // One millisecond short of the end nothing may have woken yet.
  await vi.advanceTimersByTimeAsync(299)
  expect(woken).toEqual([])
  await vi.advanceTimersByTimeAsync(1)
  expect(woken).toEqual(['slept', 'succeeded'])
})
