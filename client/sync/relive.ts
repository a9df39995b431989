import {
  type Entity,
  type EntityEvent,
  entityManager,
  err,
  isEntityCreatedEvent,
  ok,
  type Result,
} from '@/domain/kernel'
import type { RecordedEvent } from '../stores'
import { findChanges, plainStateOf, textAt } from './plainState'
import type { MissingEvent } from './Refusals'

export type State = ReturnType<typeof plainStateOf>

/** An event in the life that its entity had on this handset. */
export interface Lived {
  event: EntityEvent
  step: string
  before: State
  after: State
  met: MissingEvent['met']
}

/** Takes the entity through its own events once more, from the state that the server had sent. */
export async function relive(own: readonly RecordedEvent[], sentBefore?: string): Promise<Result<Lived[]>> {
  const [first] = own
  if (!first) return ok([])
  const started = startOf(first[0], sentBefore)
  if (started.isErr()) return err(started.error)
  const entity = started.value
  const lived: Lived[] = []
  for (const [event, version, step = event.id] of own) {
    const before = plainStateOf(entity)
    const applied = await entity.apply(event, version)
    if (applied.isErr()) return err(applied.error)
    const after = plainStateOf(entity)
    const met = whatMatters(entity, event, before, after).map(paths =>
      Object.fromEntries(paths.map(path => [path, textAt(before, path)])),
    )
    lived.push({ event, step, before, after, met })
  }
  return ok(lived)
}

function startOf(event: EntityEvent, sentBefore?: string): Result<Entity> {
  const { metadata } = event
  const isNew = isEntityCreatedEvent(event) || sentBefore === undefined
  return isNew
    ? entityManager().entityFactory.make(metadata.entityType, metadata)
    : entityManager().serializer.deserializeProps(metadata, sentBefore)
}

/**
 * Whoever moves an entity on must have seen where it stands. For any other event it is enough that nobody else has changed
 * what it changes, and some say themselves what is enough.
 */
function whatMatters({ _events, _standing }: Entity, { which }: EntityEvent, before: State, after: State) {
  const isMovedOn = _standing.some(field => textAt(before, field) !== textAt(after, field))
  const usual = isMovedOn ? _standing : findChanges(before, after)
  const { needs } = _events[which] ?? {}
  return needs ? [usual, needs] : [usual]
}
