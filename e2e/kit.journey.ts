/*
 * Scrolls a long list of barrels past a failed load, and checks before and after that the Select
 * button keeps its distance from the lower edge of the sheet.
 */
import { expect, journey } from './harness'

journey('a long list in a sheet goes on after a failure, above its buttons', async ({ page }) => {
  await page.goto('/kit')
  await page.getByRole('button', { name: 'Barrels' }).first().tap()
  const sheet = page.getByRole('dialog', { name: 'Barrels' })
  const select = sheet.getByRole('button', { name: 'Select' })
  const bottomOf = async (found: typeof sheet) => {
    const { y, height } = (await found.boundingBox()) ?? { y: 0, height: 0 }
    return y + height
  }
  // Until the sheet has risen.
  await select.click({ trial: true })
  expect((await bottomOf(sheet)) - (await bottomOf(select))).toBe(16)

  await sheet.getByText('Barrel 20', { exact: true }).scrollIntoViewIfNeeded()
  await sheet.getByRole('button', { name: 'Retry' }).tap()
  await sheet.getByText('Barrel 40', { exact: true }).scrollIntoViewIfNeeded()
  await sheet.getByText('Barrel 45', { exact: true }).scrollIntoViewIfNeeded()
  // The same 16 pixels as before: the longer list has to scroll inside the sheet and not push the
  // button down.
  expect((await bottomOf(sheet)) - (await bottomOf(select))).toBe(16)
})
