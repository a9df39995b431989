/*
 * Counts the barrels outside a facility from the server's data, then checks that the agent's list
 * shows the same totals, first for all of them and then for those in transit.
 */
import { expect, journey } from '../harness'
import { greeting, openAtFacility, signIn } from '../shell/signIn'
import { barrelsOf } from './barrels'

journey('a field agent sees who has the barrels that are away', async ({ page, server }) => {
  const away = (await barrelsOf(server)).filter(({ location }) => location.type !== 'facility')
  const inCars = away.filter(({ location }) => location.type === 'transit')
  // The text awaited at the end is in the plural, so the check only makes sense with two or more
  // barrels on the road.
  expect(inCars.length).toBeGreaterThan(1)

  await openAtFacility(page)
  await signIn(page, 'agent')
  await greeting(page, 'Clarisse').waitFor()
  await page.getByRole('button', { name: 'Menu' }).tap()
  await page.getByRole('button', { name: 'Barrels Off Site' }).tap()
  await page.getByText(`${away.length} Barrels Off Site`).waitFor()

  await page.getByRole('radio', { name: 'In Transit' }).tap()
  await page.getByText(`${inCars.length} barrels in transit`).waitFor()
})
