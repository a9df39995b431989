/*
 * Builds a client over the given driver with an HTTP connection to `baseUrl`, and signs a user in.
 * The databases and `remembered` are what one start can pass on to the next; the entity manager is
 * reset.
 */
import { entityManager, Facility, type StaticEventContext } from '@/domain/kernel'
import { testFacility } from '@/domain/kernel/testing'
import { SqliteFileDataStorage } from '../files'
import { connectHttpService, sdkHttpClient, setSession } from '../http'
import type { SqlDriver } from '../sqlite'
import { SqliteEntityStorage, SqliteEventStorage, SqliteFacilityDataStorage } from '../stores'
import { TaproClient } from '../TaproClient'
import { memoryKeyValueStore } from './memoryKeyValueStore'

export type Handset = ReturnType<typeof startHandset>

interface HandsetOptions {
  driver: SqlDriver
  baseUrl: string
  user: StaticEventContext
  /** What the device remembers beside its databases: the tokens, for one. */
  remembered?: Record<string, string>
}

/** The whole client, with somebody signed in. Starting a handset ends the one before: a process has one. */
export function startHandset({ driver, baseUrl, user, remembered = {} }: HandsetOptions) {
  // Comes first, because the manager is shared by the process and would otherwise still belong to
  // the handset before.
  entityManager.reset()
  // Writes go into the very object that was passed in, so a test that hands it to the next start
  // keeps renewed tokens.
  const keyValueStore = memoryKeyValueStore(remembered)
  connectHttpService({ baseUrl, version: 'test', keyValueStore, onTokenRenewed() {}, onSessionClosed() {} })
  setSession(remembered.auth_token)
  const storage = {
    events: new SqliteEventStorage(driver),
    entities: new SqliteEntityStorage(driver),
    files: new SqliteFileDataStorage(driver),
    facilityData: new SqliteFacilityDataStorage(driver),
  }
  const refusedWrites: Error[] = []
  const client = new TaproClient({
    contextConfiguration: {},
    storage,
    http: sdkHttpClient,
    onBlockedWrite: error => refusedWrites.push(error),
  })
  const signIn = (context: StaticEventContext) => {
    client.changeContextConfiguration({ context })
    const { codename, name, currency } = testFacility
    // The facility takes its id from the context and the rest from the test facility, so a user of
    // another facility can sign in as well.
    client.em.facilitiesRegistry.register(
      Facility.fromFacilityData({ id: context.facilityId, codename, name, currency }),
    )
  }
  signIn(user)
  return { client, storage, refusedWrites, signIn }
}
