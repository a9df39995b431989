import { type AsyncBarrelCollection, DomainSdk } from '@/domain'
import {
  type EntityManager,
  type EventContextConfiguration,
  ensureThat,
  entityManager,
  NotFound,
  ok,
  ResultAsync,
  type RuntimeError,
  type UserId,
} from '@/domain/kernel'
import { Debug, type Logger } from './Debug'
import type { SqliteFileDataStorage } from './files'
import { FileManager } from './files/FileManager'
import type { SdkHttpClient } from './http/SdkHttpClient'
import { ApiLocker, BarrelCollectionLocker, type LockableOptions } from './locks'
import { EntityStorageAdapter, LockedEventStorage, WriteLock } from './storage'
import type {
  FacilityUser,
  FacilityUsers,
  LastSync,
  SqliteEntityStorage,
  SqliteEventStorage,
  SqliteFacilityDataStorage,
} from './stores'
import { SyncClient, type SyncProgressListener, type SyncResult } from './sync'

export interface ClientStorage {
  events: SqliteEventStorage
  entities: SqliteEntityStorage
  files: SqliteFileDataStorage
  facilityData: SqliteFacilityDataStorage
}

interface TaproClientConfiguration {
  /** The clock and the position source of every session. */
  contextConfiguration: Omit<EventContextConfiguration, 'context'>
  storage: ClientStorage
  http: SdkHttpClient
  debugLogger?: Logger
  onBlockedWrite?(error: RuntimeError): void
  onFailedWrite?(error: Error): void
}

/** The data layer of the application: entities, their synchronisation, files and locks. */
export class TaproClient {
  readonly fileManager: FileManager
  private readonly adapter: EntityStorageAdapter
  private readonly syncClient: SyncClient
  private readonly locker: ApiLocker

  constructor(private readonly configuration: TaproClientConfiguration) {
    const { contextConfiguration, storage, http, debugLogger, onBlockedWrite, onFailedWrite } = configuration
    const { events, entities, files, facilityData } = storage
    DomainSdk.bootstrap()
    // biome-ignore lint/correctness/useHookAtTopLevel: it is no hook, in spite of its name
    Debug.useLogger(debugLogger)

    const writeLock = new WriteLock(onBlockedWrite)
    const adapter = new EntityStorageAdapter(entities, writeLock, events)
    const lockedEvents = new LockedEventStorage(events, writeLock, fullId => adapter.findVersion(fullId))
    DomainSdk.configure(lockedEvents, adapter, { ...contextConfiguration, onFailedFlush: onFailedWrite })

    this.adapter = adapter
    this.fileManager = new FileManager(files, http.fileClient, entities)
    this.locker = new ApiLocker(http.lockClient)
    this.syncClient = new SyncClient({
      events,
      lockedEvents,
      entities,
      adapter,
      facilityData,
      fileManager: this.fileManager,
      http,
      writeLock,
    })
    this.configureUserId()
  }

  get em(): EntityManager {
    return entityManager()
  }

  /** Exchanges everything with the server, or joins the synchronisation that runs. */
  sync(): ResultAsync<SyncResult> {
    return this.syncClient.sync()
  }

  /** The news of others before a command is judged. Fails within seconds when the server doesn't answer. */
  fetchNews(): ResultAsync<SyncResult> {
    return this.syncClient.fetchNews()
  }

  /** Gives the function that removes the listener again. */
  onSyncProgress(listener: SyncProgressListener): () => void {
    return this.syncClient.onProgress(listener)
  }

  /** Nothing for a user who never synchronised on this handset. */
  getLastSync(): ResultAsync<LastSync | undefined> {
    return this.syncClient.getLastSync()
  }

  /** Ends when no synchronisation runs: whoever waited reads what it brought. Fails as the awaited one does. */
  waitForSync(): ResultAsync<void> {
    return this.syncClient.wait()
  }

  /** From now on the collection holds server locks on its barrels, until it is finalized. Gives the same collection. */
  makeLockable(barrels: AsyncBarrelCollection, options?: LockableOptions): AsyncBarrelCollection {
    return BarrelCollectionLocker.injectInto(barrels, this.locker, options)
  }

  getFacilityUsers(): ResultAsync<FacilityUsers> {
    return this.em
      .getCurrentFacility()
      .asyncAndThen(({ id }) => this.configuration.storage.facilityData.getFacilityUsers(id))
  }

  getFacilityUser(userId: UserId): ResultAsync<FacilityUser> {
    return this.getFacilityUsers().andThen(users =>
      ensureThat(Object.hasOwn(users, userId) && users[userId], NotFound, [`User not found: ${userId}`]),
    )
  }

  /** The keys of the context are laid over those in force. */
  changeContextConfiguration(configuration: EventContextConfiguration): void {
    DomainSdk.changeContext(configuration)
    this.configureUserId()
    this.adapter.reset()
  }

  /** Ends the session, whether or not what is pending could be written; the result says which. */
  reset(): ResultAsync<void> {
    return this.adapter.flush().andFinally(() => this.letGoOfSession())
  }

  letGoOfSession(): void {
    this.adapter.reset()
    this.em.facilitiesRegistry.reset()
    this.em.eventContextProvider.reset()
    this.em.eventContextProvider.configure(this.configuration.contextConfiguration)
    this.configureUserId()
  }

  /** Removes what the handset holds of the user. Facility users and regions stay: they belong to everybody. */
  eraseUserData(userId: UserId): ResultAsync<void> {
    const { events, entities, files } = this.configuration.storage
    this.syncClient.noteErased(userId)
    // Nothing that is still in memory may come back with the next flush.
    if (events.getUserId().unwrapOr(undefined) === userId) this.adapter.reset()
    const erased = [entities, files].map(store => store.eraseUserData(userId))
    erased.push(events.deleteAllEvents(userId), events.deleteRefusals(userId))
    return ResultAsync.combine(erased).andThen(() => ok())
  }

  private configureUserId(): void {
    const userId = this.em.eventContextProvider.get('userId').unwrapOr(undefined)
    const { events, entities, files } = this.configuration.storage
    for (const store of [events, entities, files]) store.setUserId(userId)
  }
}
