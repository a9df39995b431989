import type { Entity } from '../entities/Entity'
import type { IdsOrQuery } from '../entities/EntityQuery'
import type { QueryOpts } from '../entities/entityQueries'
import type { SharedStep } from '../entities/SharedStep'
import { entityManager } from '../entities/sharedEntityManager'
import { InvalidArgument, RuntimeError } from '../errors'
import { err, ok, okAsync, Result, type ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import type { FullEntityIdContext } from '../values/fullEntityId'
import { EntityMembers, type MemberForm } from './EntityMembers'

type QueryContext = Partial<FullEntityIdContext>

/**
 * Entities of one type, loaded through the entity manager. Collections derived from another one (`filter`, `toSorted`,
 * `pretend` …) are of its class but run no constructor, only `_init`. So a subclass fills its own fields in `_init` and
 * declares them without a value, which would wipe them.
 */
export class EntityReadonlyCollection<E extends Entity> extends EntityMembers<E> {
  loaded = false
  opts?: QueryOpts

  constructor(entityType: string, entities?: readonly E[]) {
    super(entityType)
    this._init()
    if (entities) this.importFromArrayUnsafe(entities)
  }

  /** The set-up of new and of derived collections; a derived one gets its source and takes over what it needs. */
  _init(_source?: this): void {
    this.entities ??= new Map()
  }

  /** Whether later loads admit archived and deleted entities. */
  useOpts(options: QueryOpts = {}): this {
    this.opts = { withArchived: options.withArchived, withDeleted: options.withDeleted }
    return this
  }

  load(idsOrQuery: IdsOrQuery<E>, context?: QueryContext): ResultAsync<this> {
    return entityManager()
      .findMany<E>(this.entityType, idsOrQuery, context, this.opts)
      .andThen(entities => this.importLoaded(entities))
  }

  loadIfNotLoaded(idsOrQuery: IdsOrQuery<E>, context?: QueryContext): ResultAsync<this> {
    return this.loadIfNotLoadedWith(() => this.load(idsOrQuery, context))
  }

  loadIfNotLoadedWith(load: (collection: this) => ResultAsync<this>): ResultAsync<this> {
    return this.loaded ? okAsync(this) : load(this)
  }

  /** Loads the members again. */
  reload(context?: QueryContext): ResultAsync<this> {
    return this.ensureIsLoaded().asyncAndThen(() => this.load(this.exportEntityIds(), context))
  }

  isLoaded(): boolean {
    return this.loaded
  }

  ensureIsLoaded(): Result<this> {
    return this.loaded ? ok(this) : err(new RuntimeError(`${this.entityType} collection is not loaded`))
  }

  clear(): void {
    this.unsetUnsafe(this.exportEntityIds())
    this.loaded = false
  }

  unload(): void {
    if (this.loaded) this.clear()
  }

  /** Takes the entities that fit. The collection only counts as loaded when all of them do. */
  importLoaded(entities: readonly E[]): Result<this> {
    this.clear()
    const imported = entities.map(entity => this.ensureMatchesContext(entity).map(() => this.setEntityUnsafe(entity)))
    return Result.combine(imported).map(() => {
      this.loaded = true
      return this
    })
  }

  importFromArrayUnsafe(entities: readonly E[]): this {
    this.clear()
    this.setEntitiesFromArray(entities)
    this.loaded = true
    return this
  }

  /** The same members as dry-run copies: what they record is stored nowhere. */
  pretend(): this {
    return this.isPretendMode ? this : this.derive(this.exportArray(), { isPretendMode: true, step: undefined })
  }

  /** The same members as copies of the step. */
  takePartIn(step: SharedStep): this {
    return this.derive(this.exportArray(), { isPretendMode: false, step })
  }

  /** The live members behind the copies of the step. */
  leave(step: SharedStep): this {
    return this.derive(this.map(step.off), step.surroundings)
  }

  /** The stored entities behind the members. */
  unpretend(context?: QueryContext): ResultAsync<this> {
    return this.newSelf({ isPretendMode: false, step: undefined }).load(this.exportEntityIds(), context)
  }

  filter(predicate: (entity: E) => boolean): this {
    return this.derive(this.find(predicate))
  }

  filterByIds(ids: readonly EntityId[]): this {
    const wanted = new Set(ids)
    return this.filter(entity => wanted.has(entity.id))
  }

  except(idsOrCollection: readonly EntityId[] | EntityMembers<E>): this {
    const excluded = new Set(
      idsOrCollection instanceof EntityMembers ? idsOrCollection.exportEntityIds() : idsOrCollection,
    )
    return this.filter(entity => !excluded.has(entity.id))
  }

  groupBy<K extends PropertyKey>(keyOf: (entity: E) => K): Partial<Record<K, this>> {
    const groups = new Map<K, E[]>()
    for (const entity of this.entities.values()) {
      const key = keyOf(entity)
      const group = groups.get(key)
      if (group) group.push(entity)
      else groups.set(key, [entity])
    }
    const collections = [...groups].map(([key, entities]) => [key, this.derive(entities)])
    return Object.fromEntries(collections)
  }

  toSorted(compare: (a: E, b: E) => number): this {
    return this.derive(this.exportArray().sort(compare))
  }

  take(count: number): this {
    return this.derive(this.exportArray().slice(0, count))
  }

  /** The members of both; one that both hold is the other's, in this one's place. */
  combineWith(other: EntityMembers<E>): this {
    if (other.entityType !== this.entityType) {
      throw new InvalidArgument(`Entity types mismatch: ours = ${this.entityType}, theirs = ${other.entityType}`)
    }
    return this.derive([...this.entities.values(), ...other.entities.values()], {
      isPretendMode: false,
      step: this.step,
    })
  }

  /** An empty collection of the same class and in the same state, but for the given fields. */
  newSelf(fields: Partial<MemberForm> = {}): this {
    const { entityType, isPretendMode, step, loaded, opts } = this
    const derived: this = Object.create(Object.getPrototypeOf(this))
    Object.assign(derived, { version: 0, entityType, isPretendMode, step, loaded, opts }, fields)
    derived._init(this)
    return derived
  }

  private derive(entities: readonly E[], fields?: MemberForm): this {
    const derived = this.newSelf(fields)
    derived.setEntitiesFromArray(entities)
    return derived
  }
}
