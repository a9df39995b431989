/*
 * Follows an escalated harvest through the hub's page in two roles. An operator may read the
 * reason but gets no Resolve button, while a supervisor resolves the harvest with one barrel set
 * apart. The taps go through the page, but the outcome is read back from the server, so a screen
 * that merely looks right does not pass.
 */
import { button, noOverlay, scan } from '../field/pickup'
import { expect, journey } from '../harness'
import { harvestsOf, openHubWork } from './harvests'

journey('an operator sees what is escalated, and leaves the decision to others', async ({ page }) => {
  await openHubWork(page, 'operator', /Escalated/)
  await page.getByText('Smells of smoke').waitFor()
  expect(await button(page, 'Resolve').count()).toBe(0)
})

journey('a supervisor lets cocoa go into export, but for one barrel', async ({ page, server }) => {
  const harvest = (await harvestsOf(server)).find(({ status }) => status === 'escalated')
  const [poor, fine] = harvest?.barrels ?? []
  if (!harvest || !poor || !fine) throw new Error('No harvest of two barrels is escalated')
  await openHubWork(page, 'supervisor', /Escalated/)
  await button(page, 'Resolve').tap()
  await page.getByRole('radio', { name: 'Premium Export' }).waitFor()
  await noOverlay(page)
  // The barrel is at hand before the decision on the others is made.
  await scan(page, poor)
  await page.getByRole('radio', { name: 'Premium Export' }).tap()
  // The blanks around the note are deliberate: the server is expected to hold it trimmed.
  await page.getByRole('textbox', { name: 'Notes' }).fill(' For the local market ')
  await button(page, 'Resolve').last().tap()
  await page.getByRole('tab', { name: 'Barrels' }).waitFor()

  const resolved = await harvestsOf(server)
  // Looks a harvest up by barrel, since the barrel set apart ends in another harvest than the one
  // that was escalated.
  const harvestOf = (barrel: { id: string }) =>
    resolved.find(({ barrels }) => barrels.some(({ id }) => id === barrel.id))
  expect(harvestOf(fine)).toMatchObject({ id: harvest.id, status: 'awaiting-fermentation', grade: 'premium' })
  expect(harvestOf(poor)).toMatchObject({
    status: 'awaiting-fermentation',
    grade: 'domestic',
    note: 'For the local market',
  })
})
