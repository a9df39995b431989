import type { Entity, ResultAsync } from '@/domain/kernel'

/**
 * An entity or a collection as the actor may change it: whatever a dry-run copy acts on takes part in the dry run, or its
 * command would be recorded for real.
 */
export function inDryRunOf<T extends { pretend(): T }>(actor: Entity, actedOn: T): T {
  return actor.isPretend() ? actedOn.pretend() : actedOn
}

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
