import {
  type Entity,
  EntityEventVersionMismatch,
  type FullEntityId,
  ok,
  type Result,
  type ResultAsync,
} from '@/domain/kernel'
import { Debug } from '../Debug'
import type { SqliteEventStorage } from '../stores/SqliteEventStorage'

interface CatchUpTarget {
  /** The states that the server had sent, before what it has answered was changed. */
  forgetSent(): ResultAsync<void>
  /** The live instance, or else the entity in its stored state; a new one when nothing of it is stored. */
  load(fullId: FullEntityId): ResultAsync<Entity>
  /** Takes the entity over, to be written. */
  register(entity: Entity): void
}

/**
 * Applies the events whose effect was not written any more when the application ended. Answers whether all entities are
 * up to date; one that can't be is left as it is stored.
 */
export async function catchUpWithEvents(events: SqliteEventStorage, target: CatchUpTarget): Promise<Result<boolean>> {
  const unwritten = await events.deleteAnswered(() => target.forgetSent()).andThen(() => events.findUnwritten())
  if (unwritten.isErr()) return unwritten.map(() => false)

  let isComplete = true
  for (const fullId of unwritten.value) {
    const loaded = await target.load(fullId)
    const applied = await loaded.asyncAndThen(entity => entity.applyStoredEvents())
    const isRestored = loaded.isOk() && loaded.value.entityVersion >= 0
    if (isRestored) target.register(loaded.value)
    if (applied.isOk()) continue
    // An entity without state whose first event is not here is archived or deleted.
    if (!isRestored && applied.error instanceof EntityEventVersionMismatch) continue
    isComplete = false
    Debug.warn(`${fullId.entityType} ${fullId.entityId} stays behind its events`, applied.error)
  }
  return ok(isComplete)
}
