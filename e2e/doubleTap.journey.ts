import type { Locator, Page } from 'playwright-core'
import { expect, journey } from './harness'
import { openSettings, signIn } from './shell/signIn'

/** Gives what touches the place where a button is now, whatever lies there later. */
async function fingerOn(page: Page, button: Locator) {
  // What has just come up takes no touch for a moment.
  await button.waitFor()
  await page.waitForTimeout(400)
  const box = await button.boundingBox()
  if (!box) throw new Error('The button is gone')
  return () => page.touchscreen.tap(box.x + box.width / 4, box.y + box.height / 2)
}

journey('a double tap presses what it was meant for, and not what lies under it', async ({ page }) => {
  await page.goto('/kit')
  await page.getByRole('button', { name: 'More' }).first().tap()
  const tap = await fingerOn(page, page.getByRole('menuitem', { name: 'Reset the trip' }))
  const whatLiesUnderIt = page.getByRole('dialog')

  await tap()
  await tap()
  await page.getByText('Answer: reset').waitFor()
  await page.waitForTimeout(400)
  expect(await whatLiesUnderIt.isVisible()).toBe(false)

  // The button that it would have pressed.
  await tap()
  await whatLiesUnderIt.waitFor()
})

journey('a double tap on "Back" goes back once', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await openSettings(page)
  await page.getByRole('button', { name: 'Change Password' }).tap()
  const tap = await fingerOn(page, page.getByRole('button', { name: 'Back' }).last())

  await tap()
  await tap()
  await page.waitForTimeout(400)
  expect(await page.getByRole('button', { name: 'Log Out' }).isVisible()).toBe(true)
})
