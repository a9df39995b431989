/*
 * Measures the time until the first drawing appears and how much was loaded by then, with a new
 * handset for each run.
 */
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { startServer } from '@/server/startServer'
import { type Measurement, median } from './measurement'

/** From the page's opening to the first drawing, on a handset that never saw the application. */
export async function measureStart(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0 })._unwrapOrThrow()
  const browser = await openBrowser(await findChromium())

  const times: number[] = []
  let bytes = 0
  for (let run = 0; run < 9; run++) {
    const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
    const page = await handset.newPage()
    // Starts again in each run, so the size reported is that of the last run, not a sum or a
    // median.
    bytes = 0
    page.on('response', response => {
      // Counts the length that the header announces; an answer without one adds nothing.
      bytes += Number(response.headers()['content-length'] ?? 0)
    })
    await page.goto('/')
    await page.locator('#root svg').first().waitFor()
    // The page's clock starts with its navigation, so its reading is the time since the opening.
    times.push(await page.evaluate(() => performance.now()))
    await handset.close()
  }

  await browser.close()
  await server.stop()
  return [
    { name: 'first visit, until the first drawing', figure: median(times), unit: 'ms' },
    { name: 'first visit, loaded until then', figure: bytes / 1024, unit: 'KiB' },
  ]
}
