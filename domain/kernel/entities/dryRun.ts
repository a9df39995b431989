import { okAsync, type ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import type { Entity } from './Entity'
import type { StepActor } from './SharedStep'
import { StepEvents } from './StepEvents'
import { entityManager } from './sharedEntityManager'

// A dry run stays one to its end. Whatever it changes must be a dry-run copy: an event that one real entity records would
// go to the server, and name a harvest or a note that was never made.

/**
 * An entity or a collection as the actor may change it, or a class as it may call its creators: a dry-run copy beside one,
 * and the copy of the same step beside that of a step over several entities.
 */
export function inDryRunOf<T extends StepActor<T> & { pretend(): T }>(actor: Entity, actedOn: T): T {
  const events = actor._entityEventStorage
  if (events instanceof StepEvents) return events.step.on(actedOn)
  return actor.isPretend() ? actedOn.pretend() : actedOn
}

/** The entity that the actor names by its id, as the actor may change it: one that the same step made is found, too. */
export function findInDryRunOf<E extends Entity>(actor: Entity, type: string, id: EntityId): ResultAsync<E> {
  const events = actor._entityEventStorage
  const known = events instanceof StepEvents ? events.step.find<E>(id) : undefined
  if (known) return okAsync(known)
  return entityManager()
    .findOne<E>(type, id, actor.getFullEntityIdContext())
    .map(found => inDryRunOf(actor, found))
}

/** Whether it is the dry-run form of an entity class, whose creators store nothing. */
export const isDryRunClass = (entityClass: object): boolean => Reflect.get(entityClass, 'IS_PRETEND_PROXY') === true
