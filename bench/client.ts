import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { buildPage } from '@/e2e/databases/buildPage'
import { findChromium } from '@/scripts/chromium'
import { startServer } from '@/server/startServer'
import type { Measurement } from './measurement'

/** The databases in Chromium, where the engine is the slowest. */
export async function measureDatabases(): Promise<Measurement[]> {
  const server = await startServer({
    appFolder: await buildPage('bench/clientPage.ts', 'dist/bench/databases'),
    port: 0,
  })
  if (server.isErr()) throw server.error

  // With a profile on the disk: a private window keeps its files elsewhere and is several times slower.
  const profile = mkdtempSync(join(tmpdir(), 'tapro-bench-'))
  const browser = await chromium.launchPersistentContext(profile, { executablePath: await findChromium() })
  const page = await browser.newPage()
  await page.goto(server.value.address)
  const measurements = await page.evaluate(() => measureDatabasesHere())
  await browser.close()
  await server.value.stop()
  rmSync(profile, { recursive: true, force: true })
  return measurements
}
