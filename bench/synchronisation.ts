/*
 * Builds the page, serves it from a server with the large seed, lets the page time its own
 * synchronisations, and turns the numbers it returns into three measurements.
 */
import { buildPage } from '@/e2e/databases/buildPage'
import { startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import type { Measurement } from './measurement'
import { onPage } from './onPage'

/** A new handset gets everything, and then finds nothing new. */
export async function measureSynchronisation(): Promise<Measurement[]> {
  const appFolder = await buildPage('bench/synchronisationPage.ts', 'dist/bench/synchronisation')
  const server = await startServer({ appFolder, port: 0, seed: 'large' })._unwrapOrThrow()
  const { client, handset } = await clientOf(server, 'both')

  // The function given to evaluate runs in the page and can't see this scope, so the user and the
  // token travel as its argument.
  const given = [handset.user, client.accessToken] as const
  const { first, pause, idle, bare } = await onPage(server.address, page =>
    page.evaluate(([user, accessToken]) => synchroniseHere(user, accessToken), given),
  )
  await server.stop()
  return [
    { name: 'first synchronisation, with 100,000 entities', figure: first, unit: 'ms', bare },
    { name: 'longest wait for a tap meanwhile', figure: pause, unit: 'ms' },
    { name: 'synchronisation with nothing to exchange', figure: idle, unit: 'ms' },
  ]
}
