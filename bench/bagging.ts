/*
 * Times two moments of a batch with many bags in the web app: its screen showing them, and its
 * bagging being finished. Each run resets the server, has the batch and its bags recorded there,
 * and opens the batch on a new handset. The times come from the page's own clock and from its
 * record of the `/sync` requests, and the median of the runs is reported.
 */
import type { Locator, Page } from 'playwright-core'
import { batchLabelNumberLabel } from '@/app/components/batches/batchLabelNumberLabel'
import { EntityId } from '@/domain'
import { button, noOverlay } from '@/e2e/field/pickup'
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { findBatch, openBatch } from '@/e2e/hub/batches'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { type RunningServer, startServer } from '@/server'
import { type Measurement, median } from './measurement'
import { recordStories, type Story } from './recordStories'

const BAGS = 20
const RUNS = 3
const OPERATOR = 'operator@tapro.example'

/** A batch that fills many bags: until its screen shows them, and until its bagging is finished. */
export async function measureBagging(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0 })._unwrapOrThrow()
  const browser = await openBrowser(await findChromium())
  const times: { shown: number; finished: number }[] = []
  // A run leaves its batch finished, so the next one needs a reset server, and a new handset that
  // holds nothing from the run before.
  while (times.length < RUNS) {
    await server.control.reset()
    const batch = await fillBags(server)
    const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
    const page = await handset.newPage()
    page.setDefaultTimeout(60_000)
    await openBatch(page, 'operator', batch)
    await button(page, 'Back').last().tap()
    const card = page.getByRole('button', { name: batchLabelNumberLabel(batch.labelNumber) })
    // The order matters: timeToShow opens the batch, and timeToFinish presses buttons on the
    // screen that this leaves behind.
    times.push({ shown: await timeToShow(page, card), finished: await timeToFinish(page) })
    await handset.close()
  }
  await browser.close()
  await server.stop()
  return [
    { name: `a batch with ${BAGS} bags shown`, figure: median(times.map(time => time.shown)), unit: 'ms' },
    { name: `the bagging of ${BAGS} bags finished`, figure: median(times.map(time => time.finished)), unit: 'ms' },
  ]
}

/** Takes a batch from its drying tables into sealed bags. */
async function fillBags(server: RunningServer) {
  const batch = await findBatch(server, 'drying-table')
  const steps: [which: string, payload?: object][] = [
    ['BatchMetricUpdated', { type: 'color', value: 'dark-brown' }],
    ['BatchMetricUpdated', { type: 'smell', value: 'acid' }],
    ['BatchMetricUpdated', { type: 'moisture', value: 7 }],
    ['BatchMovedToBagging'],
  ]
  // One after another, so that the move to bagging reaches the server after the three
  // measurements.
  for (const [which, payload] of steps) {
    await server.control.change({ email: OPERATOR, entityId: batch.id, which, payload })._unwrapOrThrow()
  }
  const stories = Array.from({ length: BAGS }, (_, index): Story[] => {
    // Both ids are made beforehand, because the harvest and the bag name each other in their
    // events.
    const [juteBagId, juteBagHarvestId] = [EntityId().generate(), EntityId().generate()]
    // The same 50 kg go into the harvest, the contents and the total at sealing, so the three
    // agree.
    const share = { batchId: batch.id, grade: batch.grade, weightInGrams: 50_000 }
    return [
      {
        entityType: 'JuteBagHarvest',
        entityId: juteBagHarvestId,
        events: [['JuteBagHarvestRegistered', { ...share, juteBagId }]],
      },
      {
        entityType: 'JuteBag',
        entityId: juteBagId,
        events: [
          ['JuteBagRegistered', { labelNumber: String(900_000 + index) }],
          ['JuteBagContentsAdded', { ...share, juteBagHarvestId }],
          ['JuteBagSealed', { totalWeightInGrams: share.weightInGrams }],
        ],
      },
    ]
  }).flat()
  await recordStories(server, stories)
  return batch
}

/** From the end of the synchronisation, for which every load waits. */
async function timeToShow(page: Page, card: Locator): Promise<number> {
  await card.tap()
  const shownAt = await page.evaluate(
    text =>
      new Promise<number>(resolve => {
        // Looks once per frame from inside the page, so that messages between this process and the
        // browser do not stretch the time.
        const look = () => {
          const isShown = [...document.querySelectorAll('[role=button]')].some(row => row.textContent?.startsWith(text))
          if (isShown) resolve(performance.now())
          else requestAnimationFrame(look)
        }
        look()
      }),
    `Total${BAGS}`,
  )
  // Both times count from the start of the page. With the last exchange ended at 1,800 ms and the
  // row seen at 2,150 ms, the result is 350 ms.
  return shownAt - (await exchanges(page)).reduce((latest, { endedAt }) => Math.max(latest, endedAt), 0)
}

/** Up to the exchange that takes the events to the server. */
async function timeToFinish(page: Page): Promise<number> {
  await noOverlay(page)
  await button(page, 'Finish Bagging').tap()
  await page.getByRole('textbox', { name: 'Foreign matter weight:' }).fill('3')
  await page.getByRole('textbox', { name: 'Defective beans weight:' }).fill('2')
  // Not awaited here: the promise resolves only at the click, so waiting now would block the tap
  // below. The listener captures on the document, and so notes the time before handlers further
  // down the page run.
  const confirmedAt = page.evaluate(
    () =>
      new Promise<number>(resolve =>
        document.addEventListener('click', () => resolve(performance.now()), { capture: true, once: true }),
      ),
  )
  await button(page, 'Confirm').tap()
  await button(page, 'Finish Bagging').waitFor({ state: 'detached' })
  const startedAt = await confirmedAt
  // Entries come in the order of their start, so the first one later than the click is taken.
  // Without one the figure is NaN instead of a false time.
  const next = (await exchanges(page)).find(exchange => exchange.startedAt > startedAt)
  return (next?.startedAt ?? Number.NaN) - startedAt
}

/**
 * Reads the browser's resource timings, which share the clock of `performance.now()` in the same
 * page and can therefore be subtracted from it.
 */
const exchanges = (page: Page) =>
  page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ name }) => name.endsWith('/sync'))
      .map(({ startTime, duration }) => ({ startedAt: startTime, endedAt: startTime + duration })),
  )
