import type { ResultAsync } from '../result'
import type { Entity } from './Entity'

// A dry run stays one to its end. Whatever it changes must be a dry-run copy: an event that one real entity records would
// go to the server, and name a harvest or a note that was never made.

/** An entity or a collection as the actor may change it, or a class as it may call its creators. */
export function inDryRunOf<T extends { pretend(): T }>(actor: Entity, actedOn: T): T {
  return actor.isPretend() ? actedOn.pretend() : actedOn
}

/** Whether it is the dry-run form of an entity class, whose creators store nothing. */
export const isDryRunClass = (entityClass: object): boolean => Reflect.get(entityClass, 'IS_PRETEND_PROXY') === true

/**
 * Takes a step that several entities share: on throwaway copies first, so that a refusal by the last of them leaves no
 * trace on the others, and then for real. The step names each entity that it changes through `on`, and only once.
 */
export function rehearseAndDo<T>(
  actor: Entity,
  step: (on: <E extends Entity>(entity: E) => E) => ResultAsync<T>,
): ResultAsync<T> {
  return step(entity => entity.throwawayCopy()).andThen(() => step(entity => inDryRunOf(actor, entity)))
}
