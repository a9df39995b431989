import type { Entity } from '../entities/Entity'
import type { EntityQuery } from '../entities/EntityQuery'
import type { QueryOpts } from '../entities/entityQueries'
import type { ResultAsync } from '../result'
import type { EntityReadonlyCollection } from './EntityReadonlyCollection'

/** Fills the collection with the entities that belong to the owner. One that is loaded stays as it is. */
export function loadRelated<E extends Entity, Members extends EntityReadonlyCollection<E>>(
  owner: Entity,
  members: Members & EntityReadonlyCollection<E>,
  query: EntityQuery<NoInfer<E>>,
  options?: QueryOpts,
): ResultAsync<Members> {
  // biome-ignore lint/correctness/useHookAtTopLevel: no hook, and no React here
  return members.useOpts(owner.getRelQueryOpts(options)).loadIfNotLoaded(query, owner.getFullEntityIdContext())
}
