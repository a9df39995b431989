import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { buildPage } from '@/e2e/databases/buildPage'
import { findChromium } from '@/scripts/chromium'
import { startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import type { Measurement } from './measurement'
import { registerBarrels } from './scanning'

const BARRELS = 10_000

/** A new handset gets everything, and then finds nothing new. */
export async function measureSynchronisation(): Promise<Measurement[]> {
  const appFolder = await buildPage('bench/synchronisationPage.ts', 'dist/bench/synchronisation')
  const server = await startServer({ appFolder, port: 0, seed: 'staff' })._unwrapOrThrow()
  await registerBarrels(server, BARRELS)
  const { client, handset } = await clientOf(server, 'both')

  // With a profile on the disk, as for the databases.
  const profile = mkdtempSync(join(tmpdir(), 'tapro-bench-'))
  const browser = await chromium.launchPersistentContext(profile, { executablePath: await findChromium() })
  const page = await browser.newPage()
  await page.goto(server.address)
  const { first, pause, idle, bare } = await page.evaluate(
    ([user, accessToken, barrels]) => synchroniseHere(user, accessToken, barrels),
    [handset.user, client.accessToken, BARRELS] as const,
  )
  await browser.close()
  await server.stop()
  rmSync(profile, { recursive: true, force: true })
  return [
    { name: 'first synchronisation, with 10,000 entities', figure: first, unit: 'ms', bare },
    { name: 'longest wait for a tap meanwhile', figure: pause, unit: 'ms' },
    { name: 'synchronisation with nothing to exchange', figure: idle, unit: 'ms' },
  ]
}
