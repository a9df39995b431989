/*
 * Checks that farmers who may not be visited are left out of the search, and that one who is
 * deactivated while the list is open is refused on confirmation. The first change is made before
 * the handset arrives and the second while it is in the field, so the one tests the stored data
 * and the other the arrival of news.
 */
import type { Farm, Farmer } from '@/domain'
import { expect, journey } from '../harness'
import { entitiesOf } from '../harness/entitiesOf'
import { button } from './pickup'
import { goToField, synchronizeInField, visitFarmer } from './visit'

const email = 'agent@tapro.example'

journey('a driver visits only farmers who are active and have an active farm', async ({ page, server }) => {
  const farmers = await entitiesOf<Farmer>(server, 'Farmer')
  const farms = await entitiesOf<Farm>(server, 'Farm')
  const idOf = (first: string) => farmers.find(({ name }) => name.first === first)?.id ?? ''
  const farm = farms.find(({ farmerId }) => farmerId === idOf('Luc'))
  // Only the farm is deactivated, so this farmer is still active and must be missing for lack of
  // an active farm.
  await server.control.change({ email, entityId: farm?.id ?? '', which: 'FarmDeactivated' })._unwrapOrThrow()

  await goToField(page)
  await button(page, 'Visit Farmer').tap()
  await button(page, 'Search by name').tap()
  await page.getByRole('textbox', { name: 'Search by name' }).fill('lu')
  // A name that does not fit has to vanish first, otherwise the buttons would be read before the
  // search has taken effect.
  await button(page, 'Denis Ekani').waitFor({ state: 'detached' })
  // Both names begin with the typed letters, but the one without an active farm must not be
  // offered.
  expect(await page.getByRole('button', { name: /^Lu/ }).allTextContents()).toEqual(['Lucie Amougou'])
  await page.evaluate(() => handset.back.press())

  // A synchronisation that the driver left running brings the news while the sheet is open.
  await server.control.change({ email, entityId: idOf('Denis'), which: 'FarmerDeactivated' })._unwrapOrThrow()
  // Five seconds of delay leave time to go back, open the search and choose the farmer before the
  // news arrives.
  server.control.troubles.add({ path: '/sync', lateByMs: 5000 })
  await synchronizeInField(page)
  await page.getByRole('dialog', { name: 'Synchronizing...' }).waitFor()
  await page.evaluate(() => handset.back.press())
  await button(page, 'In the Field').tap()
  await button(page, 'Visit Farmer').tap()
  const syncing = page.getByText('Syncing...').filter({ visible: true })
  await syncing.waitFor()
  // The farmer is still listed because the handset does not know of the change yet. Confirming
  // only after the synchronisation has ended makes the outcome certain.
  await button(page, 'Denis Ekani').tap()
  await syncing.waitFor({ state: 'detached' })
  await button(page, 'Confirm Farmer').tap()
  await page.getByRole('alertdialog', { name: 'Farmer Not Found' }).waitFor()
  await button(page, 'Go back').tap()

  await page.getByRole('heading', { name: 'Visit Farmer' }).waitFor()
  await button(page, 'Back').tap()
  await visitFarmer(page, 'Victor Noah')
  await page.getByRole('button', { name: 'Barrels at farmer' }).tap()
  await page.getByText('4 barrels', { exact: true }).waitFor()
  await button(page, 'Back').tap()
  await button(page, 'Leave Farmer').tap()
  await page.getByRole('alertdialog', { name: 'Are you leaving this farmer?' }).waitFor()
  // The screen below has a button of the same name, so the search is limited to the dialog.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Leave Farmer' }).tap()
  await button(page, 'Visit Farmer').waitFor()
})
