/*
 * Takes a harvest of three barrels from the fermenting list to the ready list and back again. A
 * card that leaves one list and turns up in the other is the proof of each step; the server is not
 * asked.
 */
import { button, noOverlay } from '../field/pickup'
import { journey } from '../harness'
import { openCard, openHubWork } from './harvests'

journey('an operator marks a young harvest ready for a batch, and thinks better of it', async ({ page }) => {
  await openHubWork(page, 'operator', /Anaerobic fermentation/)
  const card = page.getByRole('button', { name: /, 3 barrels$/ })
  // Cuts the label at its first comma, so the later lookups stay with this one farmer.
  const farmer = (await card.getAttribute('aria-label'))?.replace(/, .*/, '') ?? ''
  const young = page.getByRole('button', { name: `${farmer}, 3 barrels` })
  await young.tap()
  await page.getByRole('dialog', { name: farmer }).getByText('Remaining:').waitFor()
  await button(page, 'Mark as Ready for Batch').tap()
  await young.waitFor({ state: 'detached' })
  await noOverlay(page)
  await button(page, 'Back').tap()

  await openCard(page, /Ready for a batch/)
  await young.tap()
  await button(page, 'Mark as Not Ready').tap()
  await young.waitFor({ state: 'detached' })
  await noOverlay(page)
  await button(page, 'Back').tap()

  await openCard(page, /Anaerobic fermentation/)
  await young.waitFor()
})
