/*
 * Measures the time until the sign-in button shows, with network and processor slowed down through
 * the browser's developer protocol. Each run gets a new handset, and the result is the median in
 * seconds.
 */
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { startServer } from '@/server/startServer'
import { type Measurement, median } from './measurement'

const RUNS = 3
/**
 * Latency is in milliseconds, throughput in bytes per second: 1.6 Mbit/s down are 200,000 bytes,
 * 0.75 Mbit/s up are 93,750.
 */
const SLOW_LINE = { offline: false, latency: 150, downloadThroughput: 1.6e6 / 8, uploadThroughput: 0.75e6 / 8 }
const SLOWER_PROCESSOR = 4

/** The first visit where the network is bad and the phone is cheap. */
export async function measureSlowLine(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0, seed: 'staff' })._unwrapOrThrow()
  const browser = await openBrowser(await findChromium())
  const toForm: number[] = []
  for (let run = 0; run < RUNS; run++) {
    const handset = await newHandset(browser, { baseURL: server.address })
    const page = await handset.newPage()
    const devTools = await handset.newCDPSession(page)
    await devTools.send('Network.enable')
    // Both limits have to be in place before the page is opened, or its first requests would run
    // at full speed.
    await devTools.send('Network.emulateNetworkConditions', SLOW_LINE)
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER_PROCESSOR })
    // Returns as soon as the answer begins to arrive; the button, not the load event, ends the
    // measurement.
    await page.goto('/', { waitUntil: 'commit' })
    await page.getByRole('button', { name: 'Log in' }).waitFor({ timeout: 60_000 })
    toForm.push(await page.evaluate(() => performance.now()))
    await handset.close()
  }
  await browser.close()
  await server.stop()
  return [{ name: 'first visit to the sign-in form, slow line and phone', figure: median(toForm) / 1000, unit: 's' }]
}
