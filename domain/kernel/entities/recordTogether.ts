import { RuntimeError } from '../errors'
import { asyncResult, err, type ResultAsync } from '../result'
import { EntityEventStorageEntityVersionMismatch } from './eventErrors'
import { SharedStep, type StepActor } from './SharedStep'
import { entityManager } from './sharedEntityManager'

const MAX_RELOADS = 10
/** More than steps ever run side by side: each of them ends before the others try again. */
const MAX_TRIES = 100

/**
 * Takes a step over several entities as one: all of its events are recorded, or none.
 *
 * The step names all that it changes through `on`: entities, collections of them, and classes whose creators it calls. It
 * may run more than once, when an entity has changed meanwhile, so it must change nothing else. A query inside it finds
 * what was stored before the step. Entities that it gives are live ones.
 */
export function recordTogether<T>(
  step: (on: <Actor extends StepActor<Actor>>(actor: Actor) => Actor) => ResultAsync<T>,
): ResultAsync<T> {
  return asyncResult(async () => {
    const { sharedSteps } = entityManager()
    let reloads = 0
    for (let tries = 0; tries < MAX_TRIES; tries++) {
      const attempt = new SharedStep()
      sharedSteps.begin(attempt)
      const done = await asyncResult(async () => step(attempt.on))
      const ended = await sharedSteps.end(attempt, done.isErr())
      if (ended.isErr()) {
        if (!isBehind(ended.error) || reloads++ === MAX_RELOADS) return err(ended.error)
        const reloaded = await attempt.reloadOriginals()
        if (reloaded.isErr()) return err(reloaded.error)
      } else if (ended.value) {
        return done.map(value => attempt.settle(value))
      }
    }
    return err(new RuntimeError('Other steps kept changing the same entities'))
  })
}

function isBehind(error: Error): boolean {
  if (!(error instanceof EntityEventStorageEntityVersionMismatch)) return false
  const { expectedVersion, actualVersion } = error
  return expectedVersion !== undefined && actualVersion !== undefined && actualVersion > expectedVersion
}
