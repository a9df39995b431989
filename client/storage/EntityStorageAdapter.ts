import {
  type AnyQuery,
  asyncResult,
  combineAsync,
  type Entity,
  type EntityId,
  type EntityProps,
  type EntityStorage,
  ensureEntityMatchesQueryOpts,
  entityManager,
  err,
  type FullEntityId,
  type FullEntityIdContext,
  type IdsOrAnyQuery,
  NotFound,
  ok,
  okAsync,
  type QueryOpts,
  type Result,
  ResultAsync,
  type Total,
  type TotalsOf,
} from '@/domain/kernel'
import { Debug } from '../Debug'
import type { SqliteEntityStorage, StoredEntity } from '../stores/SqliteEntityStorage'
import type { SqliteEventStorage } from '../stores/SqliteEventStorage'
import { Turns } from '../Turns'
import { catchUpWithEvents } from './catchUp'
import { IdentityMap } from './IdentityMap'
import { UnitOfWork } from './UnitOfWork'
import { WriteLock } from './WriteLock'

/**
 * Between the entity manager and the entity store: keeps one live instance of every entity, and writes the changed ones.
 *
 * An event is stored the moment it is recorded, the entity's state a little later. When the application ends in between,
 * the state is behind its events; with the event store at hand, the next session catches up before its first load.
 */
export class EntityStorageAdapter implements EntityStorage {
  static readonly MAX_FLUSH_PASSES = 5

  private identityMap = new IdentityMap()
  private readonly unitOfWork = new UnitOfWork()
  private flushing?: ResultAsync<void> = undefined
  private catchingUp?: ResultAsync<void> = undefined

  constructor(
    private readonly db: SqliteEntityStorage,
    private readonly writeLock = new WriteLock(),
    private readonly events?: SqliteEventStorage,
  ) {}

  get isFlushing(): boolean {
    return this.flushing !== undefined
  }

  loadOne(fullId: FullEntityId, options?: QueryOpts): ResultAsync<Entity> {
    Debug.debug(`EntityStorageAdapter: loadOne ${fullId.entityType}`, fullId)
    return asyncResult(async () => {
      const caughtUp = await this.catchUp()
      if (caughtUp.isErr()) return err(caughtUp.error)
      const held = this.identityMap.find(fullId)
      if (held) return ensureEntityMatchesQueryOpts(held, options)

      // Whatever empties the map meanwhile leaves this one behind: a late answer belongs to the session that asked.
      const map = this.identityMap
      const props = await this.db.fetchOne(fullId)
      if (props.isErr()) return err(props.error)
      return this.hydrate({ fullEntityId: fullId, serializedProps: props.value }, map)
        .andThen(entity => ensureEntityMatchesQueryOpts(entity, options))
        .andTee(entity => Debug.debug(`EntityStorageAdapter: found ${fullId.entityType}`, entity.getFullId()))
    })
  }

  /** The matching entities, with every change recorded so far. One that can't be read is left out, not the others. */
  findMany(
    entityType: string,
    context: FullEntityIdContext,
    idsOrConditions: IdsOrAnyQuery,
    options?: QueryOpts,
  ): ResultAsync<Entity[]> {
    Debug.debug(`EntityStorageAdapter: findMany ${entityType}`, context, idsOrConditions)
    return asyncResult(async () => {
      const written = await this.writeEverything()
      if (written.isErr()) return err(written.error)
      const map = this.identityMap
      const rows = await this.db.fetchMany(entityType, context, idsOrConditions)
      if (rows.isErr()) return err(rows.error)

      // Whatever changes between the turns is in the map, and is found there.
      const turns = new Turns()
      const entities: Entity[] = []
      for (const row of rows.value) {
        if (turns.isOver) await turns.next()
        const entity = this.hydrate(row, map).andThen(found => ensureEntityMatchesQueryOpts(found, options))
        if (entity.isOk()) entities.push(entity.value)
        else logSkipped(row, entity.error)
      }
      Debug.debug(`EntityStorageAdapter: findMany ${entityType}: ${entities.length} entities found`)
      return ok(entities)
    })
  }

  loadMany(...query: Parameters<EntityStorageAdapter['findMany']>): ResultAsync<Entity[]> {
    return this.findMany(...query)
  }

  findFields(
    entityType: string,
    fields: readonly string[],
    context: FullEntityIdContext,
    ids: readonly EntityId[],
  ): ResultAsync<ReadonlyMap<EntityId, EntityProps>> {
    Debug.debug(`EntityStorageAdapter: findFields ${entityType}`, fields, context, ids)
    return this.writeEverything().andThen(() => this.db.fetchFields(entityType, fields, context, ids))
  }

  count(entityType: string, context: FullEntityIdContext, conditions: AnyQuery): ResultAsync<number> {
    Debug.debug(`EntityStorageAdapter: count ${entityType}`, context, conditions)
    return this.writeEverything().andThen(() => this.db.count(entityType, context, conditions))
  }

  totals(
    entityType: string,
    totalsOf: TotalsOf,
    context: FullEntityIdContext,
    conditions: AnyQuery,
  ): ResultAsync<ReadonlyMap<string, Total>> {
    Debug.debug(`EntityStorageAdapter: totals ${entityType}`, totalsOf, context, conditions)
    return this.writeEverything().andThen(() => this.db.totals(entityType, totalsOf, context, conditions))
  }

  /** Holds the entity, so that the next flush writes it. */
  register(entity: Entity): Result<void> {
    this.identityMap.register(entity)
    return ok()
  }

  unregister(entity: Entity): void {
    this.identityMap.unregister(entity)
  }

  forget(fullId: FullEntityId): void {
    this.identityMap.forget(fullId)
  }

  /** Lets go of every entity and writes none: flush first what must not wait for the next session. */
  reset(): void {
    this.identityMap = new IdentityMap()
    this.catchingUp = undefined
  }

  /** Writes the changed entities. While another flush runs, this one succeeds at once and leaves them to it. */
  flush(): ResultAsync<void> {
    if (this.flushing) return okAsync()
    if (this.writeLock.held) {
      this.reportBlocked()
      return okAsync()
    }
    Debug.debug('EntityStorageAdapter: flush')
    this.flushing = asyncResult(() => this.writeInPasses()).andFinally(() => {
      this.flushing = undefined
    })
    return this.flushing
  }

  /** As `flush`, but answers only when every change recorded before the call is in the store. */
  writeEverything(): ResultAsync<void> {
    return asyncResult(async () => {
      const caughtUp = await this.catchUp()
      if (caughtUp.isErr()) return caughtUp
      while (this.flushing) await this.flushing
      return this.flush()
    })
  }

  /** The version of the newest state known of the entity. */
  findVersion(fullId: FullEntityId): ResultAsync<number | undefined> {
    const held = this.identityMap.find(fullId)
    return held ? okAsync(held.entityVersion) : this.db.fetchVersion(fullId)
  }

  private hydrate(stored: StoredEntity, map: IdentityMap): Result<Entity> {
    const held = map.find(stored.fullEntityId)
    return held ? ok(held) : this.restore(stored).andTee(entity => map.register(entity))
  }

  private restore({ fullEntityId, serializedProps }: StoredEntity): Result<Entity> {
    const entity = entityManager().serializer.deserializeProps(fullEntityId, serializedProps)
    return entity.andTee(restored => this.unitOfWork.recordVersion(restored, restored.entityVersion))
  }

  private findPending(): Entity[] {
    return this.identityMap.filter(entity => this.unitOfWork.isPending(entity))
  }

  /** Writing takes time: an entity may change again, or a new one arrive, while the others are written. */
  private async writeInPasses(): Promise<Result<void>> {
    let written = 0
    let pending = this.findPending()
    for (let pass = 1; pending.length > 0 && pass <= EntityStorageAdapter.MAX_FLUSH_PASSES; pass++) {
      const wrote = await ResultAsync.combine(pending.map(entity => this.write(entity)))
      if (wrote.isErr()) return err(wrote.error)
      written += pending.length
      pending = this.findPending()
    }
    if (pending.length > 0) {
      const passes = EntityStorageAdapter.MAX_FLUSH_PASSES
      Debug.debug(
        `EntityStorageAdapter: flush gave up after ${passes} passes, ${pending.length} entities are still changing`,
      )
    }
    Debug.debug(`EntityStorageAdapter: flushed ${written} entities`)
    return ok()
  }

  private write(entity: Entity): ResultAsync<void> {
    return asyncResult(async () => {
      // Both before anything is awaited, so that the version is that of the written state.
      const version = entity.entityVersion
      const [fullId, props] = entityManager().serializer.serializeProps(entity)
      const map = this.identityMap

      const stored = await this.store(fullId, props)
      if (stored.isErr()) return stored
      this.unitOfWork.recordVersion(entity, version)
      // Another user may have signed in since.
      if (map === this.identityMap) this.events?.noteWritten(entity.id, version)
      return ok()
    })
  }

  /** An archived or deleted entity has no props, and no row. */
  private store(fullEntityId: FullEntityId, serializedProps?: string): ResultAsync<void> {
    const name = `${fullEntityId.entityType} ${fullEntityId.entityId}`
    // In one trip with what follows.
    const kept = this.db.keepSent(fullEntityId.entityId)
    if (serializedProps === undefined) {
      Debug.debug(`EntityStorageAdapter: Upsert->Deleting ${name}`)
      const deleted = combineAsync(kept, this.db.delete(fullEntityId))
      return deleted.map(() => Debug.debug(`EntityStorageAdapter: Upsert->Deleted ${name}`))
    }
    Debug.debug(`EntityStorageAdapter: Upsert ${name}`)
    const upserted = combineAsync(kept, this.db.upsert({ fullEntityId, serializedProps }))
    return upserted.map(() => Debug.debug(`EntityStorageAdapter: Upserted ${name}`))
  }

  private reportBlocked(): void {
    const pending = this.findPending()
    if (pending.length === 0) return
    const entities = pending.map(entity => `${entity._entityType}:${entity.id}`)
    this.writeLock.blocked(`${pending.length} entities waiting to be written`, { entities })
  }

  /** Once per session, and again after each time the map was emptied. Nothing to do costs one query. */
  private catchUp(): ResultAsync<void> {
    if (!this.events || this.writeLock.held) return okAsync()
    this.catchingUp ??= this.startCatchUp(this.events, this.identityMap)
    return this.catchingUp
  }

  private startCatchUp(events: SqliteEventStorage, map: IdentityMap): ResultAsync<void> {
    return asyncResult(async () => {
      const caughtUp = await catchUpWithEvents(events, {
        forgetSent: () => this.db.forgetSent(),
        load: fullId => {
          const held = map.find(fullId)
          return held ? okAsync(held) : this.loadOrMake(fullId)
        },
        register: entity => {
          map.register(entity)
          // What is in the store already is not written again, so no flush would take note of it.
          if (map === this.identityMap && !this.unitOfWork.isPending(entity)) {
            events.noteWritten(entity.id, entity.entityVersion)
          }
        },
      })
      // What failed for now, as with a facility that is not known yet, is tried again at the next load.
      if (!caughtUp.unwrapOr(false) && map === this.identityMap) this.catchingUp = undefined
      return caughtUp.map(() => undefined)
    })
  }

  private loadOrMake(fullId: FullEntityId): ResultAsync<Entity> {
    return asyncResult(async () => {
      const props = await this.db.fetchOne(fullId)
      if (props.isErr()) {
        return props.error instanceof NotFound
          ? entityManager().entityFactory.make(fullId.entityType, fullId)
          : err(props.error)
      }
      return this.restore({ fullEntityId: fullId, serializedProps: props.value })
    })
  }
}

function logSkipped({ fullEntityId }: StoredEntity, error: Error): void {
  Debug.debug(`EntityStorageAdapter: findMany: skipping entity because of error: ${error}`, fullEntityId)
}
