/*
 * Times three ways to a barrel in the picker: opening the list, searching by two digits and
 * searching by the whole number. Server, browser and page are set up once, and each run then opens
 * the list, does both searches and cancels. The reported figures are medians over the runs.
 */
import { arriveAtFacility, button, openPickup, picker } from '@/e2e/field/pickup'
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { startServer } from '@/server'
import { TYPING_PAUSE_MS } from './farmers'
import { type Measurement, median } from './measurement'
import { registerBarrels } from './scanning'
import { timeUntil } from './timeUntil'

const BARRELS = 20_000
const RUNS = 7

/** The way to a barrel by its label, on a handset that knows many that could be picked up. */
export async function measurePicker(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0, seed: 'staff' })._unwrapOrThrow()
  const labels = await registerBarrels(server, BARRELS)
  const browser = await openBrowser(await findChromium())
  const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
  const page = await handset.newPage()
  page.setDefaultTimeout(120_000)
  await arriveAtFacility(page)
  await openPickup(page)

  const lists: number[] = []
  const parts: number[] = []
  const numbers: number[] = []
  const field = picker(page).getByRole('textbox', { name: 'Label Number' })
  // The search waits for a pause in typing before it begins, so that pause is taken off the time.
  const search = async (typed: string, first: string) =>
    (await timeUntil(page, first, () => field.fill(typed))) - TYPING_PAUSE_MS
  for (let run = 0; run < RUNS; run++) {
    const card = page.getByRole('button', { name: /empty barrels at the facility/ })
    // The watch has to begin before the tap, so the tap is handed over as an action.
    lists.push(await timeUntil(page, '000001', () => card.tap()))
    // Hundreds of labels hold these two digits.
    parts.push(await search(`${90 + run}`, `0000${90 + run}`))
    // Another barrel in each run, so that no search repeats an earlier one.
    const sought = labels[15_000 + run] ?? ''
    numbers.push(await search(sought, sought))
    // Closes the picker, so that the next run finds the card again.
    await button(page, 'Cancel').tap()
  }
  await browser.close()
  await server.stop()
  return [
    { name: 'the first of 20,000 barrels to pick by hand', figure: median(lists), unit: 'ms' },
    { name: 'some of 20,000 barrels searched by two digits', figure: median(parts), unit: 'ms' },
    { name: 'one of 20,000 barrels searched by its number', figure: median(numbers), unit: 'ms' },
  ]
}
