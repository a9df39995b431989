import type { Page } from 'playwright-core'
import type { Screen } from '../harness/Screen'

const DEMO_PASSWORD = 'cocoa-demo'

export const signInForm = <Found>(screen: Screen<Found>) => screen.getByRole('button', { name: 'Log in' })

/** The page comes before all that it needs. */
export const applicationIsThere = (page: Page) => page.waitForFunction(() => 'handset' in globalThis)

/** For the first time, on a handset that stands there. */
export async function openAtFacility(page: Page) {
  await page.goto('/')
  await applicationIsThere(page)
  await page.evaluate(() => handset.position.moveTo())
}

/** The person by the name in front of their address, as in driver@tapro.example. */
export async function signIn(screen: Screen, person = 'driver', password = DEMO_PASSWORD) {
  await screen.getByRole('textbox', { name: 'TAPRO email' }).fill(`${person}@tapro.example`)
  await screen.getByRole('textbox', { name: 'Password' }).fill(password)
  await signInForm(screen).tap()
}

export const greeting = <Found>(screen: Screen<Found>, name: string) =>
  screen.getByRole('heading', { name: `Hello, ${name}!` })

export async function openSettings(page: Page) {
  await page.getByRole('button', { name: 'Menu' }).tap()
  await page.getByRole('button', { name: 'Profile & Settings' }).tap()
}
