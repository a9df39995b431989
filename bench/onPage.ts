import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Page } from 'playwright-core'
import { handsetScreen } from '@/e2e/harness/handset'
import { findChromium } from '@/scripts/chromium'

/**
 * Measures in a page of Chromium with a profile on the disk: a private window keeps its files elsewhere and is several
 * times slower.
 */
export async function onPage<T>(address: string, measure: (page: Page) => Promise<T>): Promise<T> {
  const profile = mkdtempSync(join(tmpdir(), 'tapro-bench-'))
  const options = { ...handsetScreen, baseURL: address, serviceWorkers: 'block' } as const
  const browser = await chromium.launchPersistentContext(profile, { executablePath: await findChromium(), ...options })
  const page = await browser.newPage()
  await page.goto('/')
  const measured = await measure(page)
  await browser.close()
  rmSync(profile, { recursive: true, force: true })
  return measured
}
