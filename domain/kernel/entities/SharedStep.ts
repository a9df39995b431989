import { RuntimeError } from '../errors'
import { asyncResult, err, ok, type Result, ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import type { Entity } from './Entity'
import type { EntityEventStorage } from './EntityEventStorage'
import type { EntityFactory } from './EntityFactory'
import { NoopEntityEventStorage } from './NoopEntityEventStorage'
import { announceEvent } from './recording'
import { StepEvents } from './StepEvents'
import { entityManager } from './sharedEntityManager'

/** What can take part in a step: an entity, a collection of them, or a class whose creators the step calls. */
export interface StepActor<Self> {
  takePartIn(step: SharedStep): Self
}

/** What a step can leave behind or give back. */
interface StepMember<Self> extends StepActor<Self> {
  leave(step: SharedStep): Self
}

export type PassMember = <T extends StepMember<T>>(member: T) => T

interface Participant {
  copy: Entity
  /** The instances that follow the copy when the step is done: none when the step made the entity. */
  originals: Set<Entity>
  /** That of the original when it was copied. */
  version: number
}

/**
 * One try of a step over several entities. It works on copies whose events wait until all are known, so nothing has to be
 * taken back, neither on the disk nor in memory, and nobody ever meets half of the step.
 *
 * The step belongs where its first entity does: to the event store, to a dry run, or to the step around it.
 */
export class SharedStep {
  private readonly events = new StepEvents(this)
  private readonly participants = new Map<EntityId, Participant>()
  private home?: EntityEventStorage = undefined
  private isOvertaken = false

  private readonly factory = entityManager().entityFactory.with(this.events, undefined, entity => this.keepMade(entity))

  /** The step's own copy of an entity, the same one at every call; or a collection or a class that works on copies. */
  readonly on = <T extends StepActor<T>>(actor: T): T => actor.takePartIn(this)

  /** The way back. */
  readonly off: PassMember = member => member.leave(this)

  copyOf<E extends Entity>(entity: E): E {
    if (entity._entityEventStorage === this.events) return entity
    const known = this.participants.get(entity.id)
    if (known) {
      if (entity._entityEventStorage === this.home) known.originals.add(entity)
      return known.copy as E
    }
    const original = this.findAtHome(entity)
    const copy = original.clone().setEventEntityStorage(this.events)
    this.participants.set(copy.id, { copy, originals: new Set([original]), version: original.entityVersion })
    copy.takeRelatedFrom(original, this.on)
    return copy
  }

  /** The copy of an entity that takes part already, in this step or in those around it. */
  find<E extends Entity>(id: EntityId): E | undefined {
    const known = this.participants.get(id)
    if (known) return known.copy as E
    const outer = this.home instanceof StepEvents ? this.home.step.find<E>(id) : undefined
    return outer && this.copyOf(outer)
  }

  /** The live entity behind a copy. One that the step made is its own original. */
  originalOf<E extends Entity>(copy: E): E {
    if (copy._entityEventStorage !== this.events) return copy
    const [original = copy] = this.participants.get(copy.id)?.originals ?? []
    return original as E
  }

  /** For the step's form of a class, whose own factory tells where the class belongs. */
  getFactoryInPlaceOf(own: EntityFactory): EntityFactory {
    const events = own.getEntityEventStorage().unwrapOr(undefined)
    if (events !== this.events) this.home ??= events
    return this.factory
  }

  private keepMade(entity: Entity): Result<void> {
    if (!this.participants.has(entity.id)) {
      this.participants.set(entity.id, { copy: entity, originals: new Set(), version: -1 })
    }
    return ok()
  }

  private findAtHome<E extends Entity>(entity: E): E {
    this.home ??= entity._entityEventStorage
    if (entity._entityEventStorage === this.home) return entity
    if (this.home instanceof StepEvents) return this.home.step.copyOf(entity)
    if (this.isDryRun) return entity.pretend()
    // The others' events would be stored, and this one's lost.
    if (entity.isThrowaway()) throw new RuntimeError('A copy cannot take part in a recorded step', entity.getFullId())
    return entity
  }

  /** Collections of a dry run hold dry-run copies, and those of a step the copies of that step. */
  get surroundings(): { isPretendMode: boolean; step: SharedStep | undefined } {
    return { isPretendMode: this.isDryRun, step: this.home instanceof StepEvents ? this.home.step : undefined }
  }

  private get isDryRun(): boolean {
    return this.home === NoopEntityEventStorage.getInstance()
  }

  // Beside other steps

  /** Whether an entity has changed since the step looked at it. */
  isOutdated(): boolean {
    const hasMoved = ({ copy, version }: Participant) => version >= 0 && this.originalOf(copy).entityVersion !== version
    return this.isOvertaken || [...this.participants.values()].some(hasMoved)
  }

  meets(other: SharedStep): boolean {
    return this.home === other.home && [...other.participants.keys()].some(id => this.participants.has(id))
  }

  /** Another step that it meets is done. What it has seen may have changed without an event, as a harvest's barrels do. */
  overtake(): void {
    this.isOvertaken = true
  }

  /** Before the next try. A copy is never behind: its state is nowhere else. */
  reloadOriginals(): ResultAsync<unknown> {
    const originals = [...this.participants.values()].flatMap(participant => [...participant.originals])
    return ResultAsync.combine(originals.map(entity => (entity.isThrowaway() ? ok() : entity.selfReload())))
  }

  // The end

  /** Its copies take no events any more. */
  close(): void {
    this.events.close()
  }

  /** Hands all events on to where the step belongs, or none. The live entities follow, all in the same moment. */
  commit(): ResultAsync<void> {
    return asyncResult(async () => {
      const { recorded } = this.events
      const factory = this.getHomeFactory()
      const made = [...this.participants.values()].flatMap(({ copy, originals }) => (originals.size > 0 ? [] : [copy]))
      const areFree = await ResultAsync.combine(made.map(entity => factory.ensureIsUnique(entity.getFullId())))
      if (areFree.isErr()) return err(areFree.error)
      if (recorded.length > 0) {
        const appended = await factory.getEntityEventStorage().asyncAndThen(events => events.appendAll(recorded))
        if (appended.isErr()) return err(appended.error)
      }

      for (const entity of made) factory.initEntity(entity)
      for (const participant of this.participants.values()) this.bringHome(participant)
      for (const [event] of recorded) {
        const participant = this.participants.get(event.metadata.entityId)
        if (participant) announceEvent(this.originalOf(participant.copy), event)
      }
      return ok()
    })
  }

  /** What the step gave, alone or in lists, with the live entities in the place of its copies. */
  settle<T>(value: T): T {
    if (Array.isArray(value)) return value.map(item => this.settle(item)) as T
    return isMember(value) ? (value.leave(this) as T) : value
  }

  private getHomeFactory(): EntityFactory {
    if (this.home instanceof StepEvents) return this.home.step.factory
    const { entityFactory } = entityManager()
    return this.isDryRun ? entityFactory.with(this.home) : entityFactory
  }

  private bringHome({ copy, originals }: Participant): void {
    for (const original of originals) {
      // A reload that ran meanwhile has brought the events in already.
      if (original.entityVersion < copy.entityVersion) original.takeStateOf(copy)
    }
    for (const live of originals.size > 0 ? originals : [copy]) live.takeRelatedFrom(copy, this.off)
  }
}

const isMember = (value: unknown): value is StepMember<unknown> =>
  typeof value === 'object' && value !== null && 'takePartIn' in value
