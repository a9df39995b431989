/*
 * Steps for the NFC tag screens, which journeys string together: open a list, register a barrel,
 * write its tag, confirm. Nothing is remembered between calls, so each step relies on the screen
 * that the one before it left open. Steps that end with noOverlay let the next tap follow at once.
 */
import type { Page } from 'playwright-core'
import type { SimulatedTag } from '@/app/platform/simulated/nfc'
import { button, noOverlay } from '../field/pickup'
import type { Screen } from '../harness/Screen'
import { openAtFacility, signIn } from '../shell/signIn'

/**
 * Without "exact", Playwright would also accept a heading that merely contains the name.
 */
export const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })
export const dialog = (page: Page, name: string) => page.getByRole('alertdialog', { name })
/** By the beginning of its label. */
export const row = (page: Page, label: string) =>
  page.getByRole('button', { name: label }).filter({ hasText: /OK|Pend|Dam/ })

export async function openMenu(page: Page, item: string) {
  await button(page, 'Menu').tap()
  await button(page, item).tap()
  await noOverlay(page)
}

/**
 * The kind serves twice: "Barrels" is the button to tap and, as "NFC: Barrels", the heading to
 * wait for.
 */
export async function openTags(page: Page, person: string, kind: 'Barrels' | 'Tumblers' | 'Drying Tables') {
  await openAtFacility(page)
  await signIn(page, person)
  await openMenu(page, 'Manage NFC tags')
  await button(page, kind).tap()
  await heading(page, `NFC: ${kind}`).waitFor()
  await noOverlay(page)
}

/**
 * Needs somebody signed in already, and does not wait for the list to appear.
 */
export async function openBarrelTags(screen: Screen) {
  await button(screen, 'Menu').tap()
  await button(screen, 'Manage NFC tags').tap()
  await button(screen, 'Barrels').tap()
}

/**
 * Does not wait for an outcome, so it serves both a registration that succeeds and one that is
 * refused.
 */
export async function registerBarrel(screen: Screen, labelNumber: string) {
  await button(screen, 'Register New Barrel').tap()
  await screen.getByRole('textbox', { name: 'Label Number:' }).fill(labelNumber)
  await screen.getByRole('radio', { name: 'Small' }).tap()
  await button(screen, 'Register').tap()
}

/** Holds the handset to a tag, and tells whether that was read, written or missed. */
export const hold = (page: Page, tag: SimulatedTag) => page.evaluate(tag => handset.nfc.tap(tag), tag)

/**
 * Gives the first blank tag by its uid alone. If there is none, the uid is undefined and nothing
 * is thrown here.
 */
export const findBlankTag = async (page: Page): Promise<SimulatedTag> => {
  const [tag] = await page.evaluate(() => handset.nfc.findTags('Blank'))
  return { uid: tag?.uid }
}

/** On the screen that writes: has a tag checked, and then written. */
export async function writeTag(page: Page, tag: SimulatedTag) {
  // Neither hold's result is looked at: whether the writing worked shows only in the dialog that
  // the caller waits for.
  await hold(page, tag)
  await button(page, 'Yes').tap()
  await hold(page, tag)
}

export async function finishWriting(page: Page) {
  await dialog(page, 'NFC tag written successfully').waitFor()
  await button(page, 'OK').tap()
  await noOverlay(page)
}
