/*
 * Makes entity instances from a class or a type name and binds each to the event storage and to a
 * register function. A bare id is completed with the type, the tenant and the facility before the
 * instance is made. For a new entity these come from the merged event context, and the id can then
 * be checked against both storages. The storages may be set after construction; until then their
 * getters give an error result.
 */
import { Conflict, NotFound, RuntimeError } from '../errors'
import { ensureThat } from '../guards'
import { asyncResult, combine, combineAsync, err, ok, type Result, type ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import type { FullEntityId, FullEntityIdContext } from '../values/fullEntityId'
import type { Entity } from './Entity'
import type { EntityClass, EntityClassOrType } from './EntityClass'
import type { EntityClassRegistry } from './EntityClassRegistry'
import type { EntityEventContextProvider } from './EntityEventContextProvider'
import type { EntityEventStorage } from './EntityEventStorage'
import type { EntityStorage } from './EntityStorage'
import { type EventContext, entityEventContextToFullEntityId } from './EventContext'

/** Makes entity instances that are bound to the storages. */
export class EntityFactory {
  /** One function for all instances: they are made by the thousand. */
  readonly register: (entity: Entity) => Result<void>

  /**
   * The default register function reads entityStorage when it is called, not when the factory is
   * built. A storage set later through setEntityStorage thus serves instances made earlier too,
   * and without a storage registering succeeds and does nothing.
   */
  constructor(
    private readonly entityEventContextProvider: EntityEventContextProvider,
    private readonly entityClassRegistry: EntityClassRegistry,
    private entityEventStorage?: EntityEventStorage,
    private entityStorage?: EntityStorage,
    register?: (entity: Entity) => Result<void>,
  ) {
    // Not as the parameter's default: Hermes' compiler crashes on an arrow function with `this` in there.
    this.register = register ?? (entity => this.entityStorage?.register(entity) ?? ok())
  }

  /** An instance without state: that of a new entity, or one to fill from a stored text. */
  make<E extends Entity>(type: EntityClassOrType<E>, id: EntityId | FullEntityId): Result<E> {
    const entityClass = this.resolveCtor(type)
    if (entityClass.isErr()) return err(entityClass.error)
    // A string is a bare id and takes its tenant and facility from the session, as no context is
    // passed on; a full id is used as it is.
    const fullId = typeof id === 'string' ? this.resolveFullEntityId(id, type) : ok(id)
    if (fullId.isErr()) return err(fullId.error)
    return ok(this.initEntity(new entityClass.value(fullId.value)))
  }

  initEntity<E extends Entity>(entity: E): E {
    entity.setRegisterFn(this.register)
    // Bound at this moment, unlike the entity storage behind the default register function: an
    // instance made before setEntityEventStorage is not handed the later storage.
    if (this.entityEventStorage) entity.setEventEntityStorage(this.entityEventStorage)
    return entity
  }

  getFullEntityIdContext(context?: Partial<FullEntityIdContext>): Result<FullEntityIdContext> {
    return this.entityEventContextProvider.getFullIdContext(context)
  }

  resolveFullEntityId(
    id: EntityId,
    type: EntityClassOrType,
    context?: Partial<FullEntityIdContext>,
  ): Result<FullEntityId> {
    return this.getFullEntityIdContext(context).map(fullIdContext =>
      entityEventContextToFullEntityId(this.resolveEntityType(type), id, fullIdContext),
    )
  }

  /** An id is taken when either storage knows it: a new entity may be in one of them only. */
  ensureIsUnique(fullId: FullEntityId): ResultAsync<void> {
    const { entityEventStorage: events, entityStorage: entities } = this
    const isTaken = () => new Conflict(`${fullId.entityType}=[${fullId.entityId}] already exists`)
    // A storage that is absent, or an event storage that has an IS_MOCK key, counts as knowing
    // nothing, so the check then rests on the other one.
    return combineAsync(
      events && !('IS_MOCK' in events) ? ensureNothingFound(events.getLastEventVersion(fullId), isTaken) : ok(),
      entities ? ensureNothingFound(entities.loadOne(fullId), isTaken) : ok(),
    ).map(() => undefined)
  }

  makeNewFromEventContext<E extends Entity>(
    type: EntityClassOrType<E>,
    id: EntityId,
    context?: EventContext,
  ): ResultAsync<E> {
    return asyncResult(async () => {
      // Made before the check because the instance carries the full id that the check needs. If
      // the id is taken, the caller gets the Conflict and not the instance.
      const made = this.makeFromEventContext(type, id, context)
      if (made.isErr()) return err(made.error)
      return this.ensureIsUnique(made.value.getFullId()).map(() => made.value)
    })
  }

  makeFromEventContext<E extends Entity>(type: EntityClassOrType<E>, id: EntityId, context?: EventContext): Result<E> {
    // The merge also demands a user and roles, so this fails on a session with only a tenant and a
    // facility, where make with a bare id would still succeed. The full id is built here from the
    // merged values, so that make does not go back to the session for it.
    return combine(this.resolveCtor(type), this.entityEventContextProvider.mergeContext(context)).andThen(
      ([entityClass, merged]) =>
        this.make(entityClass, entityEventContextToFullEntityId(this.resolveEntityType(entityClass), id, merged)),
    )
  }

  ensureIsKnownEntityType(entityType: string): Result<void> {
    return this.entityClassRegistry.get(entityType).map(() => undefined)
  }

  isKnownEntityType(entityType: string): boolean {
    return this.entityClassRegistry.has(entityType)
  }

  getEntityEventStorage(): Result<EntityEventStorage> {
    return ensureThat(this.entityEventStorage, RuntimeError, ['EntityEventStorage is unset'])
  }

  getEntityStorage(): Result<EntityStorage> {
    return ensureThat(this.entityStorage, RuntimeError, ['EntityStorage is unset'])
  }

  setEntityEventStorage(storage: EntityEventStorage): this {
    this.entityEventStorage = storage
    return this
  }

  setEntityStorage(storage: EntityStorage): this {
    this.entityStorage = storage
    return this
  }

  /** The same factory over other storages; one that is not given stays absent. */
  with(
    eventStorage?: EntityEventStorage,
    entityStorage?: EntityStorage,
    register?: (entity: Entity) => Result<void>,
  ): EntityFactory {
    const { entityEventContextProvider, entityClassRegistry } = this
    // The context provider and the class registry are shared with this factory. Without a register
    // argument the new factory registers with its own entityStorage, not with the one of this
    // factory.
    return new EntityFactory(entityEventContextProvider, entityClassRegistry, eventStorage, entityStorage, register)
  }

  resolveEntityType(type: EntityClassOrType): string {
    // A string passes through without a look at the registry, so a misspelt type is not noticed
    // here; a class gives the name that its registration put on it.
    return typeof type === 'string' ? type : (type._entityType ?? '')
  }

  resolveCtor<E extends Entity>(type: EntityClassOrType<E>): Result<EntityClass<E>> {
    // The registry knows classes by name only, so E is what the caller claims and is not checked.
    if (typeof type === 'string') return this.entityClassRegistry.get(type) as Result<EntityClass<E>>
    // A class passed directly must have been registered before, since registering is what sets
    // _entityType.
    if (type._entityType) return ok(type)
    return err(new RuntimeError(`Entity type is not defined in prototype of '${type.name}'`))
  }
}

/**
 * Turns a lookup round: finding something is the failure, and NotFound is the success. Other
 * errors are passed on, or a storage that cannot be read would make a taken id look free.
 */
function ensureNothingFound(lookup: ResultAsync<unknown>, isTaken: () => Conflict): ResultAsync<void> {
  return asyncResult(async () => {
    const found = await lookup
    if (found.isOk()) return err(isTaken())
    return found.error instanceof NotFound ? ok() : err(found.error)
  })
}
