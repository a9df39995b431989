/*
 * Checks the details of a batch and the ways that lead to them. The first journey compares origins
 * and steps with the harvests on the server, then deletes the tumbler and a farmer and looks again
 * at the same locators, which are evaluated anew at each use. The second reaches the details from
 * the lists of tumblers and drying tables, once after a failed read.
 */
import type { Page } from 'playwright-core'
import type { FarmHarvest, Tumbler } from '@/domain'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { breakStore } from '../harness/breakStore'
import { entitiesOf } from '../harness/entitiesOf'
import { openAtFacility, signIn } from '../shell/signIn'
import { chooseInMenu, findBatch, openBatch } from './batches'

const sheet = (page: Page, name: string) => page.getByRole('dialog', { name })
const details = (page: Page) => page.getByRole('main').last()

journey('what is known of a batch stays in sight when its tumbler and a grower are gone', async ({ page, server }) => {
  const batch = await findBatch(server, 'bagging')
  const harvests = (await entitiesOf<FarmHarvest>(server, 'FarmHarvest')).filter(({ batchId }) => batchId === batch.id)
  await openBatch(page, 'operator', batch)
  await chooseInMenu(page, 'View Details')
  // An origin is known by the "pH:" in its name, and there is one for each harvest of the batch.
  const origins = details(page).getByRole('button', { name: /pH:/ })
  await origins.first().waitFor()
  await noOverlay(page)
  expect(await origins.count()).toBe(harvests.length)
  const steps = details(page).getByRole('listitem')
  // The latest step comes first. The gaps in the patterns leave room for the times, which differ
  // from run to run.
  expect(await steps.allTextContents()).toEqual([
    expect.stringMatching(/^Bagging.*Moved to bagging by Paul Nkolo$/),
    expect.stringMatching(/^Drying.*Moved to drying, Tables: \d\d, \d\d, by Paul Nkolo$/),
    expect.stringMatching(/^In Fermentation.*Batch created, Tumbler \d\d, by Paul Nkolo$/),
  ])

  await button(page, 'View Metrics History').tap()
  await page.getByRole('radio', { name: 'Smell' }).tap()
  await sheet(page, 'Metrics History').getByText('Acid').waitFor()
  await page.keyboard.press('Escape')
  await origins.first().tap()
  await sheet(page, 'Origin').getByRole('button', { name: 'View GRN' }).tap()
  await noOverlay(page)

  const tumblers = await entitiesOf<Tumbler>(server, 'Tumbler')
  // The label number of a batch begins with that of its tumbler, which is how the tumbler is found
  // here.
  const tumbler = tumblers.find(({ labelNumber }) => batch.labelNumber.startsWith(labelNumber))
  for (const [email, entityId = '', which] of [
    ['supervisor@tapro.example', tumbler?.id, 'TumblerDeleted'],
    ['agent@tapro.example', harvests[0]?.farmerId, 'FarmerDeleted'],
  ] as const) {
    await server.control.change({ email, entityId, which })._unwrapOrThrow()
  }
  // Leaves the screen that "View GRN" opened, and so returns to the details, where both deletions
  // must show by now.
  await button(page, 'Back').last().tap()
  // One origin less is right only if the deleted farmer brought a single harvest of this batch: of
  // three, two would remain.
  await expect.poll(() => origins.count()).toBe(harvests.length - 1)
  // The step keeps its name and time but loses its sentence about the tumbler and the person. The
  // text has no space between the two, as in "In FermentationMar 04, 09:15".
  expect(await steps.last().textContent()).toMatch(/^In Fermentation\w{3} \d\d, \d\d:\d\d$/)
})

journey('a tumbler and a drying table lead to their batches', async ({ page }) => {
  await openAtFacility(page)
  await signIn(page, 'operator')
  await page.getByRole('tab', { name: 'Batches' }).tap()
  await noOverlay(page)
  // Goes from a row through its dialog to the batch. The first "Back" leaves the details and the
  // second the list, so that the menu can be used again for the next one.
  const lookUp = async (row: RegExp, link: RegExp) => {
    await page.getByRole('button', { name: row }).first().tap()
    await page.getByRole('dialog').getByRole('button', { name: link }).tap()
    await page.getByRole('heading', { name: 'Batch Details' }).waitFor()
    await noOverlay(page)
    await button(page, 'Back').last().tap()
    await noOverlay(page)
    await button(page, 'Back').last().tap()
    await noOverlay(page)
  }
  await chooseInMenu(page, 'Tumblers')
  await lookUp(/^\d\d 1000 L .* — /, /^Busy: /)

  // Set before the list is opened, so that its very first read fails and "Retry" has something to
  // do.
  const mend = await breakStore(page, 'greenhouseNumber')
  await chooseInMenu(page, 'Drying Tables')
  await page.getByRole('alert').filter({ hasText: 'Failed to load the list' }).waitFor()
  await mend()
  await button(page, 'Retry').tap()
  await lookUp(/^\d\d Busy \(Full\)/, / — .*Full/)
})
