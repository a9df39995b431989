/*
 * Makes batches at the hub from tumbler to measurements, and checks what the server holds
 * afterwards. Each journey starts from the cocoa and tumblers that findCocoaForBatch picks after a
 * reset, then goes through choosing a tumbler, scanning barrels, measuring each harvest and
 * confirming. Along the way come the refusals: a tumbler used today, barrels of the wrong grade or
 * stage, a pH out of range, and a tumbler that was filled meanwhile.
 */
import type { Page } from 'playwright-core'
import { type KnownBarrel, tap } from '../field/barrels'
import { button, noOverlay, scan, total } from '../field/pickup'
import { expect, journey } from '../harness'
import { harvestsOf } from './harvests'
import {
  batchesOf,
  beginBatchToday,
  chooseTumbler,
  findCocoaForBatch,
  type KnownTumbler,
  measure,
  openNewBatch,
  tapTumbler,
  tumblersOf,
} from './newBatch'

const operator = 'operator@tapro.example'
const youngPrompt = (page: Page) => page.getByRole('dialog', { name: 'Anaerobic fermentation in progress' })
const readyScreen = (page: Page) => button(page, 'Create a Batch')

journey('an operator fills a tumbler with a part of one harvest and all of a young one', async ({ page, server }) => {
  const { ready, ripe, young, domestic, weighed, free, busy } = await findCocoaForBatch(server)
  // A batch of today has gone on to the tables already.
  const [usedToday] = busy.slice(-1) as [KnownTumbler]
  // The tumbler is freed from its old batch before it gets one labelled with today's date. It is
  // then no longer busy, yet counts as used today.
  const payload = { batchId: usedToday.batchId }
  await server.control
    .change({ email: operator, entityId: usedToday.id, which: 'TumblerFreed', payload })
    ._unwrapOrThrow()
  await beginBatchToday(server, usedToday)

  await openNewBatch(page)
  await tapTumbler(page, busy[0])
  await page.getByRole('radio', { name: /Used today/ }).tap()
  await page.getByText('This tumbler was already used today').waitFor()
  expect(await button(page, 'Choose Tumbler').isDisabled()).toBe(true)
  await chooseTumbler(page, free)

  // Waits for a refusal that names this very barrel, then for its dialog to go. Otherwise the next
  // refusal could be taken for this one.
  const refuse = async (barrel: KnownBarrel) => {
    await tap(page, barrel)
    const refusal = page.getByRole('dialog', { name: 'Barrel cannot be scanned now' })
    await refusal.filter({ hasText: barrel.labelNumber }).waitFor()
    await page.keyboard.press('Escape')
    await refusal.waitFor({ state: 'detached' })
  }
  // This harvest still awaits quality control, so it is refused even while the list is empty.
  await refuse(weighed.barrels[0])
  await scan(page, ready.barrels[0], ready.barrels[1])
  // Refused because premium barrels are on the list already; as the first barrel, a domestic one
  // is offered a batch of its own, as the next journey shows.
  await refuse(domestic.barrels[0])
  await tap(page, ready.barrels[1])
  await page.getByRole('dialog', { name: 'You’ve already scanned it' }).waitFor()
  await button(page, 'Keep it scanned').tap()

  await tap(page, young.barrels[0])
  await youngPrompt(page)
    .getByText(/^Time in barrels: 1 day/)
    .waitFor()
  await button(page, 'No, unscan').tap()
  await total(page, '2 barrels').waitFor()
  await tap(page, young.barrels[0])
  await button(page, 'Yes, add to batch').tap()
  // One yes holds for the whole harvest: its other barrels scan without a prompt, and 2 ready plus
  // 3 young make 5.
  await scan(page, ...young.barrels.slice(1))
  await total(page, '5 barrels').waitFor()

  await button(page, 'Confirm').tap()
  // The comma is a decimal sign here, so this is a pH of 0.5, below the lowest value allowed.
  await measure(page, '0,5', '20')
  // One lid was forgotten. Its harvest has to be measured, too.
  await tap(page, ripe.barrels[0])
  // The ready and the young harvest have a field each, and the ripe barrel brings the third, still
  // empty.
  await expect.poll(() => page.getByRole('textbox', { name: 'pH' }).count()).toBe(3)
  await page.getByText('Enter a value between 1 and 14').first().waitFor()
  expect(await button(page, 'Create Batch').isDisabled()).toBe(true)
  // Fills all three harvests anew, which mends the two wrong values and the missing one together.
  await measure(page, '5,5', '20')
  await button(page, 'Create Batch').tap()
  await page
    .getByRole('dialog', { name: `Tumbler: ${free.labelNumber}` })
    .getByText('6 barrels')
    .waitFor()
  await button(page, 'Confirm').tap()
  await readyScreen(page).waitFor()

  const tumbler = (await tumblersOf(server)).find(({ id }) => id === free.id)
  expect(tumbler).toMatchObject({ status: 'busy', batchId: expect.any(String) })
  const harvests = await harvestsOf(server)
  expect(harvests.find(({ id }) => id === young.id)).toMatchObject({ status: 'batch-assigned', ph: 5.5, brixPct: 20 })
  // Only two barrels of this harvest were used, so it keeps its status and the rest. The list has
  // to match in length too, so a barrel too many fails.
  expect(harvests.find(({ id }) => id === ready.id)).toMatchObject({
    status: 'ready-for-batch',
    barrels: ready.barrels.slice(2).map(({ id }) => ({ id })),
  })
  const [batch] = (await batchesOf(server)).filter(({ id }) => id === tumbler?.batchId)
  expect(batch).toMatchObject({ grade: 'premium', labelNumber: expect.stringMatching(`^${free.labelNumber}-`) })
})

journey('a domestic batch is asked for, and nobody loses it by a stray touch', async ({ page, server }) => {
  const { ready, domestic, free } = await findCocoaForBatch(server)
  const [first, last] = domestic.barrels
  await openNewBatch(page)
  await chooseTumbler(page, free)
  await tap(page, first)
  await button(page, 'Classify as Domestic Grade Batch').tap()
  await youngPrompt(page).waitFor()
  // Closing the prompt counts as a no: the barrel does not stay, although its grade was already
  // accepted.
  await page.keyboard.press('Escape')
  await total(page, '0 barrels').waitFor()

  await tap(page, first)
  await button(page, 'Classify as Domestic Grade Batch').tap()
  await button(page, 'Yes, add to batch').tap()
  await scan(page, last)
  await tap(page, ready.barrels[0])
  await page.getByRole('dialog', { name: 'Barrel cannot be scanned now' }).waitFor()
  await page.keyboard.press('Escape')

  await button(page, 'Confirm').tap()
  await measure(page, '6', '18')
  // Closing, and later going back, leads to the scanning and not out of the batch. Nothing is
  // measured again before Create Batch is tapped, so the values have to survive both ways.
  await button(page, 'Close').tap()
  await button(page, 'Back to scanning').tap()
  await button(page, 'Back').last().tap()
  await button(page, 'Confirm').tap()
  await button(page, 'Create Batch').tap()
  await page.getByRole('dialog', { name: 'Domestic Grade Batch' }).waitFor()
  await button(page, 'Cancel').tap()

  // Back to the tumblers the list is gone, and with it the grade.
  await button(page, 'Back').last().tap()
  await button(page, 'Back').last().tap()
  await button(page, 'Leave').tap()
  await button(page, 'Choose Tumbler').tap()
  await total(page, '0 barrels').waitFor()
  await noOverlay(page)
  // The same barrel was refused while the batch was domestic. That it scans now shows that the
  // grade went with the list.
  await scan(page, ready.barrels[0])
  await page.getByText('premium', { exact: true }).waitFor()
  await button(page, 'Close').tap()
  await button(page, 'Leave').tap()
  await readyScreen(page).waitFor()
})

journey('a batch whose tumbler somebody else has filled is refused whole, and made later', async ({ page, server }) => {
  const { ready, free, busy } = await findCocoaForBatch(server)
  // Acts on the chosen tumbler behind the page's back, in the name of another batch.
  const change = (which: string) =>
    server.control
      .change({ email: operator, entityId: free.id, which, payload: { batchId: busy[0].batchId } })
      ._unwrapOrThrow()
  const create = async () => {
    await button(page, 'Create Batch').tap()
    await button(page, 'Confirm').tap()
  }
  await openNewBatch(page)
  await chooseTumbler(page, free)
  await scan(page, ready.barrels[0], ready.barrels[1])
  await button(page, 'Confirm').tap()
  await measure(page, '6', '18')

  // Comes after the tumbler was chosen and the barrels measured, so the page still takes it for
  // free and only the server can refuse.
  await change('TumblerFilled')
  await create()
  await page.getByText('Could not save: the tumbler is busy, choose another one').waitFor()
  await noOverlay(page)
  // Nothing may be saved by halves: the barrels are still together, and not even the measured pH
  // has reached the harvest.
  const before = (await harvestsOf(server)).find(({ id }) => id === ready.id)
  expect(before).toMatchObject({ barrels: ready.barrels.map(({ id }) => ({ id })) })
  expect(before).not.toHaveProperty('ph')

  // The same screen is used again, with no new scan or measurement, so the refusal must not have
  // cost the operator any work.
  await change('TumblerFreed')
  await create()
  await readyScreen(page).waitFor()
  // As many stay behind as went in, and they are the others.
  const after = (await harvestsOf(server)).find(({ id }) => id === ready.id)
  expect(after?.barrels.map(({ id }) => id)).toEqual(ready.barrels.slice(2).map(({ id }) => id))
})
