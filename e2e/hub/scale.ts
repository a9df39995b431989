/*
 * Brings a delivered harvest through the hub's check-in: find it on the server, open the scale for
 * it, weigh its barrels, confirm. The steps build on each other, since weigh needs the panel that
 * openScale waits for.
 */
import type { Page } from 'playwright-core'
import type { RunningServer } from '@/server'
import { type KnownBarrel, tap } from '../field/barrels'
import { button, noOverlay, panel } from '../field/pickup'
import { harvestsOf, openCard, openHubWork } from './harvests'

export const findDelivered = async (server: RunningServer, count: number) => {
  // The number of barrels must match exactly; of several such harvests the first is taken.
  const harvest = (await harvestsOf(server)).find(
    ({ status, barrels }) => status === 'awaiting-checkin' && barrels.length === count,
  )
  if (!harvest) throw new Error(`No harvest with ${count} barrels awaits its check-in`)
  return harvest
}

export const openScale = async (page: Page, harvest: RegExp) => {
  await openHubWork(page, 'operator', /Need to be checked in/)
  await openCard(page, /Need to be weighed/)
  // More than one harvest may fit the pattern, and the first is weighed.
  await page.getByRole('radio', { name: harvest }).first().tap()
  await button(page, 'Proceed to Weighing').tap()
  await panel(page).waitFor()
  await noOverlay(page)
}

export const weigh = async (page: Page, barrel: KnownBarrel, kilograms: string) => {
  await tap(page, barrel)
  await page.getByRole('textbox', { name: 'Gross:' }).fill(kilograms)
}

export const checkIn = async (page: Page) => {
  await button(page, 'Confirm Check In').tap()
  await page.getByRole('tab', { name: 'Barrels' }).waitFor()
}
