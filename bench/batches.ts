/*
 * Times the two batch lists of the web app against a server that holds thousands of finished
 * batches. One operator stays signed in on one handset. Each run goes from the first screen to the
 * batches in progress and then to the finished ones, and a reload leads back for the next run.
 */
import { noOverlay } from '@/e2e/field/pickup'
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { registerFinishedBatches } from '@/e2e/hub/finishedBatches'
import { signIn } from '@/e2e/shell/signIn'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { startServer } from '@/server'
import { type Measurement, median } from './measurement'
import { timeUntil } from './timeUntil'

const BATCHES = 3_000
const RUNS = 7

/** Both lists of the batches at a hub that has worked for years. */
export async function measureBatches(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0 })._unwrapOrThrow()
  await registerFinishedBatches(server, BATCHES)
  const browser = await openBrowser(await findChromium())
  const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
  const page = await handset.newPage()
  page.setDefaultTimeout(120_000)
  await page.goto('/')
  await signIn(page, 'operator')

  const inProgress: number[] = []
  const finished: number[] = []
  for (let run = 0; run < RUNS; run++) {
    await page.getByText(/Barrels On Site/).waitFor()
    // An overlay could catch the tap, and waiting for it to go must not count, so this comes
    // before the timing.
    await noOverlay(page)
    inProgress.push(await timeUntil(page, 'Drying', () => page.getByRole('tab', { name: 'Batches' }).tap()))
    await noOverlay(page)
    finished.push(await timeUntil(page, 'Bagged', () => page.getByRole('radio', { name: 'Finished' }).tap()))
    // Drops what the page holds in memory, so that the next run does not start from lists already
    // on the screen.
    await page.reload()
  }
  await browser.close()
  await server.stop()
  return [
    { name: 'the batches in progress among 3,000', figure: median(inProgress), unit: 'ms' },
    { name: 'the latest of 3,000 finished batches', figure: median(finished), unit: 'ms' },
  ]
}
