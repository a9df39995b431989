/*
 * Drives the application as an operator to the weighing of a harvest, confirms a first weight for
 * one barrel, then changes the weight of that same barrel again and again and gives the median
 * time. Each time is taken inside the page, so the way between the test and the browser doesn't
 * count.
 */
import type { Page } from 'playwright-core'
import { tap } from '@/e2e/field/barrels'
import { button, noOverlay, panel } from '@/e2e/field/pickup'
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { harvestsOf, openCard, openHubWork } from '@/e2e/hub/harvests'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { startServer } from '@/server'
import { type Measurement, median } from './measurement'

const RUNS = 5

/** What the person at the scale waits for after each barrel. */
export async function measureWeighing(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0 })._unwrapOrThrow()
  const harvest = (await harvestsOf(server)).find(({ status }) => status === 'awaiting-checkin')
  const [barrel] = harvest?.barrels ?? []
  // A missing harvest and one without barrels both end here, before a browser is opened.
  if (!barrel) throw new Error('No harvest awaits its check-in')
  const browser = await openBrowser(await findChromium())
  const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
  const page = await handset.newPage()
  page.setDefaultTimeout(60_000)
  await openHubWork(page, 'operator', /Need to be checked in/)
  await openCard(page, /Need to be weighed/)
  await page
    .getByRole('radio', { name: new RegExp(`${harvest?.barrels.length} barrel`) })
    .first()
    .tap()
  await button(page, 'Proceed to Weighing').tap()
  await panel(page).waitFor()
  await noOverlay(page)
  await tap(page, barrel)
  await page.getByRole('textbox', { name: 'Gross:' }).fill('30')
  await button(page, 'Confirm').tap()
  const weights: number[] = []
  while (weights.length < RUNS) {
    // The row comes when the barrel has been seen on the panel.
    await panel(page).filter({ hasText: 'Scan barrel NFC' }).waitFor()
    await tap(page, barrel)
    await button(page, 'Change Weight').tap()
    // Runs from 31 to 35 as the list grows, after the 30 above. Each weight differs from the last,
    // because timeOfWeight ends only when the text of the page changes.
    await page.getByRole('textbox', { name: 'Gross:' }).fill(String(31 + weights.length))
    weights.push(await timeOfWeight(page))
  }
  await browser.close()
  await server.stop()
  return [{ name: 'a confirmed weight in its row', figure: median(weights), unit: 'ms', goal: 100 }]
}

/** From the press on "Confirm". */
const timeOfWeight = (page: Page): Promise<number> =>
  page.evaluate(async () => {
    const rowTexts = () => [...document.querySelectorAll('[role=main]')].map(main => main.textContent).join()
    const before = rowTexts()
    const confirm = [...document.querySelectorAll<HTMLElement>('[role=button]')].find(
      ({ textContent }) => textContent === 'Confirm',
    )
    const startedAt = performance.now()
    // The observer has to watch before the click: a change made while the click is handled would
    // otherwise go unseen, and the promise would stay open.
    const shown = new Promise<number>(resolve => {
      const observer = new MutationObserver(() => {
        if (rowTexts() === before) return
        observer.disconnect()
        // The change is in the document but not yet drawn, so the time runs on to the next frame.
        requestAnimationFrame(() => resolve(performance.now() - startedAt))
      })
      observer.observe(document.body, { subtree: true, childList: true, characterData: true })
    })
    confirm?.click()
    return shown
  })
