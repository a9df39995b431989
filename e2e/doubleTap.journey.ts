import { journey } from './harness'

journey('a double tap presses what it was meant for, and not what lies under it', async ({ page }) => {
  await page.goto('/kit')
  await page.getByRole('button', { name: 'More' }).first().tap()
  const box = await page.getByRole('menuitem', { name: 'Reset the trip' }).boundingBox()
  if (!box) throw new Error('The menu did not open')
  const tap = () => page.touchscreen.tap(box.x + box.width / 4, box.y + box.height / 2)
  const lookForSatellites = page.getByRole('dialog', { name: 'Finding satellites...' })

  await page.waitForTimeout(300)
  await tap()
  await tap()
  await page.getByText('Answer: reset').waitFor()
  await page.waitForTimeout(300)
  if (await lookForSatellites.isVisible()) throw new Error('The second tap went through')

  // The button that it would have pressed.
  await tap()
  await lookForSatellites.waitFor()
})
