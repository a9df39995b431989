/*
 * Checks the settings screen: changing the role, the password and the photo. Each journey signs in
 * as a person suited to it and starts from the open settings. Refusals are provoked before the
 * accepted input, so one journey covers both the messages and the success.
 */
import type { Page } from 'playwright-core'
import { expect, journey } from '../harness'
import { greeting, openSettings, signIn } from './signIn'

async function openSettingsAs(page: Page, person: string) {
  await page.goto('/')
  await signIn(page, person)
  await openSettings(page)
}

journey('a person with two roles changes from the one to the other', async ({ page }) => {
  await openSettingsAs(page, 'both')
  // The button bears the name of the current role and opens the choice of roles.
  await page.getByRole('button', { name: 'Driver' }).tap()
  await page.getByRole('menuitemradio', { name: 'Hub Operator' }).tap()
  await page.getByRole('tab', { name: 'Shipment' }).waitFor()

  // The chosen role must be kept on the device or the server, not just in the running page.
  await page.reload()
  await page.getByRole('tab', { name: 'Shipment' }).waitFor()
})

journey('a changed password counts from the next sign-in', async ({ page, server }) => {
  await openSettingsAs(page, 'agent')
  await page.getByRole('button', { name: 'Change Password' }).tap()
  // `exact` is needed because "New Password" is also part of "Confirm New Password".
  const fill = (label: string, password: string) =>
    page.getByRole('textbox', { name: label, exact: true }).fill(password)
  // `exact` also minds the case, which tells this button from "Change Password", the one that
  // opened the form.
  const change = page.getByRole('button', { name: 'Change password', exact: true })

  // Two mistakes at once: the current password is wrong and the new ones differ. The mismatch is
  // reported first, and the wrong password only after the two agree.
  await fill('Current Password', 'not that one')
  await fill('New Password', 'ripe pods')
  await fill('Confirm New Password', 'ripe cods')
  await change.tap()
  await page.getByText('Passwords do not match').waitFor()
  await fill('Confirm New Password', 'ripe pods')
  await change.tap()
  await page.getByText('Incorrect current password').waitFor()
  await fill('Current Password', 'cocoa-demo ')
  await change.tap()
  await page.getByText('Password changed successfully').waitFor()

  await page.getByRole('button', { name: 'Log Out' }).tap()
  // The first logout fails on the server, and the dialog must stay open so that the same button
  // can be tapped again.
  server.control.troubles.add({ path: 'logout', status: 500, times: 1 })
  await page.getByRole('button', { name: 'Log out', exact: true }).tap()
  await page.getByText('Could not log out. Please try again.').waitFor()
  await page.getByRole('button', { name: 'Log out', exact: true }).tap()
  // Without a third argument the usual password is typed, which must no longer work.
  await signIn(page, 'agent')
  await page.getByText('Invalid email or password').waitFor()
  await signIn(page, 'agent', 'ripe pods')
  await greeting(page, 'Clarisse').waitFor()
})

journey('a new photo shows at once, and a deleted one is gone', async ({ page }) => {
  await openSettingsAs(page, 'driver')
  const choose = async (name: string, mimeType: string, buffer: Buffer) => {
    // The chooser has to be awaited before the tap that opens it, or its event could be missed.
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: 'Select from Library' }).tap()
    await (await chooser).setFiles({ name, mimeType, buffer })
  }
  const photo = () => page.locator('img[src*="/contents/"]').first().getAttribute('src')
  // Kept for comparison: the new photo counts as shown when the address of the image differs from
  // this one.
  const before = await photo()

  await page.getByRole('button', { name: 'Change photo' }).tap()
  // Six bytes are enough, as the file is to be refused for its type.
  await choose('me.gif', 'image/gif', Buffer.from('GIF89a'))
  const sheet = page.getByRole('dialog', { name: 'Change Photo' })
  const refusal = page.getByText('Only JPEG and PNG photos can be uploaded.')
  // The answers of a sheet stand at its foot, where messages come otherwise.
  expect((await refusal.boundingBox())?.y).toBeLessThan((await sheet.boundingBox())?.y ?? 0)
  // A screenshot is a real PNG, so no picture file has to be kept for the test.
  await choose('me.png', 'image/png', await page.screenshot())
  // The sheet closes by itself after a successful upload, whereas the refusal left it open for a
  // second choice.
  await sheet.waitFor({ state: 'detached' })
  expect(await photo()).not.toBe(before)

  await page.getByRole('button', { name: 'Change photo' }).tap()
  await page.getByRole('button', { name: 'Delete Photo' }).tap()
  await page.locator('img[src*="/contents/"]').first().waitFor({ state: 'detached' })
})
