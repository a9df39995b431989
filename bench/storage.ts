/*
 * Fills a hub with sealed jute bags and times three steps on one page: the list of storages, the
 * list of bags and the search for one bag. The bags are sent to the server before the handset
 * signs in, so they are there when it loads. A watcher in the page takes the times, and its clock
 * starts differently for each step. The page is reloaded after each run, so that the next one
 * loads the lists anew.
 */
import type { Page } from 'playwright-core'
import { EntityId, type JuteBagsStorage } from '@/domain'
import { entitiesOf } from '@/e2e/harness/entitiesOf'
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { signIn } from '@/e2e/shell/signIn'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { type RunningServer, startServer } from '@/server'
import { type Measurement, median } from './measurement'
import { recordStories, type Story } from './recordStories'

const BAGS = 5_000
const RUNS = 5
const FIRST_BAG = '000001'
/**
 * Has to lie within the bags that are made, 000001 to 005000.
 */
const SOUGHT_BAG = '004321'

/** The lists of a hub with many jute bags, from the start of their load. */
export async function measureStorage(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0 })._unwrapOrThrow()
  await fillStorages(server)
  const browser = await openBrowser(await findChromium())
  const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
  const page = await handset.newPage()
  page.setDefaultTimeout(60_000)
  await page.goto('/')
  await signIn(page, 'operator')

  const times: { storages: number; juteBags: number; search: number }[] = []
  while (times.length < RUNS) {
    // Not awaited yet: the watcher has to be in the page before the tap brings up the overlay.
    const storages = timeUntil(page, ' filled', 'overlay')
    await page.getByRole('tab', { name: 'Storage' }).tap()
    const measured = { storages: await storages, juteBags: 0, search: 0 }
    // Here the watcher itself clicks the choice of that name, so there is nothing to do in
    // between.
    measured.juteBags = await timeUntil(page, FIRST_BAG, 'Jute Bags')
    const search = timeUntil(page, SOUGHT_BAG, 'input')
    // Typed key by key; each key sets the clock back, so the time of typing does not count.
    await page.getByRole('textbox', { name: 'Number' }).pressSequentially(SOUGHT_BAG)
    measured.search = await search
    times.push(measured)
    await page.reload()
  }
  await browser.close()
  await server.stop()
  return [
    { name: 'the storages of 5,000 jute bags', figure: median(times.map(time => time.storages)), unit: 'ms' },
    { name: '5,000 jute bags listed', figure: median(times.map(time => time.juteBags)), unit: 'ms' },
    { name: 'one of 5,000 jute bags searched', figure: median(times.map(time => time.search)), unit: 'ms' },
  ]
}

/** Sealed bags, spread over the storages. */
async function fillStorages(server: RunningServer) {
  const storages = await entitiesOf<JuteBagsStorage>(server, 'JuteBagsStorage')
  const batchId = EntityId().generate()
  // Bag 0 gets the label 000001 and goes to the first storage; the remainder of the division deals
  // the others out in turn. The order of the events matters, because the first one creates the
  // bag.
  const stories = Array.from({ length: BAGS }, (_, index): Story => {
    const share = { juteBagHarvestId: EntityId().generate(), batchId, grade: 'premium', weightInGrams: 50_000 }
    return {
      entityType: 'JuteBag',
      entityId: EntityId().generate(),
      events: [
        ['JuteBagRegistered', { labelNumber: String(index + 1).padStart(6, '0') }],
        ['JuteBagContentsAdded', share],
        ['JuteBagSealed', { totalWeightInGrams: 50_000 }],
        ['JuteBagMovedToStorage', { juteBagsStorageId: storages[index % storages.length]?.id }],
      ],
    }
  })
  await recordStories(server, stories)
}

/**
 * Until the text is drawn. The clock starts when the overlay of the synchronisation goes, with the last key that is
 * typed, or with a tap on the choice of this name.
 */
const timeUntil = (page: Page, text: string, start: string): Promise<number> =>
  page.evaluate(
    ([text, start]) =>
      new Promise<number>(resolve => {
        // With the overlay there is no starting time until it has gone.
        let startedAt = start === 'overlay' ? Number.NaN : performance.now()
        const isBusy = () => document.querySelector('[role=dialog][aria-busy=true]') !== null
        let wasBusy = false
        const restart = () => {
          startedAt = performance.now()
        }
        const look = () => {
          if (start === 'overlay') {
            // Only the change from busy to not busy starts the clock, so the moments before the
            // overlay appears do not count as its end.
            if (wasBusy && !isBusy()) restart()
            wasBusy = isBusy()
          }
          const rows = [...document.querySelectorAll('[role=button]')]
          // Rows that are already there beneath the overlay do not count, since nobody can use
          // them yet.
          if (!rows.some(row => row.textContent?.includes(text ?? '')) || (start === 'overlay' && isBusy())) return
          observer.disconnect()
          document.removeEventListener('input', restart)
          // Waits for the next frame, so that the time comes close to the drawing and not just to
          // the change in the document.
          requestAnimationFrame(() => resolve(performance.now() - startedAt))
        }
        const observer = new MutationObserver(look)
        observer.observe(document.body, { subtree: true, childList: true, characterData: true })
        // Listens in the capture phase, so the clock starts before the field's own handlers do
        // their work.
        if (start === 'input') document.addEventListener('input', restart, true)
        // Compares the whole text, so a choice that merely contains the name is not clicked. The
        // observer is already running by then.
        const choice = [...document.querySelectorAll<HTMLElement>('[role=radio]')].find(
          radio => radio.textContent === start,
        )
        choice?.click()
      }),
    [text, start] as const,
  )
