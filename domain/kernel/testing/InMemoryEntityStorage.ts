/*
 * Holds entities in two forms under their id: `stored` has the written text, `held` the live
 * instance. `register` takes in a changed instance and notes its id in `touched`, and `flush`
 * turns the noted ones into text. Searches flush first, select rows by the text and, where
 * entities are asked for, go through `load` to return the live instances. `loadOne` needs no
 * flush, because `load` looks among the live instances before it reads a text.
 */
import { serializer } from '../codecs/serializer'
import type { Entity } from '../entities/Entity'
import type { EntityProps } from '../entities/EntityState'
import type { EntityStorage } from '../entities/EntityStorage'
import {
  type AnyQuery,
  ensureEntityMatchesQueryOpts,
  type IdsOrAnyQuery,
  type QueryOpts,
  type Total,
  type TotalsOf,
} from '../entities/entityQueries'
import { entityManager } from '../entities/sharedEntityManager'
import { NotFound } from '../errors'
import { asyncResult, err, ok, okAsync, type Result, type ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import type { FullEntityId, FullEntityIdContext } from '../values/fullEntityId'
import { groupBy } from '../values/lists'
import { type QueriedRow, selectRows, valueAt } from './conditions'

class StoredEntity implements QueriedRow {
  /**
   * Cannot go stale: `stateText` is readonly, and `write` puts a new `StoredEntity` in place of
   * the old one.
   */
  private parsed?: QueriedRow['props'] = undefined

  constructor(
    readonly fullId: FullEntityId,
    readonly stateText: string,
  ) {}

  get entityId() {
    return this.fullId.entityId
  }

  /** Read at the first search. Most states are written over before there is one. */
  get props() {
    // Plain JSON and not the serializer, since conditions are matched against the fields as
    // written, such as `at.datetime` inside a date.
    this.parsed ??= JSON.parse(this.stateText) as QueriedRow['props']
    return this.parsed
  }
}

/** Keeps entities as texts and one live instance of each, as the real storage does. */
export class InMemoryEntityStorage implements EntityStorage {
  private readonly stored = new Map<string, StoredEntity>()
  private readonly held = new Map<string, Entity>()
  /**
   * Keyed by instance and not by id, so a version noted for one instance says nothing about
   * another that replaces it. The weak keys let dropped instances be collected.
   */
  private readonly writtenVersions = new WeakMap<Entity, number>()
  /** Every recorded event registers its entity. */
  private readonly touched = new Set<string>()

  readonly loadMany: EntityStorage['findMany'] = (...query) => this.findMany(...query)

  loadOne(fullId: FullEntityId, options?: QueryOpts): ResultAsync<Entity> {
    return asyncResult(async () => this.load(fullId).andThen(entity => ensureEntityMatchesQueryOpts(entity, options)))
  }

  findMany(
    entityType: string,
    context: FullEntityIdContext,
    idsOrConditions: IdsOrAnyQuery,
    options?: QueryOpts,
  ): ResultAsync<Entity[]> {
    // Without the flush, the search would run on texts that lack the latest changes.
    return this.flush().map(() =>
      this.select(entityType, context, idsOrConditions).flatMap(({ fullId }) => {
        // An entity that can't be loaded or does not match the options is left out; it does not
        // fail the whole search.
        const entity = this.load(fullId).andThen(loaded => ensureEntityMatchesQueryOpts(loaded, options))
        return entity.isOk() ? [entity.value] : []
      }),
    )
  }

  findFields(
    entityType: string,
    fields: readonly string[],
    context: FullEntityIdContext,
    ids: readonly EntityId[],
  ): ResultAsync<ReadonlyMap<EntityId, EntityProps>> {
    return this.flush().map(() => {
      // The first field decides: a row without a value there is left out, while the other fields
      // may be missing.
      const rows = this.select(entityType, context, ids).filter(({ props }) => valueAt(props, fields[0] ?? '') != null)
      return new Map(
        rows.map(({ entityId, stateText }) => {
          // The caller gets decoded values, so the text is read again with the serializer; `props`
          // has only the plain JSON.
          const state = serializer.deserialize<EntityProps>(stateText)
          return [entityId, Object.fromEntries(fields.map(field => [field, state[field]]))]
        }),
      )
    })
  }

  count(entityType: string, context: FullEntityIdContext, conditions: AnyQuery): ResultAsync<number> {
    return this.flush().map(() => this.select(entityType, context, conditions).length)
  }

  totals(
    entityType: string,
    { by, of }: TotalsOf,
    context: FullEntityIdContext,
    conditions: AnyQuery,
  ): ResultAsync<ReadonlyMap<string, Total>> {
    return this.flush().map(() => {
      // Rows without a value to group by are dropped here, or they would form groups named
      // "undefined" or "null".
      const rows = this.select(entityType, context, conditions).filter(({ props }) => valueAt(props, by) != null)
      const groups = [...groupBy(rows, ({ props }) => String(valueAt(props, by)))]
      // Without `of`, or where a row has no value for it, 0 is added. Two rows with 50 and 25 give
      // a count of 2 and a sum of 75.
      const add = (sum: number, { props }: QueriedRow) => sum + Number((of && valueAt(props, of)) ?? 0)
      return new Map(groups.map(([key, group]) => [key, { count: group.length, sum: group.reduce(add, 0) }]))
    })
  }

  register(entity: Entity): Result<void> {
    // Noted even if the instance is then turned down as older: `flush` writes whichever instance
    // is held under the id.
    this.touched.add(entity.id)
    const held = this.held.get(entity.id)
    // An older instance never takes the place of a newer one.
    if (!held || held.entityVersion <= entity.entityVersion) this.held.set(entity.id, entity)
    return ok()
  }

  unregister(entity: Entity): void {
    // The stored text stays. A change not yet flushed is not written any more, as `flush` finds no
    // live instance for the id.
    this.held.delete(entity.id)
  }

  forget(fullId: FullEntityId): void {
    if (this.held.get(fullId.entityId)?.matchesContext(fullId)) this.held.delete(fullId.entityId)
  }

  /** Drops the live instances, as a restart or a synchronisation does; what was not flushed is lost. */
  reset(): void {
    // `touched` can keep its ids: `flush` passes over those without a live instance, and an
    // instance loaded again has its version noted already.
    this.held.clear()
  }

  flush(): ResultAsync<void> {
    for (const id of this.touched) {
      const entity = this.held.get(id)
      // Several events between two flushes cost one write, and an instance whose version is
      // already written costs none.
      if (entity && this.writtenVersions.get(entity) !== entity.entityVersion) this.write(entity)
    }
    this.touched.clear()
    return okAsync()
  }

  private write(entity: Entity) {
    const [, stateText] = entityManager().serializer.serializeProps(entity)
    // No text from the serializer means that there is nothing to keep, so an earlier row under
    // this id goes too.
    if (stateText === undefined) this.stored.delete(entity.id)
    else this.stored.set(entity.id, new StoredEntity(entity.getFullId(), stateText))
    this.writtenVersions.set(entity, entity.entityVersion)
  }

  private load(fullId: FullEntityId): Result<Entity> {
    const held = this.held.get(fullId.entityId)
    // The live instance comes first because the text may be behind it. The maps are keyed by id
    // alone, so type, tenant and facility are compared here; a mismatch ends as not found.
    if (held && isSame(held.getFullId(), fullId)) return ok(held)

    const stored = this.stored.get(fullId.entityId)
    if (!stored || !isSame(stored.fullId, fullId)) {
      return err(new NotFound(`Entity of type ${fullId.entityType} not found by ID=${fullId.entityId}`, fullId))
    }
    return entityManager()
      .serializer.deserializeProps(fullId, stored.stateText)
      .andTee(entity => {
        // From now on this is the live instance, so later loads return the same object. Noting its
        // version keeps `flush` from writing back what was just read.
        this.held.set(entity.id, entity)
        this.writtenVersions.set(entity, entity.entityVersion)
      })
  }

  /**
   * Sees only what has been written, so its callers flush beforehand.
   */
  private select(entityType: string, context: FullEntityIdContext, idsOrConditions: IdsOrAnyQuery) {
    const rows = [...this.stored.values()].filter(
      ({ fullId }) => fullId.entityType === entityType && isIn(fullId, context),
    )
    return selectRows(rows, idsOrConditions)
  }
}

const isIn = ({ tenantId, facilityId }: FullEntityId, context: FullEntityIdContext) =>
  tenantId === context.tenantId && facilityId === context.facilityId

const isSame = (one: FullEntityId, other: FullEntityId) =>
  one.entityType === other.entityType && one.entityId === other.entityId && isIn(one, other)
