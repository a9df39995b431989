import type { Entity } from '../entities/Entity'
import type { SharedStep } from '../entities/SharedStep'
import { Conflict, InvalidArgument, NotFound } from '../errors'
import { ensureThat } from '../guards'
import { err, type MaybeAsyncResult, ok, Result, ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import { array } from '../values/lists'

/** As what a collection stores the entities put in: as they are, as dry-run copies, or as the copies of a step. */
export interface MemberForm {
  isPretendMode: boolean
  step: SharedStep | undefined
}

/** The members of a collection by their ids, in the order in which they came, and what one asks of them. */
export abstract class EntityMembers<E extends Entity> implements MemberForm {
  /** Raised by every change of membership: what is drawn or summed from the members is worked out again on it. */
  version = 0
  readonly isPretendMode: boolean = false
  readonly step: SharedStep | undefined = undefined
  entities!: Map<EntityId, E>

  constructor(readonly entityType: string) {}

  get length(): number {
    return this.entities.size
  }

  exportEntityIds(): EntityId[] {
    return [...this.entities.keys()]
  }

  exportArray(): E[] {
    return [...this.entities.values()]
  }

  // These give their functions the entity alone: an index would stand in the place of an optional context.

  map<T>(fn: (entity: E) => T): T[] {
    return this.exportArray().map(entity => fn(entity))
  }

  reduce<T>(fn: (accumulator: T, entity: E) => T, initial: T): T {
    return this.exportArray().reduce((accumulator, entity) => fn(accumulator, entity), initial)
  }

  /** Calls the function for every member; the values of the results it gives, or the first failure in member order. */
  each<T>(fn: (entity: E) => Result<T> | undefined): Result<T[]> {
    return Result.combine(this.map(fn).filter(result => result !== undefined))
  }

  /** As `each`, with every member's step started before any is awaited. */
  eachAsync<T>(fn: (entity: E) => MaybeAsyncResult<T> | undefined): ResultAsync<T[]> {
    return ResultAsync.combine(this.map(fn).filter(result => result !== undefined))
  }

  find(predicate: (entity: E) => boolean): E[] {
    return this.exportArray().filter(entity => predicate(entity))
  }

  findOne(predicate: (entity: E) => boolean): Result<E> {
    const found = this.exportArray().find(entity => predicate(entity))
    return ensureThat(found, NotFound, [`${this.entityType} not found by condition`])
  }

  findById(id: EntityId): Result<E> {
    const entity = this.entities.get(id)
    return entity ? ok(entity) : err(this.notFoundById(id))
  }

  getById(id: EntityId): Result<E> {
    return this.findById(id)
  }

  has(entityOrId: E | EntityId): boolean {
    return this.entities.has(this.idOf(entityOrId))
  }

  ensureHas(entityOrId: E | EntityId): Result<EntityId> {
    const id = this.idOf(entityOrId)
    return this.has(id) ? ok(id) : err(this.notFoundById(id))
  }

  ensureNotHas(entityOrId: E | EntityId): Result<EntityId> {
    const id = this.idOf(entityOrId)
    return this.has(id) ? err(new Conflict(`${this.entityType} with id=${id} already exists`)) : ok(id)
  }

  ensureIsNotEmpty(): Result<this> {
    return this.length > 0 ? ok(this) : err(new InvalidArgument(`${this.entityType} collection is empty`))
  }

  /** Whether the entity may be a member; subclasses add their own rules. */
  ensureMatchesContext(entity: E): Result<void> {
    if (entity._entityType === this.entityType) return ok()
    const message = `Entity type mismatch: ${this.entityType} expected, got ${entity._entityType}`
    return err(new InvalidArgument(message))
  }

  /** Puts the entity in unchecked; one that is already held under its id is replaced in its place. */
  setEntityUnsafe(entity: E): void {
    const member = this.isPretendMode ? entity.pretend() : entity
    this.entities.set(entity.id, this.step ? this.step.copyOf(entity) : member)
    this.version++
  }

  setEntitiesFromArray(entities: readonly E[]): void {
    for (const entity of entities) this.setEntityUnsafe(entity)
  }

  unsetUnsafe(entitiesOrIds: E | EntityId | readonly (E | EntityId)[]): void {
    for (const entityOrId of array(entitiesOrIds)) {
      if (this.entities.delete(this.idOf(entityOrId))) this.version++
    }
  }

  idOf(entityOrId: E | EntityId): EntityId {
    return typeof entityOrId === 'string' ? entityOrId : entityOrId.id
  }

  private notFoundById(id: EntityId) {
    return new NotFound(`${this.entityType} not found by id=${id}`)
  }
}
