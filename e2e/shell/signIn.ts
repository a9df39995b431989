import type { Page } from 'playwright-core'

export const DEMO_PASSWORD = 'cocoa-demo'

export const signInForm = (page: Page) => page.getByRole('button', { name: 'Log in' })

/** The person by the name in front of their address, as in driver@tapro.example. */
export async function signIn(page: Page, person = 'driver', password = DEMO_PASSWORD) {
  await page.getByRole('textbox', { name: 'TAPRO email' }).fill(`${person}@tapro.example`)
  await page.getByRole('textbox', { name: 'Password' }).fill(password)
  await signInForm(page).tap()
}

export const greeting = (page: Page, name: string) => page.getByRole('heading', { name: `Hello, ${name}!` })

export async function openSettings(page: Page) {
  await page.getByRole('button', { name: 'Menu' }).tap()
  await page.getByRole('button', { name: 'Profile & Settings' }).tap()
}
