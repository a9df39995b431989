/*
 * Drives the batch screen through its visible names and then compares the outcome with the
 * entities the server holds. Each journey picks its batch by place with `findBatch` and opens it
 * with `openBatch`, as an operator or as a supervisor. The two roles matter, because the entries
 * of the menu depend on them. Notes and measurements are checked twice, once on the page and once
 * through `entitiesOf`.
 */
import type { Page } from 'playwright-core'
import { batchLabelNumberLabel } from '@/app/components/batches/batchLabelNumberLabel'
import { drawPrintedLabel, readPrintedCodes } from '@/app/components/printing/testing/printedLabels'
import type { BatchComment, BatchMetric } from '@/domain'
import type { RunningServer } from '@/server'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { breakStore } from '../harness/breakStore'
import { entitiesOf } from '../harness/entitiesOf'
import { printedLabels } from '../notes/notes'
import { chooseInMenu, findBatch, openBatch, openScreen } from './batches'

const sheet = (page: Page, name: string) => page.getByRole('dialog', { name })

const notesOn = async (server: RunningServer, { id }: { id: string }) =>
  (await entitiesOf<BatchComment>(server, 'BatchComment'))
    .filter(({ batchId }) => batchId === id)
    .map(({ text }) => text)

/**
 * The menu stays open afterwards, so a caller can tap one of the entries straight away. The wait
 * is needed because `allTextContents` reads what is there at that moment and does not wait for
 * entries to appear.
 */
const menuOf = async (page: Page) => {
  await button(page, 'More').last().tap()
  await page.getByRole('menu').waitFor()
  return page.getByRole('menuitem').allTextContents()
}

journey('an operator writes down what happens to a batch while it dries', async ({ page, server }) => {
  const batch = await findBatch(server, 'drying-table')
  await openBatch(page, 'operator', batch)

  // The sheet closes for a text that is refused as well, so this waits for it to go in both cases
  // and leaves it to the caller to look for the note or for the message.
  const write = async (text: string) => {
    await button(page, 'Add a note').tap()
    const note = sheet(page, 'Add new note')
    expect(await button(page, 'Add Note').isDisabled()).toBe(true)
    await note.getByRole('textbox', { name: 'New note text' }).fill(text)
    // Pressed again before the first press has done its work.
    await button(page, 'Add Note').dblclick()
    await note.waitFor({ state: 'detached' })
    await noOverlay(page)
  }
  // Two spaces in front and one behind are dropped before the note is stored, while the line break
  // inside it stays.
  await write('  Rain again.\nTurned twice ')
  await page.getByText('Rain again.\nTurned twice', { exact: true }).waitFor()
  await write('x'.repeat(10_001))
  await page.getByText(/^Could not save: /).waitFor()
  // The whole list is compared, so it proves three things: the double press made one note, the
  // text of 10,001 characters was not kept, and the line break survived. The page cannot show the
  // last, since `getByText` normalizes whitespace even when exact.
  expect(await notesOn(server, batch)).toEqual(['Rain again.\nTurned twice'])

  const measure = async (typed: string, shown: string) => {
    await button(page, 'Record').tap()
    // Looked up inside the sheet, because the button that opened it has the same name.
    const record = sheet(page, 'Record Moisture').getByRole('button', { name: 'Record' })
    const field = page.getByRole('textbox', { name: 'Moisture Level' })
    // A comma is accepted as decimal sign, as '7,5' shows below, so it is the size, 100.5 percent,
    // that keeps the button disabled.
    await field.fill('100,5')
    expect(await record.isDisabled()).toBe(true)
    await field.fill(typed)
    await record.tap()
    await page.getByText(shown, { exact: true }).waitFor()
    await noOverlay(page)
  }
  await measure('7,5', '7.5%')
  // Zero is a real measurement and must not be taken for an empty field.
  await measure('0', '0%')
  await button(page, 'History').tap()
  await sheet(page, 'Metrics History').getByText('7.5%').waitFor()
  const metrics = (await entitiesOf<BatchMetric>(server, 'BatchMetric')).filter(({ batchId }) => batchId === batch.id)
  // Only the last two metrics count, in the order of recording, so the batch may have older ones.
  // '7,5' has become the number 7.5 by then.
  expect(metrics.slice(-2).map(({ metric }) => metric)).toEqual([
    { type: 'moisture', value: 7.5 },
    { type: 'moisture', value: 0 },
  ])
})

journey('a supervisor sells a batch at home', async ({ page, server }) => {
  const batch = await findBatch(server, 'tumbler')
  await openBatch(page, 'supervisor', batch)
  await chooseInMenu(page, 'Mark for Domestic Sale')
  const prompt = sheet(page, 'Mark for Domestic Sale')
  await prompt.getByRole('textbox', { name: 'Rejection reason' }).fill('Smells of smoke ')
  // The sheet and its button bear the same name as the menu entry, hence the search within
  // `prompt`.
  await prompt.getByRole('button', { name: 'Mark for Domestic Sale' }).tap()
  await openScreen(page).getByText('Domestic', { exact: true }).waitFor()
  await page.getByText('Marked for Domestic Sale: Smells of smoke', { exact: true }).waitFor()
  expect(await menuOf(page)).toEqual(['View Details', 'View/Print QR Code'])
  // The batch stays in its tumbler and changes only its grade. `findBatch` returns the first
  // match, so no other domestic batch may come before it in a tumbler.
  expect(await findBatch(server, 'tumbler', 'domestic')).toMatchObject({ id: batch.id })
})

journey('an operator prints the code of a batch, and cannot sell it at home', async ({ page, server }) => {
  const batch = await findBatch(server, 'tumbler')
  await openBatch(page, 'operator', batch)
  // The full list is compared, so an entry for the domestic sale would fail here.
  expect(await menuOf(page)).toEqual(['View Details', 'View/Print QR Code'])
  await page.getByRole('menuitem', { name: 'View/Print QR Code' }).tap()
  await sheet(page, 'Batch QR Code').getByText(`-BAT-${batch.labelNumber}`).waitFor()
  await button(page, 'Print').tap()
  await expect.poll(() => printedLabels(page)).toHaveLength(1)
  const [label = ''] = await printedLabels(page)
  // The label is drawn and its code read back, which must give the same text that `openBatch`
  // shows to the scanner.
  expect(await readPrintedCodes(await drawPrintedLabel(label))).toEqual([`Batch:${batch.id}`])
})

journey('a batch that could not be read is there at the second try', async ({ page, server }) => {
  const batch = await findBatch(server, 'bagging')
  await openBatch(page, 'operator', batch)
  await button(page, 'Back').last().tap()
  // The store is broken only after the list is on the screen, because the card tapped next comes
  // from that list. The returned function ends the trouble.
  const mend = await breakStore(page, 'batchId')
  await page.getByRole('button', { name: batchLabelNumberLabel(batch.labelNumber) }).tap()
  const failure = page.getByRole('alert').filter({ hasText: 'Failed to load the batch' })
  await failure.waitFor()
  expect(await menuOf(page)).toEqual(['View Details', 'View/Print QR Code'])
  await page.getByRole('menuitem', { name: 'View/Print QR Code' }).tap()
  // The menu still offers the code of a batch that was not read, but the entry opens nothing.
  expect(await page.getByRole('dialog').count()).toBe(0)
  await mend()
  await button(page, 'Retry').tap()
  await button(page, 'Finish Bagging').waitFor()
  expect(await failure.count()).toBe(0)
})
