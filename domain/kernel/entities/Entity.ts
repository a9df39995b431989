import type { ZodType } from 'zod'
import { InvalidArgument, RuntimeError } from '../errors'
import { asyncResult, err, errAsync, ok, okAsync, type Result, type ResultAsync } from '../result'
import { clone } from '../values/clone'
import type { EntityId } from '../values/entityId'
import type { FullEntityId, FullEntityIdContext } from '../values/fullEntityId'
import { mapRecord } from '../values/records'
import { RealUserRoles, type UserRole } from '../values/userRoles'
import { type EntityCommandTable, payloadOf } from './commandTable'
import type { EntityClass } from './EntityClass'
import type { EntityEvent } from './EntityEvent'
import type { EntityEventStorage } from './EntityEventStorage'
import { EntityEventsQueue } from './EntityEventsQueue'
import type { EntityFactory } from './EntityFactory'
import { EntityState } from './EntityState'
import type { EventContext } from './EventContext'
import type { QueryOpts } from './entityQueries'
import type { EventTable } from './eventTable'
import type { FileHandler, FileHandlerTable } from './fileHandlers'
import { NoopEntityEventStorage } from './NoopEntityEventStorage'
import { applyEvent, recordExternalEvent, recordThat } from './recording'
import type { PassMember, SharedStep } from './SharedStep'
import { StepEvents } from './StepEvents'
import { entityManager } from './sharedEntityManager'

/** The base of everything whose history is recorded: its state changes only through the events of the class's table. */
export class Entity extends EntityState {
  static ENTITY_COMMANDS?: EntityCommandTable

  _isChanged = false
  _registerFn?: (entity: Entity) => Result<void> = undefined
  _entityEventStorage?: EntityEventStorage = undefined
  _eventsWriteQueue?: EntityEventsQueue = undefined
  _defaultRelQueryOpts?: QueryOpts = undefined

  /** What may happen to entities of the class: one table that all its instances share. */
  get _events(): EventTable {
    return {}
  }

  get _fileHandlers(): FileHandlerTable {
    return {}
  }

  /**
   * The fields that tell where the entity stands on its way. An event that moves it on was decided on that standing: once
   * somebody else has changed it, theirs is the newer word.
   */
  get _standing(): readonly string[] {
    return []
  }

  // Recording

  /** Records an event of the class's table and changes the state as it says. A refused event is never stored. */
  recordThat<Payload>(which: string, payload: Payload, context?: EventContext): ResultAsync<EntityEvent<Payload>> {
    // Thrown at once: recording on an entity that no factory made is a bug.
    this.getEventsWriteQueue()
    return asyncResult(() => recordThat(this, which, payload, context))
  }

  recordExternalEvent<Event extends EntityEvent>(
    event: Event,
    userRoles: readonly UserRole[],
    version: number,
  ): ResultAsync<Event> {
    return asyncResult(() => recordExternalEvent(this, event, userRoles, version))
  }

  /** Applies a stored event that follows the entity's version. */
  apply(event: EntityEvent, version: number): ResultAsync<void> {
    return asyncResult(() => applyEvent(this, event, version))
  }

  shouldArchiveOnEvent(which: string): boolean {
    return entityManager().canArchive() && Boolean(this._events[which]?.triggersArchiver)
  }

  setRegisterFn(register: (entity: Entity) => Result<void>): this {
    this._registerFn = register
    return this
  }

  setEventEntityStorage(storage: EntityEventStorage): this {
    if (storage === this._entityEventStorage) return this
    this._entityEventStorage = storage
    this._eventsWriteQueue = undefined
    return this
  }

  getEventsWriteQueue(): EntityEventsQueue {
    if (!this._entityEventStorage) throw new RuntimeError('Entity Event Writer was not set')
    this._eventsWriteQueue ??= new EntityEventsQueue(this._entityEventStorage)
    return this._eventsWriteQueue
  }

  _isMarkedChanged(): boolean {
    return this._isChanged
  }

  _markEntityChanged(isChanged: boolean): void {
    this._isChanged = isChanged
  }

  // Reloading

  /** Brings the instance to the state that is stored now. */
  selfReload(): ResultAsync<void> {
    return asyncResult(async () => {
      const everything = { withArchived: true, withDeleted: true }
      const loaded = await entityManager().findOneByFullId(this.getFullId(), everything)
      if (loaded.isErr()) return err(loaded.error)
      const stored = loaded.value
      const caughtUp = await stored.applyStoredEvents()
      if (caughtUp.isErr()) return err(caughtUp.error)
      if (stored === this) return ok()

      const isSame = stored.id === this.id && stored._entityType === this._entityType
      if (!isSame || stored.entityVersion < this.entityVersion) {
        return err(new RuntimeError('Got unexpected entity while reloading'))
      }
      this.takeStateOf(stored)
      this.takeRelatedFrom(stored, related => related)
      this._isChanged = false
      return ok()
    })
  }

  /** Becomes as another instance of the entity is. */
  takeStateOf(other: Entity): void {
    // A field that the other no longer has must not survive here.
    this.importEntityProps(mapRecord(this.exportEntityProps(), () => undefined))
    this.importEntityProps(clone(other.exportEntityProps()))
    this._isChanged = true
  }

  /**
   * Applies the events that the event storage holds beyond this version. There are some when the application ended
   * between an event and the writing of the entity.
   */
  applyStoredEvents(): ResultAsync<void> {
    return asyncResult(async () => {
      const events = this._entityEventStorage?.readEvents(this.getFullId(), this.entityVersion + 1) ?? []
      for await (const [event, version] of events) {
        // A command that runs meanwhile has applied its own event.
        if (version <= this.entityVersion) continue
        const applied = await applyEvent(this, event, version)
        if (applied.isErr()) return applied
      }
      return ok()
    })
  }

  // Dry runs

  clone(): this {
    const copy = new (this.constructor as EntityClass<this>)(this.getFullId())
    copy._isChanged = this._isChanged
    return copy.importEntityProps(clone(this.exportEntityProps()))
  }

  /** A copy on which every command runs in full and stores nothing; a dry-run copy gives itself. */
  pretend(): this {
    return this.isPretend() ? this : this.throwawayCopy()
  }

  /** As `pretend`, but always a copy of its own: for a step that must leave even a dry run as it is. */
  throwawayCopy(): this {
    return this.clone().setEventEntityStorage(NoopEntityEventStorage.getInstance())
  }

  isPretend(): boolean {
    return this._entityEventStorage === NoopEntityEventStorage.getInstance()
  }

  // Steps over several entities

  takePartIn(step: SharedStep): this {
    return step.copyOf(this)
  }

  leave(step: SharedStep): this {
    return step.originalOf(this)
  }

  /** Whether it is a copy, of a dry run or of a step: its state is nowhere else. */
  isThrowaway(): boolean {
    return this.isPretend() || this._entityEventStorage instanceof StepEvents
  }

  /** Takes over the related entities that another instance holds, and that steps change with it. */
  takeRelatedFrom(_other: Entity, _pass: PassMember): void {}

  // Relations

  /** Keeps the options for the related entities; classes extend it to load them. */
  preload(options?: QueryOpts): ResultAsync<this> {
    this._defaultRelQueryOpts = options
    return okAsync(this)
  }

  /** An archived or deleted entity sees its archived or deleted relations. */
  getRelQueryOpts(options?: QueryOpts): QueryOpts {
    return {
      ...(this.archivedAt && { withArchived: true }),
      ...(this.deletedAt && { withDeleted: true }),
      ...this._defaultRelQueryOpts,
      ...options,
    }
  }

  // Files

  findFileHandlersByType(fileType: string): Result<FileHandler> {
    const handlers = this._fileHandlers
    if (Object.hasOwn(handlers, fileType)) return ok(handlers[fileType] as FileHandler)
    return err(new InvalidArgument(`Unsupported file type: ${fileType}`))
  }

  attachFile(fileId: EntityId, fileType: string, contentType: string, context?: EventContext): ResultAsync<unknown> {
    return this.findFileHandlersByType(fileType).asyncAndThen(handler => {
      if (handler.accept && !handler.accept.includes(contentType)) {
        return errAsync(new InvalidArgument(`Content type ${contentType} is not accepted`))
      }
      return handler.attach(this, fileId, context)
    })
  }

  detachFile(fileId: EntityId, fileType: string, context?: EventContext): ResultAsync<unknown> {
    return this.findFileHandlersByType(fileType).asyncAndThen(handler => handler.detach(this, fileId, context))
  }

  getFileIdsOfType(fileType: string): Result<readonly EntityId[]> {
    return this.findFileHandlersByType(fileType).map(handler => [handler.get(this) ?? []].flat())
  }

  getFileIdOfType(fileType: string): Result<EntityId | undefined> {
    return this.findFileHandlersByType(fileType).andThen(handler => {
      if (handler.hasMany) return err(new InvalidArgument(`File type '${fileType}' contains many files`))
      return ok(handler.get(this) as EntityId | undefined)
    })
  }

  // The class

  /**
   * Makes a new entity and records its created event: what every creator does after its own checks. Called as
   * `this.createWith`, so that a creator called on the dry-run form of the class creates nothing for real.
   */
  protected static createWith<E extends Entity, Payload>(
    this: EntityClass<E>,
    id: EntityId,
    which: string,
    payload: Payload,
    context?: EventContext,
  ): ResultAsync<[E, EntityEvent<Payload>]> {
    return this.getEntityFactory()
      .makeNewFromEventContext<E>(this, id, context)
      .andThen(entity =>
        entity.recordThat(which, payload, context).map((event): [E, EntityEvent<Payload>] => [entity, event]),
      )
  }

  static getEntityFactory(): EntityFactory {
    return entityManager().entityFactory
  }

  static loadById<E extends Entity>(
    this: EntityClass<E>,
    id: EntityId,
    context?: Partial<FullEntityIdContext>,
  ): ResultAsync<E> {
    return entityManager().findOne<E>(this, id, context)
  }

  static loadByFullId<E extends Entity>(this: EntityClass<E>, fullId: FullEntityId): ResultAsync<E> {
    return entityManager().findOneByFullId<E>(fullId)
  }

  /** The class whose creators run in full and store nothing. Its other operations are those of the class. */
  static pretend<Class extends EntityClass>(this: Class): Class {
    return withMembers(this, { IS_PRETEND_PROXY: true, getEntityFactory: getDryRunFactory })
  }

  /** The class whose creators make entities of the step. */
  static takePartIn<Class extends EntityClass>(this: Class, step: SharedStep): Class {
    const factory = step.getFactoryInPlaceOf(this.getEntityFactory())
    return withMembers(this, { getEntityFactory: () => factory })
  }

  /**
   * Names the method that records the event, for the command executor. It takes the event's payload, unless the schemas
   * of its arguments are given.
   */
  static Command<Class extends EntityClass>(
    this: Class,
    which: string,
    method: Extract<keyof Class | keyof Class['prototype'], string>,
    schema: readonly ZodType[] = payloadOf(this.prototype._events, which),
  ): void {
    const command = { method, isStatic: !(method in this.prototype), schema }
    this.ENTITY_COMMANDS = { ...this.getCommands(), [which]: command }
  }

  /** The class's own commands: those of the class it extends are not among them. */
  static getCommands(): EntityCommandTable {
    return (Object.hasOwn(this, 'ENTITY_COMMANDS') && this.ENTITY_COMMANDS) || {}
  }

  static getAllowedUserRolesFor(which: string): Result<readonly UserRole[]> {
    const events = this.prototype._events
    if (Object.hasOwn(events, which)) return ok(events[which]?.allowRoles ?? RealUserRoles)
    return err(new InvalidArgument(`Unknown ${this._entityType} event: which=${which}`))
  }

  static getFilesReadableByFor(fileType: string): Result<readonly UserRole[]> {
    return this.findFileHandler(fileType).map(handler => handler.readableBy ?? RealUserRoles)
  }

  static getFileResizeArgs(fileType: string): Result<FileHandler['resize']> {
    return this.findFileHandler(fileType).map(handler => handler.resize)
  }

  private static findFileHandler(fileType: string): Result<FileHandler> {
    const notFound = () => new InvalidArgument(`Unknown ${this._entityType} file type: ${fileType}`)
    return this.prototype.findFileHandlersByType(fileType).mapErr(notFound)
  }
}

/** The class with some members replaced, also where its own operations ask for them. */
function withMembers<Class extends EntityClass>(entityClass: Class, members: Record<string, unknown>): Class {
  return new Proxy(entityClass, {
    get: (target, member, receiver) =>
      typeof member === 'string' && Object.hasOwn(members, member)
        ? members[member]
        : Reflect.get(target, member, receiver),
  })
}

const getDryRunFactory = () => entityManager().entityFactory.with(NoopEntityEventStorage.getInstance())
