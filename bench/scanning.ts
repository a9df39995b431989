/*
 * Times how long a handset takes from the tap of a tag until the barrel stands on the panel. The
 * barrels are scanned one after the other on the same page, so the list grows with each scan, and
 * the start and the end of the series give the figures for a short and a long list. The clock runs
 * inside the page, where no traffic between test and browser adds to it.
 */
import type { Page } from 'playwright-core'
import { barrelsOf, canBePickedUp } from '@/e2e/field/barrels'
import { arriveAtFacility, openPickup } from '@/e2e/field/pickup'
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { startServer } from '@/server'
import { type Measurement, median } from './measurement'

const SCANNED = 200

/** From the tap of a tag to the barrel on the panel, on a handset that knows many. */
export async function measureScanning(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0, seed: 'large' })._unwrapOrThrow()
  const barrels = (await barrelsOf(server)).filter(canBePickedUp).slice(0, SCANNED)
  const browser = await openBrowser(await findChromium())
  const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
  const page = await handset.newPage()
  page.setDefaultTimeout(120_000)
  await arriveAtFacility(page)
  await openPickup(page)

  const times: number[] = []
  for (const { labelNumber } of barrels) times.push(await timeOfScan(page, labelNumber))
  await browser.close()
  await server.stop()
  // The first 20 scans meet a list of up to 19 barrels, the last 20 a nearly full one.
  return [
    { name: 'a tag read until its barrel shows, 10 listed', figure: median(times.slice(0, 20)), unit: 'ms' },
    { name: 'a tag read until its barrel shows, 200 listed', figure: median(times.slice(-20)), unit: 'ms' },
  ]
}

/** Without the server's answer to the lock request, which depends on the line. */
function timeOfScan(page: Page, label: string): Promise<number> {
  // The function runs in the page and sees nothing of this module, so the label is passed in.
  return page.evaluate(async label => {
    const [tag] = await handset.nfc.findTags('Barrel', label, 1)
    if (!tag) throw new Error(`There is no barrel ${label}`)
    // Leaves only the requests of this scan to be summed up below.
    performance.clearResourceTimings()
    const startedAt = performance.now()
    const isShown = () =>
      [...document.querySelectorAll('[role=status]')].some(panel => panel.textContent?.includes(label))
    // Watches before the tap, so that a quick change is not missed.
    const shown = new Promise<number>(resolve => {
      const observer = new MutationObserver(() => {
        if (!isShown()) return
        observer.disconnect()
        requestAnimationFrame(() => resolve(performance.now() - startedAt))
      })
      observer.observe(document.body, { subtree: true, childList: true, characterData: true })
    })
    await handset.nfc.tap(tag)
    const time = await shown
    const answers = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/locks/'))
    // 180 ms with a lock request of 60 ms count as 120 ms. A request that is still under way has
    // no entry yet and takes nothing off.
    return time - answers.reduce((sum, { duration }) => sum + duration, 0)
  }, label)
}
