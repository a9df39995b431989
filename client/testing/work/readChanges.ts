import { type EntityEvent, type EntityId, entityManager } from '@/domain'
import { findChanges, plainStateOf, textAt } from '../../sync/plainState'
import type { Handset } from '../startHandset'

interface Changes {
  last: EntityEvent
  /** Texts by their paths. */
  changes: Record<string, string>
}

/** What the person has made of each entity since the last synchronisation. */
export async function readChanges({ events, entities }: Handset['storage']): Promise<Map<EntityId, Changes>> {
  const changed = new Map<EntityId, Changes>()
  for await (const [last] of events.readAllEvents()) changed.set(last.metadata.entityId, { last, changes: {} })
  for (const [entityId, { last, changes }] of changed) {
    const entity = await entityManager().findOneByFullId(last.metadata)
    if (entity.isErr()) continue
    const after = plainStateOf(entity.value)
    const before = JSON.parse((await entities.fetchSent(entityId)._unwrapOrThrow()) ?? '{}')
    for (const path of findChanges(before, after)) changes[path] = textAt(after, path)
  }
  return changed
}
