/*
 * Pairs the events recorded in a handset's storage with their effect on each entity, by comparing
 * the entity's present state with the one last sent. It only reads, so it has to run before a
 * synchronisation clears what it looks at.
 */
import { type EntityEvent, entityManager, groupBy } from '@/domain'
import { findChanges, plainStateOf, textAt } from '../../sync/plainState'
import type { Handset } from '../startHandset'

interface Changes {
  /** Of one entity. */
  events: [EntityEvent, ...EntityEvent[]]
  /** What they have made of it: texts by their paths. */
  changes: Record<string, string>
}

/** What the person has changed since the last synchronisation. */
export async function readChanges({ events, entities }: Handset['storage']): Promise<Changes[]> {
  const recorded: EntityEvent[] = []
  for await (const [event] of events.readAllEvents()) recorded.push(event)
  const changed: Changes[] = []
  for (const [entityId, own] of groupBy(recorded, ({ metadata }) => metadata.entityId)) {
    const [first, ...others] = own as Changes['events']
    const entity = await entityManager().findOneByFullId(first.metadata)
    // An entity that can't be loaded is left out, along with its events.
    if (entity.isErr()) continue
    const after = plainStateOf(entity.value)
    // One that was never sent is compared with an empty object.
    const before = JSON.parse((await entities.fetchSent(entityId)._unwrapOrThrow()) ?? '{}')
    const paths = findChanges(before, after)
    changed.push({
      events: [first, ...others],
      changes: Object.fromEntries(paths.map(path => [path, textAt(after, path)])),
    })
  }
  return changed
}
