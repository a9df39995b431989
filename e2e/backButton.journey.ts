/*
 * Stacks three layers on the kit page and takes them away one by one with the back button.
 */
import { expect, journey } from './harness'

journey("the phone's own back button closes what is open from the top and stays on the page", async ({ page }) => {
  await page.goto('/kit')
  const open = (name: string) => page.getByRole('button', { name, exact: true }).first().tap()
  const sheet = page.getByRole('dialog', { name: 'Barrel scanned twice' })
  const dialog = page.getByRole('alertdialog', { name: 'Log out?' })
  const question = page.getByRole('alertdialog', { name: /Could not synchronize/ })
  await open('Sheet')
  await open('Ask')
  await open('Log out')

  // The reverse of the order in which they opened. Each must be gone before the next press, or two
  // presses could meet the same layer.
  for (const top of [question, dialog, sheet]) {
    await top.waitFor()
    await page.goBack()
    await top.waitFor({ state: 'detached' })
  }
  expect(new URL(page.url()).pathname).toBe('/kit')
})
