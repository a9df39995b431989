import type { Page } from 'playwright-core'
import type { RunningServer } from '@/server'
import type { Screen } from '../harness/Screen'
import { openAtFacility, signIn } from '../shell/signIn'
import { barrelsOf, canBePickedUp, type KnownBarrel, tap } from './barrels'

/** On the page itself, or on the phone that it shows. */
type PhoneScreen = Pick<Page, 'getByRole' | 'getByText' | 'locator'>

export const button = <Found>(screen: Screen<Found>, name: string) => screen.getByRole('button', { name, exact: true })
export const panel = (page: PhoneScreen) =>
  page.getByRole('status').filter({ hasText: /Scan barrel NFC|Barrel scanned/ })
export const total = (page: PhoneScreen, count: string) => page.getByText(count, { exact: true })
export const inUse = (page: Page, { labelNumber }: KnownBarrel) =>
  page.getByRole('dialog', { name: 'Barrel is currently in use by someone else' }).filter({ hasText: labelNumber })
export const noOverlay = (page: PhoneScreen) =>
  page.locator('[role=dialog][aria-busy=true]').first().waitFor({ state: 'detached' })

export async function arriveAtFacility(page: Page, person?: string) {
  await openAtFacility(page)
  await signIn(page, person)
  await button(page, 'At the Facility').tap()
  await button(page, 'Pick Up Barrels').waitFor()
  await noOverlay(page)
}

export async function openPickup(page: PhoneScreen) {
  await button(page, 'Pick Up Barrels').tap()
  await panel(page).waitFor()
  await noOverlay(page)
}

/** Each must be seen on the panel before the driver goes on to the next lid. */
export async function scan(page: Page, ...barrels: KnownBarrel[]) {
  for (const barrel of barrels) {
    await tap(page, barrel)
    await panel(page).filter({ hasText: barrel.labelNumber }).waitFor()
  }
}

export const picker = (page: PhoneScreen) => page.getByRole('dialog', { name: 'Manual barrel selection' })

/** Finds a barrel by its label, once the card with the barrels that are left is pressed. */
export async function choose(page: PhoneScreen, { labelNumber }: KnownBarrel, typed = labelNumber) {
  await picker(page).getByRole('textbox', { name: 'Label Number' }).fill(typed)
  // The rows move once more when the search has found its own.
  const others = picker(page).getByRole('button', { name: /\d{6}/ }).filter({ hasNotText: typed })
  await others.first().waitFor({ state: 'detached' })
  await picker(page).getByRole('button', { name: labelNumber }).tap()
}

/** On a new day: a page that was closed in the middle of the work may still hold its locks. */
export async function findEmptyBarrels(server: RunningServer, count: number) {
  await server.control.reset()
  return (await barrelsOf(server)).filter(canBePickedUp).slice(0, count) as [KnownBarrel, KnownBarrel, KnownBarrel]
}
