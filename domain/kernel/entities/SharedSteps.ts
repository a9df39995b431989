import { Queue } from '../Queue'
import { err, ok, type ResultAsync } from '../result'
import type { SharedStep } from './SharedStep'

/** The steps over several entities that run now. They run side by side, but end one at a time. */
export class SharedSteps {
  private readonly running = new Set<SharedStep>()
  private readonly endings = new Queue()

  begin(step: SharedStep): void {
    this.running.add(step)
  }

  /** Commits the step, or drops it. Answers false, and does neither, when another step got ahead of it. */
  end(step: SharedStep, isRefused: boolean): ResultAsync<boolean> {
    return this.endings.run(async () => {
      this.running.delete(step)
      if (step.isOutdated()) return ok(false)
      if (isRefused) return ok(true)
      const committed = await step.commit()
      if (committed.isErr()) return err(committed.error)
      for (const other of this.running) other.giveWayTo(step)
      return ok(true)
    })
  }
}
