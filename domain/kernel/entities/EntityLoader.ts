/*
 * Sends reads to the entity storage once the tenant, the facility and the storage itself are
 * known. The public methods wrap their query in a callback for inContext, which runs it only when
 * these are resolved. Classes are turned into type names on the way, as the storage works with
 * names. The loader holds nothing but the factory, and entities get their static type by a cast,
 * not by a check.
 */
import { combine, errAsync, type ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import type { FullEntityId, FullEntityIdContext } from '../values/fullEntityId'
import type { Entity } from './Entity'
import type { EntityClassOrType } from './EntityClass'
import type { EntityFactory } from './EntityFactory'
import type { EntityQuery, FieldPath, IdsOrQuery } from './EntityQuery'
import type { EntityStorage } from './EntityStorage'
import type { QueryOpts, Total, TotalsOf } from './entityQueries'

type QueryContext = Partial<FullEntityIdContext>

/** Finds entities within the tenant and the facility of the call's context, or else of the session. */
export class EntityLoader {
  constructor(private readonly factory: EntityFactory) {}

  findOne<E extends Entity>(
    type: EntityClassOrType<E>,
    entityId: EntityId,
    context?: QueryContext,
    options?: QueryOpts,
  ): ResultAsync<E> {
    return this.inContext(context, (storage, { tenantId, facilityId }) => {
      const entityType = this.factory.resolveEntityType(type)
      return storage.loadOne({ entityType, entityId, tenantId, facilityId }, options) as ResultAsync<E>
    })
  }

  findOneByFullId<E extends Entity>(fullId: FullEntityId, options?: QueryOpts): ResultAsync<E> {
    // The full id doubles as the context, so its own tenant and facility are used and not the
    // session's. It reaches the storage unchanged; inContext is needed here to get hold of the
    // storage.
    return this.inContext(fullId, storage => storage.loadOne(fullId, options) as ResultAsync<E>)
  }

  /**
   * NoInfer leaves E to be settled by the type argument, so a query on a field that the entity
   * lacks is a compile error instead of a reason to infer another E.
   */
  findMany<E extends Entity>(
    type: EntityClassOrType<E>,
    idsOrQuery: IdsOrQuery<NoInfer<E>>,
    context?: QueryContext,
    options?: QueryOpts,
  ): ResultAsync<E[]> {
    return this.inContext(context, (storage, fullIdContext) => {
      const entityType = this.factory.resolveEntityType(type)
      return storage.findMany(entityType, fullIdContext, idsOrQuery, options) as ResultAsync<E[]>
    })
  }

  /**
   * Field is inferred from the list, so the result holds just what was asked for: ['name'] gives a
   * Pick<E, 'name'> for an id.
   */
  findFields<E extends Entity, Field extends keyof E & string>(
    type: EntityClassOrType<E>,
    fields: readonly Field[],
    ids: readonly EntityId[],
    context?: QueryContext,
  ): ResultAsync<ReadonlyMap<EntityId, Pick<E, Field>>> {
    return this.inContext(context, (storage, fullIdContext) => {
      const entityType = this.factory.resolveEntityType(type)
      const found = storage.findFields(entityType, fields, fullIdContext, ids)
      return found as ResultAsync<ReadonlyMap<EntityId, Pick<E, Field>>>
    })
  }

  count<E extends Entity>(
    type: EntityClassOrType<E>,
    query: EntityQuery<NoInfer<E>>,
    context?: QueryContext,
  ): ResultAsync<number> {
    // The type name is resolved inside the callback, so nothing is asked about the type while the
    // context is incomplete.
    return this.inContext(context, (storage, fullIdContext) =>
      storage.count(this.factory.resolveEntityType(type), fullIdContext, query),
    )
  }

  totals<E extends Entity>(
    type: EntityClassOrType<E>,
    totalsOf: TotalsOf<FieldPath<NoInfer<E>>>,
    query: EntityQuery<NoInfer<E>>,
    context?: QueryContext,
  ): ResultAsync<ReadonlyMap<string, Total>> {
    return this.inContext(context, (storage, fullIdContext) =>
      storage.totals(this.factory.resolveEntityType(type), totalsOf, fullIdContext, query),
    )
  }

  private inContext<T>(
    context: QueryContext | undefined,
    query: (storage: EntityStorage, context: FullEntityIdContext) => ResultAsync<T>,
  ): ResultAsync<T> {
    // Resolved anew at each call, so a session or a storage that was switched in between takes
    // effect with the next query. On failure the callback is not run, and the caller finds the
    // error in the ResultAsync.
    const ready = combine(this.factory.getFullEntityIdContext(context), this.factory.getEntityStorage())
    if (ready.isErr()) return errAsync(ready.error)
    const [fullIdContext, storage] = ready.value
    return query(storage, fullIdContext)
  }
}
