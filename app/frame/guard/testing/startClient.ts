/*
 * Prepares what a guard needs to run in a test: a client with a database directory of its own, and
 * a store that holds a signed-in user. Both are reached through module-wide objects, so nothing is
 * returned.
 */
import { setUserData, store } from '@/app/core/store'
import { createKeyValueStore } from '@/app/platform/keyValueStore'
import { TaproSdk } from '@/client'
import { createSqliteDriver } from '@/client/sqlite/sqliteDriver.node'
import { makeDirectory } from '@/client/testing/directories'
import type { UserRole } from '@/domain/kernel'
import { contexts, testFacility, testTenantId } from '@/domain/kernel/testing'

/** The real client over real databases, with somebody signed in. Only the server is left to play. */
export const startClient = (activeRole: UserRole, ...furtherRoles: UserRole[]) => {
  TaproSdk.init({
    baseUrl: 'http://server',
    version: 'test',
    sqlDriver: createSqliteDriver({ directory: makeDirectory() }),
    keyValueStore: createKeyValueStore([]),
    onBlockedWrite: () => {},
    onTokenRenewed: () => {},
    onSessionClosed: () => {},
  })
  // The active role comes first in the list of roles, and the user id is taken from that role's
  // test context.
  store.dispatch(
    setUserData({
      accessToken: 'token',
      activeRole,
      facilities: [testFacility.exportData()],
      userProfile: {
        id: contexts[activeRole].userId,
        tenantId: testTenantId,
        roles: [activeRole, ...furtherRoles],
      },
    }),
  )
}
