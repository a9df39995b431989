/*
 * Picks barrels from a list by their labels, as a driver does when a tag can't be read. The main
 * journey goes through a failed search, a damaged tag and a barrel taken off again, then compares
 * the outcome with the server; the other checks the layout on a short screen.
 */
import type { Page } from 'playwright-core'
import { expect, journey } from '../harness'
import { barrelsOf } from './barrels'
import { arriveAtFacility, button, choose, findEmptyBarrels, openPickup, panel, picker, scan, total } from './pickup'

const barrelsLeft = (page: Page) => page.getByRole('button', { name: /empty barrels? at the facility/ })

/** The database refuses the next search in it, and only that. */
const spoilNextSearch = (page: Page) =>
  page.evaluate(() => {
    // Kept so that the first search can put it back: the retry then reaches the database
    // unchanged.
    const { postMessage } = Worker.prototype
    Worker.prototype.postMessage = function (message) {
      const isSearch = message.statements?.some(({ sql }: { sql: string }) => sql.includes(' LIKE '))
      if (isSearch) Worker.prototype.postMessage = postMessage
      // No column has this name, so the database itself reports the error. Other messages pass
      // through as they are.
      postMessage.call(this, isSearch ? { ...message, statements: [{ sql: 'SELECT nothing', values: [] }] } : message)
    }
  })

journey('barrels with tags that can’t be read are picked by their labels', async ({ page, server }) => {
  const [scanned, picked, damaged] = await findEmptyBarrels(server, 3)
  await arriveAtFacility(page)
  await openPickup(page)
  // The number before any of the three is scanned, picked or reported; the later check counts down
  // from it.
  const count = Number.parseInt(await barrelsLeft(page).innerText(), 10)
  await scan(page, scanned)

  await barrelsLeft(page).tap()
  await spoilNextSearch(page)
  // Digits from within the label: 004711 gives 71, so the search has to match in the middle too.
  const typed = picked.labelNumber.slice(-3, -1)
  await picker(page).getByRole('textbox', { name: 'Label Number' }).fill(typed)
  await picker(page).getByRole('alert').getByText('Failed to load barrels').waitFor()
  expect(await button(page, 'Select').isDisabled()).toBe(true)
  await button(page, 'Retry').tap()
  await choose(page, picked, typed)
  await button(page, 'Select').tap()
  await panel(page).filter({ hasText: picked.labelNumber }).waitFor()

  await barrelsLeft(page).tap()
  await choose(page, damaged)
  await page.getByRole('switch', { name: 'Report Tag Damage' }).tap()
  await button(page, 'Select').tap()
  await page.getByText('Tag reported as damaged. The barrel cannot be picked up.').waitFor()
  // All three have left the list: with 10 at first, 7 remain. Only two join the pickup, as the
  // total below shows.
  await barrelsLeft(page)
    .filter({ hasText: `${count - 3}` })
    .waitFor()
  await total(page, '2 barrels').waitFor()

  // Chosen once more, a listed barrel can be taken off.
  await barrelsLeft(page).tap()
  await choose(page, scanned)
  await button(page, 'Select').tap()
  await button(page, 'Unscan').tap()
  await total(page, '1 barrel').waitFor()
  await button(page, 'Confirm Pickup').tap()
  await page.getByRole('heading', { name: '1 Barrel Picked Up' }).waitFor()

  // Looked up by id, so the order of the server's list doesn't matter.
  const known = new Map((await barrelsOf(server)).map(barrel => [barrel.id, barrel]))
  // The first barrel was taken off and the third reported, so only the second is on its way.
  expect([scanned, picked, damaged].map(({ id }) => known.get(id))).toMatchObject([
    { rfidTagStatus: 'OK', location: { type: 'facility' } },
    { rfidTagStatus: 'OK', location: { type: 'transit' } },
    { rfidTagStatus: 'Failed', location: { type: 'facility' } },
  ])
})

journey('the barrel that was chosen stays in sight on a short phone', async ({ page }) => {
  await arriveAtFacility(page)
  // Shrunk before the picker opens, so that it is laid out for the small screen from the start.
  await page.setViewportSize({ width: 360, height: 568 })
  await openPickup(page)
  await barrelsLeft(page).tap()
  const lowest = picker(page).getByRole('button', { name: /\d{6}/ }).nth(4)
  await lowest.tap()
  const question = page.getByRole('switch', { name: 'Report Tag Damage' })
  await question.waitFor()
  // How far the row reaches below the top of the question: a row from 300 to 356 with the question
  // at 340 gives 16, which is too much. Zero or less means that the row is in full sight.
  const overlap = async () => {
    const [row, below] = [await lowest.boundingBox(), await question.boundingBox()]
    return row && below && row.y + row.height - below.y
  }
  // Polled because the layout may still be moving after the question appears.
  await expect.poll(overlap).toBeLessThanOrEqual(0)
})
