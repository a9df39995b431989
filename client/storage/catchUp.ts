import { type Entity, type FullEntityId, ok, type Result, type ResultAsync } from '@/domain/kernel'
import { Debug } from '../Debug'
import type { SqliteEventStorage } from '../stores/SqliteEventStorage'

export interface CatchUpTarget {
  /** The live instance, if there is one. */
  find(fullId: FullEntityId): Entity | undefined
  /** The entity in its stored state; a new one when nothing of it is stored. */
  load(fullId: FullEntityId): ResultAsync<Entity>
  /** Takes the entity over, to be written. */
  register(entity: Entity): void
}

/**
 * Applies the events whose effect was not written any more when the application ended. Answers whether all entities are
 * up to date; one that can't be is left as it is stored.
 */
export async function catchUpWithEvents(events: SqliteEventStorage, target: CatchUpTarget): Promise<Result<boolean>> {
  const unwritten = await events.findUnwritten()
  if (unwritten.isErr()) return unwritten.map(() => false)

  let isComplete = true
  for (const fullId of unwritten.value) {
    // A live instance has applied its events itself.
    if (target.find(fullId)) continue
    const entity = await target.load(fullId)
    const applied = await entity.asyncAndThen(found => found.applyStoredEvents())
    if (entity.isErr() || applied.isErr()) {
      // Without its first event nothing can be rebuilt: the entity is archived or deleted, and so is its state.
      if (entity.isOk() && entity.value.entityVersion < 0) continue
      isComplete = false
      Debug.warn(`${fullId.entityType} ${fullId.entityId} stays behind its events`, entity, applied)
    }
    if (entity.isOk()) target.register(entity.value)
  }
  return ok(isComplete)
}
