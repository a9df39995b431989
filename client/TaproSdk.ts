import {
  Facility,
  type FacilityData,
  okAsync,
  type ResultAsync,
  RuntimeError,
  type StaticEventContext,
  type UserId,
  type UserRole,
} from '@/domain/kernel'
import { DatetimeProvider } from './context/DatetimeProvider'
import { GeolocationProvider } from './context/GeolocationProvider'
import type { Logger } from './Debug'
import { FilesFetcher } from './FilesFetcher'
import { SqliteFileDataStorage } from './files'
import { connectHttpService, type HttpSetup, sdkHttpClient } from './http'
import { replaceDatabase } from './replaceDatabase'
import type { DatabaseTrouble, SqlDriver } from './sqlite'
import { DatabaseFiles } from './sqlite/DatabaseFiles'
import { SqliteEntityStorage, SqliteEventStorage, SqliteFacilityDataStorage } from './stores'
import { type ClientStorage, TaproClient } from './TaproClient'

/** All that the client needs of the application around it. */
export interface SdkSetup extends HttpSetup {
  sqlDriver: SqlDriver
  /** The console in development builds. */
  debugLogger?: Logger
  /** A write came while a synchronisation ran, and was refused. */
  onBlockedWrite(error: RuntimeError): void
  /** What a command recorded is safe, but the entities could not be written yet: the storage may be full. */
  onFailedWrite?(error: Error): void
  /** A database is damaged, or could not be opened for another reason. */
  onDatabaseTrouble?(trouble: DatabaseTrouble): void
  /** A photo could not be fetched for the work without a network. */
  onFileLeftOut?(error: Error): void
}

/** The server knows roles that this version may not. They grant nothing here. */
type SessionContext = Omit<StaticEventContext, 'userRoles'> & { userRoles: readonly string[] }

let setup: SdkSetup | undefined
let client: TaproClient | undefined
let storage: ClientStorage | undefined
let databaseFiles: DatabaseFiles | undefined

/** The application's one door to its data. */
export const TaproSdk = {
  get isInitialized(): boolean {
    return client !== undefined
  },

  /** Once in the life of the process. */
  init(sdkSetup: SdkSetup): void {
    if (client) throw new RuntimeError('TaproClient is already initialized')
    const { sqlDriver, keyValueStore, debugLogger, onBlockedWrite, onFailedWrite } = sdkSetup
    const { onDatabaseTrouble = () => {} } = sdkSetup
    setup = sdkSetup
    connectHttpService(sdkSetup)
    databaseFiles = new DatabaseFiles(sqlDriver, keyValueStore, onDatabaseTrouble)
    storage = {
      events: new SqliteEventStorage(databaseFiles),
      entities: new SqliteEntityStorage(databaseFiles),
      files: new SqliteFileDataStorage(databaseFiles),
      facilityData: new SqliteFacilityDataStorage(databaseFiles),
    }
    client = new TaproClient({
      contextConfiguration: {
        datetimeProvider: () => DatetimeProvider.getInstance().getCurrentDateTime(),
        geolocationProvider: () => GeolocationProvider.getInstance().getCurrentLocation(),
      },
      storage,
      http: sdkHttpClient,
      debugLogger,
      onBlockedWrite,
      onFailedWrite,
    })
  },

  get client(): TaproClient {
    if (client) return client
    throw new RuntimeError('TaproClient is not initialized')
  },

  get storage(): ClientStorage {
    if (storage) return storage
    throw new RuntimeError('Storage was not initialized')
  },

  /** Opens the session of a person: what is recorded from now on is theirs. */
  setEventContext(context: SessionContext): void {
    const userRoles = context.userRoles as readonly UserRole[]
    TaproSdk.client.changeContextConfiguration({ context: { ...context, userRoles } })
  },

  setCurrentFacility(facility: FacilityData): void {
    TaproSdk.client.em.facilitiesRegistry.register(Facility.fromFacilityData(facility))
  },

  eraseUserData(userId: UserId): ResultAsync<void> {
    return TaproSdk.client.eraseUserData(userId)
  },

  /** Has the next start begin with an empty file in the place of a damaged one. */
  replaceDatabase(database: string): ResultAsync<void> {
    const { events } = TaproSdk.storage
    return databaseFiles ? replaceDatabase(database, databaseFiles, events) : okAsync(undefined)
  },

  /** Writes what is pending and closes the session. */
  reset(): ResultAsync<void> {
    return client?.reset() ?? okAsync(undefined)
  },

  /** Caches what a driver needs without a network, and gives the number of files. */
  fetchFilesForOffline(): ResultAsync<number> {
    if (!client) return okAsync(0)
    return new FilesFetcher(client.em, client.fileManager, setup?.onFileLeftOut).prepareForOffline()
  },
}
