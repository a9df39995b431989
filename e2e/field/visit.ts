import type { Page } from 'playwright-core'
import { arriveAtFacility, button, noOverlay } from './pickup'

/** Begins a trip: the driver has news of everything and stands between two farmers. */
export async function goToField(page: Page, person?: string) {
  await arriveAtFacility(page, person)
  await button(page, 'Leave').tap()
  await button(page, 'In the Field').tap()
  await button(page, 'Visit Farmer').waitFor()
  await noOverlay(page)
}

export async function visitFarmer(page: Page, name: string) {
  await button(page, 'Visit Farmer').tap()
  await button(page, 'Search by name').tap()
  await page.getByRole('textbox', { name: 'Search by name' }).fill(name)
  await button(page, name).tap()
  await button(page, 'Confirm Farmer').tap()
  await page.getByRole('heading', { name: 'You are at Farmer' }).waitFor()
}

export async function synchronizeInField(page: Page) {
  await button(page, 'More').tap()
  await page.getByRole('menuitem', { name: 'Synchronize' }).tap()
  await button(page, 'Synchronize').tap()
}
