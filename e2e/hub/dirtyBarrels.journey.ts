/*
 * Washes two barrels in one go, one read by its tag and one picked from the list, while requests
 * to the server fail or are late. The server must then have exactly these two as available.
 */
import { barrelsOf, type KnownBarrel, tap } from '../field/barrels'
import { button, choose, noOverlay, panel, scan } from '../field/pickup'
import { expect, journey } from '../harness'
import { openHubWork } from './harvests'

journey('washed barrels go back to the pickup zone, also one without a readable tag', async ({ page, server }) => {
  const waiting = (await barrelsOf(server)).filter(({ locationStatus }) => locationStatus === 'awaiting-cleaning')
  const [scanned, picked, ...others] = waiting as [KnownBarrel, KnownBarrel, ...KnownBarrel[]]
  await openHubWork(page, 'operator', /Need to be cleaned/)
  await button(page, 'Mark as clean').tap()
  await panel(page).waitFor()
  await noOverlay(page)
  // Added just before the tap, so that this barrel meets the failure. The same barrel is scanned
  // again afterwards, and the failed try must not prevent that.
  server.control.troubles.add({ path: '/locks', status: 503 })
  await tap(page, scanned)
  await page.getByText('Could not synchronize: check your Internet connection').waitFor()
  await scan(page, scanned)
  await page.getByRole('button', { name: /barrels? to clean/ }).tap()
  await choose(page, picked)
  await button(page, 'Select').tap()
  await panel(page).filter({ hasText: picked.labelNumber }).waitFor()
  // Nobody waits long for the news of a server that is silent.
  server.control.troubles.add({ path: '/sync', lateByMs: 60_000 })
  await button(page, 'Mark as Clean').tap()
  await page.getByRole('tab', { name: 'Barrels' }).waitFor()

  const places = new Map((await barrelsOf(server)).map(({ id, locationStatus }) => [id, locationStatus]))
  expect([scanned, picked].map(({ id }) => places.get(id))).toEqual(['available', 'available'])
  // The barrels that were not chosen must still be waiting. The expected list is made from
  // `others`, so it fits however many there are.
  expect(others.map(({ id }) => places.get(id))).toEqual(others.map(() => 'awaiting-cleaning'))
})
