/*
 * Works the application with key presses in place of touches, and checks where the focus goes.
 * withKeyboard gives a page the Screen interface that signIn and makeTrip take, so these helpers
 * serve here too, with a tap turned into Tab presses and a final key. The first journey makes a
 * whole trip that way and compares the events on the server. The second opens and closes screens,
 * a dialog and a menu, and waits for the focus to land where it should.
 */
import type { Locator, Page } from 'playwright-core'
import { panel, scan } from './field/pickup'
import { makeTrip, planTrip, tripEvents } from './field/trip'
import { expect, journey } from './harness'
import type { Findable, Screen } from './harness/Screen'
import { openAtFacility, signIn } from './shell/signIn'

/** More than any screen has. */
const MOST_STOPS = 200

/** Presses and fills what the Tab key leads to. */
const withKeyboard = (page: Page): Screen => {
  const findable = (found: Locator, key: string): Findable => {
    const goThere = async () => {
      // A trial click waits until the element is visible, still and uncovered but does not click,
      // so the Tab presses do not start on a screen that is still changing.
      await found.click({ trial: true })
      const isThere = () => found.evaluate(part => part === document.activeElement)
      // Looks before each Tab, so an element that already has the focus costs no key press. After
      // 200 presses in vain it throws, or it would go round the screen forever.
      for (let stop = 0; !(await isThere()); stop++) {
        if (stop === MOST_STOPS) throw new Error(`The keyboard does not lead to ${found}`)
        await page.keyboard.press('Tab')
      }
    }
    return {
      waitFor: () => found.waitFor(),
      textContent: () => found.textContent(),
      first: () => findable(found.first(), key),
      last: () => findable(found.last(), key),
      async tap() {
        await goThere()
        await page.keyboard.press(key)
      },
      async fill(text) {
        await goThere()
        // Selects what the field holds, so that the typed text replaces it.
        await page.keyboard.press('ControlOrMeta+A')
        await page.keyboard.type(text)
      },
    }
  }
  return {
    // Space is what checks a radio button or a checkbox; Enter does not.
    getByRole: (role, options) => findable(page.getByRole(role, options), role === 'button' ? 'Enter' : 'Space'),
    getByText: text => findable(page.getByText(text), 'Enter'),
  }
}

journey('a field agent works by keyboard alone, on a small phone', async ({ page, server }) => {
  await page.setViewportSize({ width: 360, height: 568 })
  const screen = withKeyboard(page)
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).tap()
  const trip = await planTrip(server)

  await openAtFacility(page)
  await signIn(screen, 'agent')
  await press('At the Facility')
  await press('Leave')
  await press('In the Field')
  await makeTrip(screen, trip, {
    async scan(...barrels) {
      // Codes are not scanned by key, so the panel has to be there before they arrive.
      await panel(page).waitFor()
      await scan(page, ...barrels)
    },
    network: {
      turnOff: () => page.evaluate(() => handset.network.turnOff()),
      turnOn: () => page.evaluate(() => handset.network.turnOn()),
    },
  })
  // Compares order and number too, so an event sent twice fails as well as a missing one.
  expect(server.control.events().map(({ which }) => which)).toEqual(tripEvents)
})

journey('what opens takes the focus, and the Escape key gives it back to what it came from', async ({ page }) => {
  const screen = withKeyboard(page)
  const press = (name: string) => screen.getByRole('button', { name }).tap()
  // Both conditions must hold for the same element, not just for something inside it.
  const focused = (role: 'button' | 'dialog' | 'main' | 'menuitem', name?: string) =>
    page.getByRole(role, { name }).and(page.locator(':focus')).waitFor()

  await openAtFacility(page)
  await signIn(screen, 'agent')
  await press('At the Facility')
  await press('Pick Up Barrels')
  await focused('main')
  await press('empty barrels at the facility')
  await focused('dialog', 'Manual barrel selection')
  await screen.getByRole('textbox', { name: 'Label Number' }).fill('0')
  await page.keyboard.press('Escape')
  await focused('button', 'empty barrels at the facility')
  await page.keyboard.press('Escape')
  // The screen counts the car anew, and draws its buttons anew.
  await focused('button', 'Pick Up Barrels')

  await press('Menu')
  await press('Profile & Settings')
  await focused('main')
  await press('More')
  await focused('menuitem', 'Reset And Log Out')
  await page.keyboard.press('Enter')
  await page.getByRole('alertdialog', { name: 'Reset And Log Out' }).waitFor()
  await page.keyboard.press('Escape')
  // The dialog was opened from a menu item, yet the focus goes back to the button that opened the
  // menu.
  await focused('button', 'More')
  await page.keyboard.press('Escape')
  await focused('button', 'Menu')
})
