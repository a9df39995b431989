import type { EntityArchiverManager, SystemUserIdProvider } from '../archivers/EntityArchiverManager'
import { InvalidArgument, RuntimeError } from '../errors'
import { RunningWork } from '../RunningWork'
import { asyncResult, err, errAsync, ok, type Result, type ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import type { FacilityId, FullEntityId, FullEntityIdContext } from '../values/fullEntityId'
import type { FacilityLabelBuilder, LabelKind } from '../values/labels'
import type { Entity } from './Entity'
import type { EntityClassOrType } from './EntityClass'
import type { EntityClassRegistry } from './EntityClassRegistry'
import { type EntityCommand, EntityCommandExecutor } from './EntityCommandExecutor'
import type { EntityEvent } from './EntityEvent'
import type { EntityEventContextProvider, EventContextConfiguration } from './EntityEventContextProvider'
import type { EntityEventStorage } from './EntityEventStorage'
import { EntityFactory } from './EntityFactory'
import { EntityLoader } from './EntityLoader'
import type { EntityQuery, FieldPath, IdsOrQuery } from './EntityQuery'
import { EntitySerializer } from './EntitySerializer'
import type { EntityStorage } from './EntityStorage'
import type { EventContext } from './EventContext'
import type { QueryOpts, Total, TotalsOf } from './entityQueries'
import type { FacilitiesRegistry } from './FacilitiesRegistry'
import type { Facility } from './Facility'
import { SharedSteps } from './SharedSteps'

type QueryContext = Partial<FullEntityIdContext>

/** Told when entities that a command has changed could not be written. */
export type FailedFlushReporter = (error: Error) => void

/** The one object through which the domain and the screens reach entities. */
export class EntityManager {
  readonly entityFactory: EntityFactory
  readonly serializer: EntitySerializer
  readonly entityLoader: EntityLoader
  readonly commandExecutor: EntityCommandExecutor
  readonly runningCommands = new RunningWork()
  readonly sharedSteps = new SharedSteps()
  private onFailedFlush?: FailedFlushReporter = undefined

  constructor(
    readonly eventContextProvider: EntityEventContextProvider,
    readonly entityClassRegistry: EntityClassRegistry,
    readonly facilitiesRegistry: FacilitiesRegistry,
    readonly archiverManager?: EntityArchiverManager,
  ) {
    this.entityFactory = new EntityFactory(eventContextProvider, entityClassRegistry)
    this.serializer = new EntitySerializer(this.entityFactory)
    this.entityLoader = new EntityLoader(this.entityFactory)
    this.commandExecutor = new EntityCommandExecutor(this.entityLoader, entityClassRegistry, eventContextProvider)
  }

  // Entities as text

  /** Throws what it can't write: a value that is no entity, or an entity of an unregistered class. */
  serialize(entity: Entity): string {
    if (!isEntity(entity)) throw new InvalidArgument(`Expected entity, got ${entity}`)
    return this.serializer.serialize(entity)._unwrapOrThrow()
  }

  /** Throws on a text that can't be read or has no state, as that of an archived or deleted entity. */
  deserialize(text: string): Entity {
    const entity = this.serializer.deserialize(text)._unwrapOrThrow()
    if (!entity) throw new InvalidArgument('The entity text carries no state')
    return entity
  }

  // Archiving

  canArchive(): boolean {
    return this.archiverManager !== undefined
  }

  collectToArchive(entity: Entity, event: EntityEvent): Result<void> {
    if (!this.archiverManager) return err(archiverMissing())
    this.archiverManager.collect(entity, event)
    return ok()
  }

  archiveCollected(): ResultAsync<void> {
    return this.archiverManager?.archiveCollected(this.entityLoader) ?? errAsync(archiverMissing())
  }

  // Finding

  findOne<E extends Entity>(
    type: EntityClassOrType<E>,
    id: EntityId,
    context?: QueryContext,
    options?: QueryOpts,
  ): ResultAsync<E> {
    return this.entityLoader.findOne(type, id, context, options)
  }

  findOneByFullId<E extends Entity>(fullId: FullEntityId, options?: QueryOpts): ResultAsync<E> {
    return this.entityLoader.findOneByFullId(fullId, options)
  }

  findMany<E extends Entity>(
    type: EntityClassOrType<E>,
    idsOrQuery: IdsOrQuery<NoInfer<E>>,
    context?: QueryContext,
    options?: QueryOpts,
  ): ResultAsync<E[]> {
    return this.entityLoader.findMany(type, idsOrQuery, context, options)
  }

  /**
   * Some fields of the entities, by their ids, for long lists that show little of each: none is loaded. One that is not
   * known here, or has no value in the first field, is left out.
   */
  findFields<E extends Entity, Field extends keyof E & string>(
    type: EntityClassOrType<E>,
    fields: readonly Field[],
    ids: readonly EntityId[],
    context?: QueryContext,
  ): ResultAsync<ReadonlyMap<EntityId, Pick<E, Field>>> {
    return this.entityLoader.findFields(type, fields, ids, context)
  }

  count<E extends Entity>(
    type: EntityClassOrType<E>,
    query: EntityQuery<NoInfer<E>>,
    context?: QueryContext,
  ): ResultAsync<number> {
    return this.entityLoader.count(type, query, context)
  }

  /** How many of the matching entities share each value, and what a number of theirs adds up to, without loading them. */
  totals<E extends Entity>(
    type: EntityClassOrType<E>,
    totalsOf: TotalsOf<FieldPath<NoInfer<E>>>,
    query: EntityQuery<NoInfer<E>>,
    context?: QueryContext,
  ): ResultAsync<ReadonlyMap<string, Total>> {
    return this.entityLoader.totals(type, totalsOf, query, context)
  }

  // Changing

  /** Runs a command and writes the changed entities once it succeeded. */
  do<T>(command: () => ResultAsync<T>): ResultAsync<T> {
    const ending = asyncResult(async () => {
      const done = await command()
      if (done.isErr()) return done
      // The events are stored, and the next flush or start makes up for the rest: a failure here would be a lie, and the
      // same thing recorded twice.
      const flushed = await this.flush()
      if (flushed.isErr()) this.onFailedFlush?.(flushed.error)
      return done
    })
    return this.runningCommands.watch(ending)
  }

  executeCommand(command: EntityCommand, context?: EventContext): ResultAsync<unknown> {
    return this.commandExecutor.executeCommand(command, context)
  }

  flush(): ResultAsync<void> {
    return asyncResult(async () => {
      const storage = this.entityFactory.getEntityStorage()
      if (storage.isErr()) return err(storage.error)
      const flushed = await storage.value.flush()
      if (flushed.isErr() || !this.archiverManager?.hasEntitiesToArchive()) return flushed

      const archived = await this.archiveCollected()
      if (archived.isErr()) return archived
      return storage.value.flush()
    })
  }

  // The session

  setEventContext(configuration: EventContextConfiguration): this {
    this.eventContextProvider.configure(configuration)
    return this
  }

  getFullEntityIdContext(context?: QueryContext): Result<FullEntityIdContext> {
    return this.eventContextProvider.getFullIdContext(context)
  }

  resolveFacility(context?: QueryContext): Result<Facility> {
    return this.getFullEntityIdContext(context).andThen(({ facilityId }) => this.getFacility(facilityId))
  }

  getCurrentFacility(): Result<Facility> {
    return this.eventContextProvider.get('facilityId').andThen(facilityId => this.getFacility(facilityId))
  }

  getFacility(id: FacilityId): Result<Facility> {
    return this.facilitiesRegistry.findById(id)
  }

  getLabelBuilder<Raw, ReadRaw>(
    kind: LabelKind<Raw, ReadRaw>,
    facilityId: FacilityId,
  ): Result<FacilityLabelBuilder<Raw, ReadRaw>> {
    return this.getFacility(facilityId).map(facility => facility.labelBuilder(kind))
  }

  // Set-up

  setEntityStorage(storage: EntityStorage): this {
    this.entityFactory.setEntityStorage(storage)
    return this
  }

  setEntityEventStorage(storage: EntityEventStorage): this {
    this.entityFactory.setEntityEventStorage(storage)
    return this
  }

  setFailedFlushReporter(reporter?: FailedFlushReporter): this {
    this.onFailedFlush = reporter
    return this
  }

  setSystemUserIdProvider(provider?: SystemUserIdProvider): this {
    this.archiverManager?.setSystemUserIdProvider(provider)
    return this
  }
}

const isEntity = (value: unknown) => typeof value === 'object' && value !== null && '_entityType' in value

const archiverMissing = () => new RuntimeError('Archiver is not configured')
