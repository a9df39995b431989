/*
 * Takes one Patience through six exchanges on a fake clock and compares the silence that each was
 * granted.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { err, ok } from '@/domain'
import { Patience } from './Patience'

test('waits longer after what took too long, and no longer than at first once all went well', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const patience = new Patience()
  const waited: number[] = []
  const run = (outcome: 'silent' | 'refused' | 'done') =>
    patience.during(async silenceMs => {
      waited.push(silenceMs / 1000)
      // A refusal takes 10 ms, far below the limit, and doubles nothing; silence uses up the whole
      // limit, so 60 becomes 120 and later 240.
      vi.advanceTimersByTime(outcome === 'refused' ? 10 : silenceMs)
      return outcome === 'done' ? ok() : err(new Error(outcome))
    })
  for (const outcome of ['refused', 'silent', 'refused', 'silent', 'done', 'done'] as const) await run(outcome)
  expect(waited).toEqual([60, 60, 120, 120, 240, 60])
})
