import type { ResultAsync } from '../result'

/** The commands that run now. Whoever must not come between two events of one waits for them here. */
export class RunningCommands {
  private readonly running = new Set<ResultAsync<unknown>>()

  get isNone(): boolean {
    return this.running.size === 0
  }

  watch<T>(command: ResultAsync<T>): ResultAsync<T> {
    this.running.add(command)
    return command.andFinally(() => this.running.delete(command))
  }

  /** Settles when every command that runs now has ended, in whatever way. */
  async settled(): Promise<void> {
    await Promise.all(this.running)
  }
}
