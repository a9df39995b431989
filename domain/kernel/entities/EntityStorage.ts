import type { Result, ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import type { FullEntityId, FullEntityIdContext } from '../values/fullEntityId'
import type { Entity } from './Entity'
import type { EntityProps } from './EntityState'
import type { AnyQuery, IdsOrAnyQuery, QueryOpts, Total, TotalsOf } from './entityQueries'

/** Where the entity manager finds entities and keeps them. It holds one instance of every entity it gave or was given. */
export interface EntityStorage {
  /** The entity, or `NotFound`. */
  loadOne(entity: FullEntityId, options?: QueryOpts): ResultAsync<Entity>
  /** The matching entities of a type in one tenant and facility. */
  loadMany(
    entityType: string,
    context: FullEntityIdContext,
    idsOrConditions: IdsOrAnyQuery,
    options?: QueryOpts,
  ): ResultAsync<Entity[]>
  findMany: EntityStorage['loadMany']
  /** Some fields of each of the entities, by its id. One without the first field is left out. */
  findFields(
    entityType: string,
    fields: readonly string[],
    context: FullEntityIdContext,
    ids: readonly EntityId[],
  ): ResultAsync<ReadonlyMap<EntityId, EntityProps>>
  count(entityType: string, context: FullEntityIdContext, conditions: AnyQuery): ResultAsync<number>
  /** The totals of the matching entities for each value that they are told apart by. */
  totals(
    entityType: string,
    totalsOf: TotalsOf,
    context: FullEntityIdContext,
    conditions: AnyQuery,
  ): ResultAsync<ReadonlyMap<string, Total>>
  /** Told of an entity after each of its events: holds it for the next flush, unless it holds a newer instance. */
  register(entity: Entity): Result<void>
  unregister(entity: Entity): void
  forget(entity: FullEntityId): void
  reset(): void
  /** Writes every held entity whose version changed since it was last written. */
  flush(): ResultAsync<void>
}
