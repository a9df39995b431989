/*
 * Judges harvests at the hub and checks the result on the server. In the first journey one barrel
 * gets a worse verdict than the rest, which has to split the harvest in two: the good part goes on
 * to fermentation, the odd barrel is escalated. In the second the whole harvest gets one verdict
 * and stays in one piece.
 */
import { button, scan } from '../field/pickup'
import { expect, journey } from '../harness'
import { harvestsOf, openHubWork } from './harvests'

journey('an operator finds a harvest good, but for one barrel', async ({ page, server }) => {
  const harvest = (await harvestsOf(server)).find(
    ({ status, barrels }) => status === 'awaiting-quality-control' && barrels.length === 3,
  )
  const [odd, ...others] = harvest?.barrels ?? []
  if (!harvest || !odd) throw new Error('No harvest of three barrels awaits quality control')
  await openHubWork(page, 'operator', /Need quality control/)
  await page.getByRole('radio', { name: /3 barrels/ }).tap()
  await button(page, 'Proceed to Quality Control').tap()
  await page.getByRole('radio', { name: 'Good' }).tap()

  await scan(page, odd)
  // The harvest and the scanned barrel each have their own choice of quality; last() takes the
  // barrel's.
  await page.getByRole('radio', { name: 'Bad' }).last().tap()
  await page.getByRole('checkbox', { name: 'Low harvest quality' }).tap()
  // A ticked type is not enough: an escalation needs its reason in words as well.
  expect(await button(page, 'Finish Quality Control').isDisabled()).toBe(true)
  await page.getByRole('textbox', { name: 'Escalation reason' }).fill('Smells of smoke')
  await button(page, 'Finish Quality Control').tap()
  const sheet = page.getByRole('dialog', { name: '3 barrels' })
  // The sheet puts numbers and words on separate lines, so they are joined before comparing. The
  // counts are of barrels: 2 and 1 make the 3 of the harvest.
  expect((await sheet.innerText()).replaceAll('\n', ' ')).toContain('2 Good 0 Fair 1 Escalated')
  await button(page, 'Confirm Quality').tap()
  await page.getByRole('tab', { name: 'Barrels' }).waitFor()

  const judged = await harvestsOf(server)
  expect(judged.find(({ id }) => id === harvest.id)).toMatchObject({
    status: 'awaiting-fermentation',
    qualityControlStatus: 'good',
    barrels: others.map(({ id }) => ({ id })),
  })
  // Found by its barrel, because the escalated part is not the harvest that was opened.
  expect(judged.find(({ barrels }) => barrels.some(({ id }) => id === odd.id))).toMatchObject({
    status: 'escalated',
    escalationTypes: ['low-harvest-quality'],
    escalationReason: 'Smells of smoke',
    barrels: [{ id: odd.id }],
  })
})

journey('an operator finds a whole harvest fair', async ({ page, server }) => {
  await openHubWork(page, 'operator', /Need quality control/)
  await page.getByRole('radio', { name: /2 barrels/ }).tap()
  await button(page, 'Proceed to Quality Control').tap()
  await page.getByRole('radio', { name: 'Fair' }).tap()
  await page.getByRole('textbox', { name: 'Quality notes' }).fill('Some white beans')
  await button(page, 'Finish Quality Control').tap()
  await button(page, 'Confirm Quality').tap()
  await page.getByRole('tab', { name: 'Barrels' }).waitFor()
  const fair = (await harvestsOf(server)).filter(({ note }) => note === 'Some white beans')
  // The list must hold exactly one harvest, so a note copied to a second one would fail here.
  expect(fair).toMatchObject([{ status: 'awaiting-fermentation', qualityControlStatus: 'fair' }])
})
