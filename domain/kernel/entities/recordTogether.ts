import { RuntimeError } from '../errors'
import { asyncResult, err, type ResultAsync } from '../result'
import { EntityEventStorageEntityVersionMismatch } from './eventErrors'
import { SharedStep, type StepActor } from './SharedStep'
import { entityManager } from './sharedEntityManager'

const MAX_ATTEMPTS = 11

/**
 * Takes a step over several entities as one: all of its events are recorded, or none.
 *
 * The step names all that it changes through `on`: entities, collections of them, and classes whose creators it calls. The
 * first one tells whether it is a dry run, or part of a step around it. It may run more than once, when an entity has
 * changed meanwhile, so it must change nothing else. A query inside it finds what was stored before. Entities that it
 * gives are live ones.
 */
export function recordTogether<T>(
  step: (on: <Actor extends StepActor<Actor>>(actor: Actor) => Actor) => ResultAsync<T>,
): ResultAsync<T> {
  const { sharedSteps } = entityManager()
  return asyncResult(() =>
    sharedSteps.takeTurn(async turn => {
      for (let attempts = 0; attempts < MAX_ATTEMPTS; attempts++) {
        const attempt = new SharedStep()
        turn.attempt = attempt
        const done = await asyncResult(async () => step(attempt.on))
        attempt.close()
        const waited = await sharedSteps.awaitEarlier(attempt)
        if (waited.isErr()) return err(waited.error)
        if (done.isErr() && !attempt.isOutdated()) return done

        const committed = await sharedSteps.commit(attempt)
        if (committed.isOk() && committed.value) return done.map(value => attempt.settle(value))
        if (committed.isOk()) continue
        if (!isBehind(committed.error)) return err(committed.error)
        const reloaded = await attempt.reloadOriginals()
        if (reloaded.isErr()) return err(reloaded.error)
      }
      return err(new RuntimeError('Too many attempts: others keep changing the same entities'))
    }),
  )
}

function isBehind(error: Error): boolean {
  if (!(error instanceof EntityEventStorageEntityVersionMismatch)) return false
  const { expectedVersion, actualVersion } = error
  return expectedVersion !== undefined && actualVersion !== undefined && actualVersion > expectedVersion
}
