/*
 * Runs one client against a server started for these tests, with its entities in a SQLite
 * directory of its own. The tests share the client, the server and the remembered session, and the
 * server's control plays the outside world: it lets tokens run out and holds locks as somebody
 * else would.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { AsyncBarrelCollection, Barrel, BarrelId, combineAsync } from '@/domain'
import { type RunningServer, startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { userProfileControllerMe } from './http'
import { createSqliteDriver } from './sqlite/sqliteDriver.node'
import type { TaproClient } from './TaproClient'
import { makeDirectory } from './testing/directories'
import { startHandset } from './testing/startHandset'

let server: RunningServer
let client: TaproClient
let remembered: Record<string, string>
const registerBarrel = async (labelNumber: string) => {
  const registered = Barrel.register(BarrelId.generate(), { barrelType: 'standard', labelNumber })
  const [barrel] = await client.em.do(() => registered)._unwrapOrThrow()
  return barrel
}

beforeAll(async () => {
  server = await startServer({ port: 0, seed: 'staff' })._unwrapOrThrow()
  const { session } = await clientOf(server, 'supervisor')
  remembered = session.remembered
  const driver = createSqliteDriver({ directory: makeDirectory() })
  client = startHandset({ ...session, driver, baseUrl: server.address }).client
})
afterAll(() => server.stop())

test('a token that runs out is renewed once for all who need it, and nobody notices', async () => {
  await registerBarrel('000001')
  // A copy, because the renewal shows up in the remembered object itself; without it the tokens
  // would be compared with themselves.
  const before = { ...remembered }
  server.control.expireTokens()
  const me = userProfileControllerMe
  // Four calls start together with the expired token, so all of them need the renewal at the same
  // moment.
  const [{ stats }, { userProfile }] = await combineAsync(client.sync(), me(), me(), me())._unwrapOrThrow()
  expect([stats, userProfile.firstName]).toEqual([{ Barrel: 1 }, 'Jeanne'])
  expect(remembered.auth_token).not.toBe(before.auth_token)
  expect(remembered.refresh_token).not.toBe(before.refresh_token)
})

test('a barrel that somebody else works with is kept off the list', async () => {
  const [free, taken] = [await registerBarrel('000002'), await registerBarrel('000003')]
  await client.sync()._unwrapOrThrow()
  server.control.holdLocks([taken.id])
  const list = client.makeLockable(new AsyncBarrelCollection())
  await list.add(free)._unwrapOrThrow()
  expect((await list.add(taken))._unsafeUnwrapErr()).toMatchObject({
    message: 'Barrel lock failed',
    failures: [{ barrelId: taken.id, failureType: 'busy' }],
  })
  // Asking for the lock from outside shows who has it: busy while the list holds the barrel, and
  // granted once finalize has given it back.
  expect(server.control.holdLocks([free.id]).busy).toEqual([free.id])

  await list.finalize()._unwrapOrThrow()
  expect(server.control.holdLocks([free.id]).success).toEqual([free.id])
})
