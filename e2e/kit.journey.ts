import { expect, journey } from './harness'

journey('a list in a sheet takes the room down to the buttons, also with one row', async ({ page }) => {
  await page.goto('/kit')
  await page.getByRole('button', { name: 'List' }).first().tap()
  const sheet = page.getByRole('dialog', { name: 'Farmers' })
  const select = sheet.getByRole('button', { name: 'Select' })
  // Until it has risen.
  await select.click({ trial: true })
  const [sheetBox, buttonBox] = [await sheet.boundingBox(), await select.boundingBox()]
  if (!sheetBox || !buttonBox) throw new Error('The sheet is gone')
  expect(sheetBox.height).toBeGreaterThan(800)
  expect(sheetBox.y + sheetBox.height - buttonBox.y - buttonBox.height).toBe(16)
})
