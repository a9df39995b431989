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
import type { SqlDriver } from './sqlite'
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
  /** A photo could not be fetched for the work without a network. */
  onFileLeftOut?(error: Error): void
}

/** The server knows roles that this version may not. They grant nothing here. */
type SessionContext = Omit<StaticEventContext, 'userRoles'> & { userRoles: readonly string[] }

let setup: SdkSetup | undefined
let client: TaproClient | undefined
let storage: ClientStorage | undefined

/** The application's one door to its data. */
export const TaproSdk = {
  get isInitialized(): boolean {
    return client !== undefined
  },

  /** Once in the life of the process. */
  init(sdkSetup: SdkSetup): void {
    if (client) throw new RuntimeError('TaproClient is already initialized')
    const { sqlDriver, keyValueStore, debugLogger, onBlockedWrite, onFailedWrite } = sdkSetup
    setup = sdkSetup
    connectHttpService(sdkSetup)
    storage = {
      events: new SqliteEventStorage(sqlDriver),
      entities: new SqliteEntityStorage(sqlDriver),
      files: new SqliteFileDataStorage(sqlDriver),
      facilityData: new SqliteFacilityDataStorage(sqlDriver),
    }
    client = new TaproClient({
      contextConfiguration: {
        datetimeProvider: () => DatetimeProvider.getInstance().getCurrentDateTime(),
        geolocationProvider: () => GeolocationProvider.getInstance().getCurrentLocation(),
      },
      storage,
      http: sdkHttpClient,
      keyValueStore,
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
