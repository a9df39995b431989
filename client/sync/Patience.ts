import type { Result } from '@/domain'

const SHORTEST_MS = 60_000

/**
 * How long the server may be silent. Nobody can write until the end of an exchange, so one on a dead line must end soon.
 * But a handset hears nothing of a long answer until all of it is there: whatever took too long gets twice the time when
 * it is tried again.
 */
export class Patience {
  private silenceMs = SHORTEST_MS

  async during<T>(exchange: (silenceMs: number) => Promise<Result<T>>): Promise<Result<T>> {
    const { silenceMs } = this
    const beganAt = Date.now()
    const result = await exchange(silenceMs)
    if (result.isOk()) this.silenceMs = SHORTEST_MS
    else if (Date.now() - beganAt >= silenceMs) this.silenceMs = 2 * silenceMs
    return result
  }
}
