import { expect, journey } from '../harness'
import { barrelsOf, carOf, type KnownBarrel, tap } from './barrels'
import { arriveAtFacility, button, noOverlay, panel, scan, total } from './pickup'

journey('a driver returns empty barrels, and is asked about those that stay in the car', async ({ page, server }) => {
  const inCar = await carOf(server, 'second-driver')
  const [a, b, c, d] = inCar.filter(({ contentsStatus }) => contentsStatus !== 'filled') as KnownBarrel[]
  const filled = inCar.find(({ contentsStatus }) => contentsStatus === 'filled')
  if (!a || !b || !c || !d || !filled) throw new Error('The car of the second driver is not loaded as it was')
  await arriveAtFacility(page, 'second-driver')
  await button(page, 'Return Barrels').tap()
  await page.getByRole('button', { name: 'Unused barrels' }).tap()
  await panel(page).waitFor()
  await noOverlay(page)

  await tap(page, filled)
  await page.getByRole('dialog', { name: 'Barrel cannot be scanned now' }).waitFor()
  await page.keyboard.press('Escape')
  await scan(page, a, b)
  await button(page, 'Confirm Return').tap()
  await page.getByRole('heading', { name: 'There are 2 more empty barrels left in your car' }).waitFor()
  await button(page, 'Back to Scanning').tap()
  await scan(page, c)
  await total(page, '3 barrels').waitFor()
  await button(page, 'Confirm Return').tap()
  await page.getByRole('heading', { name: 'There is 1 more empty barrel left in your car' }).waitFor()
  await button(page, 'Finish Delivery').tap()

  await page.getByRole('heading', { name: 'Which barrels do you want to return?' }).waitFor()
  const places = new Map((await barrelsOf(server)).map(({ id, locationStatus }) => [id, locationStatus]))
  expect([a, b, c, d].map(({ id }) => places.get(id))).toEqual([
    'awaiting-checkin',
    'awaiting-checkin',
    'awaiting-checkin',
    'outside',
  ])
})
