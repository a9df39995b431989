/*
 * Checks the list of batches against the server: which ones are shown, in which order, and how the
 * list recovers when a read fails. `movesTo` gives the expected times by label, `labelsOn` the
 * labels that are on the screen, and the journeys compare the two. The last journey opens a batch
 * by its code instead of its card.
 */
import type { Page } from 'playwright-core'
import { batchLabelNumberLabel } from '@/app/components/batches/batchLabelNumberLabel'
import { BatchId } from '@/domain'
import type { RunningServer } from '@/server'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { breakStore } from '../harness/breakStore'
import { entitiesOf } from '../harness/entitiesOf'
import { openAtFacility, signIn } from '../shell/signIn'
import { chooseInMenu, findBatch } from './batches'
import { registerFinishedBatches } from './finishedBatches'

const cards = (page: Page) => page.getByRole('button', { name: / — / })
/**
 * Cuts the label out of the text of a card, such as "04 — 2024-05-01". A card without one gives
 * undefined, which then matches no batch.
 */
const labelsOn = async (page: Page) =>
  (await cards(page).allTextContents()).map(text => /\d\d — \d{4}-\d\d-\d\d/.exec(text)?.[0])

const openBatches = async (page: Page) => {
  await openAtFacility(page)
  await signIn(page, 'operator')
  await page.getByRole('tab', { name: 'Batches' }).tap()
  // Reading and counting cards does not wait for them, so the first card must be there before a
  // journey goes on.
  await cards(page).first().waitFor()
  await noOverlay(page)
}
const choose = (page: Page, name: string) => page.getByRole('radio', { name }).tap()

type StoredBatch = {
  id: string
  labelNumber: string
  location: { type: string }
  locationChangedAt: { datetime: string }
}

/** When the batches in some places were moved there, by their labels. */
const movesTo = async (server: RunningServer, ...places: string[]) =>
  new Map(
    (await entitiesOf<StoredBatch>(server, 'Batch'))
      .filter(({ location }) => places.includes(location.type))
      .map(({ labelNumber, locationChangedAt }) => [batchLabelNumberLabel(labelNumber), locationChangedAt.datetime]),
  )

journey('an operator sees where each batch is, and on which tables', async ({ page, server }) => {
  // Compares times and not labels, since batches moved at the same moment may stand in either
  // order. A card from another place maps to undefined and a missing card shortens the list, so
  // both fail. Returns how many batches were expected.
  const seeAll = async (...places: string[]) => {
    const moves = await movesTo(server, ...places)
    const latestFirst = [...moves.values()].sort().reverse()
    // Polled, because the old cards may still be there right after a filter was chosen.
    await expect.poll(async () => (await labelsOn(page)).map(label => moves.get(label ?? ''))).toEqual(latestFirst)
    return moves.size
  }
  await openBatches(page)
  await seeAll('tumbler', 'drying-table', 'bagging')
  const tables = page.getByText(/^Drying tables?:/)
  // Without a filter no card names its tables, not even that of a batch which is drying.
  expect(await tables.count()).toBe(0)

  for (const [chip, place, named] of [
    ['Drying', 'drying-table', /^Drying tables: \d\d \(Full\), \d\d \(1\/2\)$/],
    ['Bagging', 'bagging', /^Drying tables?: \d\d(, \d\d)*$/],
    ['In Fermentation', 'tumbler', undefined],
  ] as const) {
    await choose(page, chip)
    const count = await seeAll(place)
    // Under "Drying" and "Bagging" every card must name its tables, under "In Fermentation" none.
    // In that last case the loop below has no texts to go through, so the missing pattern is not
    // used.
    await expect.poll(() => tables.count()).toBe(named ? count : 0)
    for (const text of await tables.allTextContents()) expect(text).toMatch(named as RegExp)
  }
})

journey('finished batches are read to the oldest, also after a page that failed', async ({ page, server }) => {
  // There must be more finished batches than the first page holds, or the oldest would be there
  // without a second read. The last label returned is taken for the oldest.
  const oldest = (await registerFinishedBatches(server, 31)).at(-1)
  await openBatches(page)
  const failed = page.getByRole('alert').filter({ hasText: 'Failed to load the list' })
  const mendList = await breakStore(page, 'locationChangedAt')
  await choose(page, 'Finished')
  await failed.waitFor()
  expect(await cards(page).count()).toBe(0)
  await mendList()
  // Broken again before "Retry", in a way that lets the first page through and stops only the one
  // after it.
  const mendPages = await breakStore(page, 'OFFSET')
  await button(page, 'Retry').tap()
  await cards(page).first().waitFor()

  const scrollToEnd = () => cards(page).last().scrollIntoViewIfNeeded()
  // Each try scrolls again, because the last card has to come into view for more to be read, and
  // it may have changed since.
  await expect.poll(() => scrollToEnd().then(() => failed.count())).toBe(1)
  expect(await labelsOn(page)).not.toContain(oldest)
  await mendPages()
  await button(page, 'Retry').tap()
  await failed.waitFor({ state: 'detached' })
  // With every page that arrives another card is the last, so this goes on scrolling until the
  // oldest one is at the end.
  await expect.poll(() => scrollToEnd().then(async () => (await labelsOn(page)).at(-1))).toBe(oldest)
})

journey('a batch is opened by its printed code, and no unknown one', async ({ page, server }) => {
  const batch = await findBatch(server, 'bagging')
  await openBatches(page)
  await chooseInMenu(page, 'Scan QR Code')
  const show = (id: string) => page.evaluate(code => handset.codes.showCode(code), `Batch:${id}`)
  // The new id has the right form but belongs to no batch. The scanner stays open after the alert,
  // so the next code is read without going through the menu again.
  await show(BatchId.generate())
  await page.getByRole('alert').filter({ hasText: 'No such batch in this facility' }).waitFor()
  await show(batch.id)
  await page.getByRole('heading', { name: batchLabelNumberLabel(batch.labelNumber) }).waitFor()
})
