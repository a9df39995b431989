/*
 * Builds the page with the benchmark, serves it on a free port, and calls in the browser the
 * global function that the page defines. Its measurements return as plain data.
 */
import { buildPage } from '@/e2e/databases/buildPage'
import { startServer } from '@/server/startServer'
import type { Measurement } from './measurement'
import { onPage } from './onPage'

/** The databases in Chromium, where the engine is the slowest. */
export async function measureDatabases(): Promise<Measurement[]> {
  const appFolder = await buildPage('bench/clientPage.ts', 'dist/bench/databases')
  const server = await startServer({ appFolder, port: 0 })._unwrapOrThrow()
  const measurements = await onPage(server.address, page => page.evaluate(() => measureDatabasesHere()))
  await server.stop()
  return measurements
}
