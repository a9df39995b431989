/*
 * Checks the ways a sign-in can go: a wrong password, no network, a failing server, a role without
 * screens and a profile that comes late. A message is awaited first, and only then is it checked
 * that another one is absent, because `isVisible` answers at once without waiting.
 */
import { expect, journey } from '../harness'
import { greeting, signIn, signInForm } from './signIn'

journey('a driver signs in, after a mistake in the password', async ({ page }) => {
  await page.goto('/')
  await signIn(page, 'driver', 'cacao-demo')
  await page.getByText('Invalid email or password').waitFor()
  // Only the password was wrong, so the email must still be in its field.
  expect(await page.getByRole('textbox', { name: 'TAPRO email' }).inputValue()).toBe('driver@tapro.example')

  await signIn(page)
  await greeting(page, 'Samuel').waitFor()
  await page.getByText('Last synchronization: never').waitFor()
  await page.getByRole('button', { name: 'In the Field' }).tap()
  // A driver who has never synchronized is not let into the field and is sent to the facility
  // first.
  await page.getByRole('status').filter({ hasText: 'Data Synchronization Required\nPlease visit' }).waitFor()
})

journey('without a network or a server the form says so, and keeps what was typed', async ({ page, server }) => {
  await page.goto('/')
  await page.getByRole('textbox', { name: 'Password' }).fill('c')
  // The fonts must be there before the network goes, as they couldn't be fetched afterwards.
  await page.evaluate(() => document.fonts.ready)
  await page.context().setOffline(true)
  await signIn(page)
  await page.getByText('No internet connection').waitFor()
  // Being offline must not be mistaken for a wrong password.
  expect(await page.getByText('Invalid email or password').isVisible()).toBe(false)

  await page.context().setOffline(false)
  server.control.troubles.add({ path: 'signin', status: 500, times: 6 })
  // Nothing is typed again from here on, so reaching the greeting at the end proves that the form
  // kept its input.
  await signInForm(page).tap()
  await page.getByText('Could not log in. Please try again.').waitFor()
  expect(await page.getByText('Invalid email or password').isVisible()).toBe(false)
  // The failures are limited in number, so a later attempt gets through.
  await signInForm(page).tap()
  await greeting(page, 'Samuel').waitFor()
})

// The password is right here: the account itself is refused, on a page of its own instead of a
// message in the form.
journey('a role without screens leads back to the form', async ({ page }) => {
  await page.goto('/')
  await signIn(page, 'accountant')
  await page.getByRole('heading', { name: 'You can’t log in' }).waitFor()
  await page.getByRole('button', { name: 'Back to log in' }).tap()
  await signInForm(page).waitFor()
})

journey('whoever signs in on a bad line begins at once, and their profile follows', async ({ page, server }) => {
  await page.goto('/')
  server.control.troubles.add({ path: 'users/me', status: 503, times: 100 })
  await signIn(page, 'second-driver')
  // Without a profile there is no name to greet with, but the home screen must open all the same.
  await page.getByRole('heading', { name: 'Hello!' }).waitFor()
  server.control.troubles.clear()
  // The name appears without a reload or a tap, so the application has to go on asking for the
  // profile by itself.
  await greeting(page, 'Martin').waitFor()
})
