import type { ResultAsync } from './result'

/** The steps of one kind that run now. Whoever must not come in the middle of one waits for them here. */
export class RunningWork {
  private readonly running = new Set<ResultAsync<unknown>>()

  get isNone(): boolean {
    return this.running.size === 0
  }

  watch<T>(step: ResultAsync<T>): ResultAsync<T> {
    this.running.add(step)
    return step.andFinally(() => this.running.delete(step))
  }

  /** Settles when every step that runs now has ended, in whatever way. */
  async settled(): Promise<void> {
    await Promise.all(this.running)
  }
}
