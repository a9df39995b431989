import { RuntimeError } from '../errors'
import { Queue } from '../Queue'
import { err, ok, type Result, type ResultAsync } from '../result'
import { sleep } from '../values/sleep'
import type { SharedStep } from './SharedStep'

/** Far more than a step takes. A step that waits for one which waits for it must end, too. */
const MAX_WAIT_MS = 10_000

/** A step in its place among the others, from its first try to its end. */
export interface Turn {
  attempt?: SharedStep
  readonly isOver: Promise<void>
}

/** The steps over several entities that run now. Where two meet in an entity, the one that began first ends first. */
export class SharedSteps {
  /** In the order in which they began. */
  private readonly turns = new Set<Turn>()
  private readonly commits = new Queue()

  async takeTurn<T>(run: (turn: Turn) => Promise<T>): Promise<T> {
    let end = () => {}
    const turn: Turn = {
      isOver: new Promise(resolve => {
        end = resolve
      }),
    }
    this.turns.add(turn)
    try {
      return await run(turn)
    } finally {
      this.turns.delete(turn)
      end()
    }
  }

  async awaitEarlier(attempt: SharedStep): Promise<Result<void>> {
    for (const earlier of this.turns) {
      if (earlier.attempt === attempt) break
      if (!earlier.attempt?.meets(attempt)) continue
      const patience = sleep(MAX_WAIT_MS)
      const isOver = await Promise.race([earlier.isOver.then(() => true), patience.then(() => false)])
      patience.abort()
      if (!isOver) return err(new RuntimeError('Another step over the same entities does not end'))
    }
    return ok()
  }

  /** Answers false, and records nothing, when what the step was decided on has changed. */
  commit(attempt: SharedStep): ResultAsync<boolean> {
    return this.commits.run(async () => {
      if (attempt.isOutdated()) return ok(false)
      const committed = await attempt.commit()
      if (committed.isErr()) return err(committed.error)
      for (const other of this.turns) {
        if (other.attempt !== attempt && other.attempt?.meets(attempt)) other.attempt.overtake()
      }
      return ok(true)
    })
  }
}
