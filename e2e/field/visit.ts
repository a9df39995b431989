/*
 * Brings the handset from the facility to the field and through the steps at a farmer. The helpers
 * build on each other: goToField ends where visitFarmer can begin, and synchronizeInField needs
 * the same screens.
 */
import type { Page } from 'playwright-core'
import type { Screen } from '../harness/Screen'
import { arriveAtFacility, button, noOverlay } from './pickup'

/** Begins a trip: the driver has news of everything and stands between two farmers. */
export async function goToField(page: Page, person?: string) {
  // The facility comes first because the handset gets its data there, before it may lose the
  // network.
  await arriveAtFacility(page, person)
  await button(page, 'Leave').tap()
  await button(page, 'In the Field').tap()
  await button(page, 'Visit Farmer').waitFor()
  await noOverlay(page)
}

export const atFarmer = <Found>(screen: Screen<Found>) => screen.getByRole('heading', { name: 'You are at Farmer' })

export async function visitFarmer(screen: Screen, name: string) {
  await button(screen, 'Visit Farmer').tap()
  await button(screen, 'Search by name').tap()
  await screen.getByRole('textbox', { name: 'Search by name' }).fill(name)
  await button(screen, name).tap()
  await button(screen, 'Confirm Farmer').tap()
  // Without this wait a caller could press a button of the screen that is just closing.
  await atFarmer(screen).waitFor()
}

export async function synchronizeInField(page: Page) {
  await button(page, 'More').tap()
  await page.getByRole('menuitem', { name: 'Synchronize' }).tap()
  // The menu entry only opens the next step, and this button starts the synchronisation. Its end
  // is not awaited, so that callers can act while it runs.
  await button(page, 'Synchronize').tap()
}
