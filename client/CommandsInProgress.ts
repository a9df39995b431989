import type { EntityManager, ResultAsync } from '@/domain/kernel'

/**
 * Knows which commands run through the entity manager. A synchronisation that began between two events of one would
 * refuse the second, and leave half a command behind.
 */
export class CommandsInProgress {
  private readonly running = new Set<ResultAsync<unknown>>()

  constructor(manager: EntityManager) {
    const run = manager.do.bind(manager)
    manager.do = <T>(command: () => ResultAsync<T>): ResultAsync<T> => {
      const done = run(command)
      this.running.add(done)
      return done.andFinally(() => this.running.delete(done))
    }
  }

  get isNone(): boolean {
    return this.running.size === 0
  }

  /** Settles when every command that runs now has ended, in whatever way. */
  async settled(): Promise<void> {
    await Promise.all(this.running)
  }
}
