/*
 * Checks that the hub's home keeps up with the server, and how it behaves when the server fails.
 * One journey changes barrels behind the open page and refreshes; the other makes every sync fail,
 * leaves the home and returns, and answers the question that appears in both ways. Both start from
 * a home that has finished loading.
 */
import type { Page } from 'playwright-core'
import { carOf } from '../field/barrels'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { openAtFacility, openSettings, signIn } from '../shell/signIn'

const openHome = async (page: Page) => {
  await openAtFacility(page)
  await signIn(page, 'operator')
  await page.getByText(/Barrels On Site/).waitFor()
  await noOverlay(page)
}

/**
 * Reads the leading digits of the card's text, so the number has to come first; a text that starts
 * otherwise gives NaN.
 */
const countOn = async (page: Page, card: RegExp) =>
  Number.parseInt(await page.getByRole('button', { name: card }).innerText(), 10)

journey('barrels that a colleague brings show on the open home', async ({ page, server }) => {
  await openHome(page)
  const before = await countOn(page, /Need to be checked in/)
  const brought = (await carOf(server, 'driver')).filter(({ contentsStatus }) => contentsStatus === 'filled')
  for (const { id: entityId } of brought) {
    const email = 'driver@tapro.example'
    await server.control.change({ email, entityId, which: 'BarrelDeliveredToFacility' })._unwrapOrThrow()
  }
  await button(page, 'Refresh').tap()
  await expect.poll(() => countOn(page, /Need to be checked in/)).toBe(before + brought.length)
  // With a single barrel, a count that rises by one per refresh would pass as well.
  expect(brought.length).toBeGreaterThan(1)
})

journey('with the server away, one question stands for all tabs', async ({ page, server }) => {
  await openHome(page)
  // Both tabs are opened while the server still answers, so each could raise a question of its own
  // later.
  await page.getByRole('tab', { name: 'Storage' }).tap()
  await page.getByRole('radio', { name: 'Jute Bags' }).waitFor()
  await noOverlay(page)
  await page.getByRole('tab', { name: 'Barrels' }).tap()
  const question = page.getByRole('alertdialog')
  const comeBack = async () => {
    await openSettings(page)
    await button(page, 'Back').last().tap()
    await question.waitFor()
    expect(await question.count()).toBe(1)
  }

  server.control.troubles.add({ path: '/sync', status: 503, times: 1000 })
  await comeBack()
  await button(page, 'Cancel').tap()
  await question.waitFor({ state: 'detached' })
  await page.getByText(/Barrels On Site/).waitFor()
  await noOverlay(page)

  await comeBack()
  // The trouble has to go before Retry, or the new attempt would fail like the last.
  server.control.troubles.clear()
  await button(page, 'Retry').tap()
  await question.waitFor({ state: 'detached' })
  await noOverlay(page)
  await page.getByText(/Barrels On Site/).waitFor()
})
