/*
 * Moves a batch onto drying tables and another one on to bagging, each through a choice and a
 * confirmation that can be left with "Back". Tables are chosen by tag with `hold` or by touch with
 * `row`, and both ways work on the same checkboxes. At the end the batch or its metrics are read
 * from the server.
 */
import type { Page } from 'playwright-core'
import type { BatchMetric, DryingTable } from '@/domain'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { entitiesOf } from '../harness/entitiesOf'
import { batchesOf, findBatch, openBatch } from './batches'

const tableChoice = (page: Page) => page.getByRole('dialog', { name: 'Select table:' })
/**
 * The label number has to stand at the start of the name, where it cannot be mistaken for other
 * digits in the row.
 */
const row = (page: Page, { labelNumber }: DryingTable) =>
  tableChoice(page).getByRole('checkbox', { name: new RegExp(`^${labelNumber}`) })
/**
 * Holds a made-up tag of the table to the handset. The id is passed as an argument because the
 * function runs in the browser and cannot see the variables of the journey.
 */
const hold = (page: Page, { id }: DryingTable) =>
  page.evaluate(tableId => handset.nfc.tap(handset.nfc.tagOf({ type: 'D', payload: { dryingTableId: tableId } })), id)

journey('an operator spreads a batch over drying tables, by their tags and by touch', async ({ page, server }) => {
  const batch = await findBatch(server, 'tumbler')
  const tables = await entitiesOf<DryingTable>(server, 'DryingTable')
  const withStatus = (status: DryingTable['status']) => tables.filter(table => table.status === status)
  // The casts rely on the demonstration having one table partly free, one busy and two available.
  const [shared] = withStatus('partially-available') as [DryingTable]
  const [full] = withStatus('busy') as [DryingTable]
  const [near, far] = withStatus('available') as [DryingTable, DryingTable]
  await openBatch(page, 'operator', batch)
  await button(page, 'Move to Drying').tap()

  await hold(page, full)
  await hold(page, far)
  // The busy table was held first, so once the later one is checked, its own tag has had its turn
  // and the next line can look just once.
  await expect.poll(() => row(page, far).isChecked()).toBe(true)
  expect(await row(page, full).isChecked()).toBe(false)
  await row(page, shared).tap()
  const slider = tableChoice(page).getByRole('slider', { name: shared.labelNumber })
  // Half of this table is taken, so the slider starts at the other half, the most that can be
  // chosen.
  expect(await slider.getAttribute('aria-valuetext')).toBe('1/2')
  await slider.scrollIntoViewIfNeeded()
  const { x, y, width, height } = (await slider.boundingBox()) ?? expect.fail('There is no slider')
  // A quarter of the way along the slider selects 1/4, less than the half that is free.
  await page.touchscreen.tap(x + width / 4, y + 0.7 * height)
  // "Confirm" comes up under the finger, and takes no second tap.
  await button(page, 'Choose').dblclick()
  await page.getByText(`${shared.labelNumber} (1/4)`).waitFor()

  // Back among the tables, their tags are read again.
  await page.evaluate(() => handset.back.press())
  await hold(page, near)
  await expect.poll(() => row(page, near).isChecked()).toBe(true)
  // Chosen by its tag and dropped again by touch, so this table must be missing from the result.
  await row(page, near).tap()
  await button(page, 'Choose').tap()
  await button(page, 'Confirm').tap()
  await page.getByText(`${shared.labelNumber} (1/4), ${far.labelNumber} (Full)`, { exact: true }).waitFor()
  await noOverlay(page)
  const moved = (await batchesOf(server)).find(({ id }) => id === batch.id)
  // The order differs from that of the choice: `far` was taken first, but `shared` comes first on
  // the page and in the stored location.
  expect(moved?.location).toEqual({ type: 'drying-table', id: [shared.id, far.id] })
})

journey('an operator measures a batch once more on its way to bagging', async ({ page, server }) => {
  const batch = await findBatch(server, 'drying-table')
  await openBatch(page, 'operator', batch)
  await button(page, 'Move to Bagging').tap()
  const entries = page.getByRole('dialog', { name: 'Move to Bagging' })
  const moisture = entries.getByRole('textbox', { name: 'Moisture Level' })
  await moisture.fill('101')
  await entries.getByRole('radio', { name: 'Gray-White' }).tap()
  // A moisture of 101 percent blocks the step, although the colour chosen beside it is fine.
  expect(await button(page, 'Save & Proceed').isDisabled()).toBe(true)
  await moisture.fill('6,5')
  await button(page, 'Save & Proceed').tap()
  await button(page, 'Confirm').waitFor()
  await page.evaluate(() => handset.back.press())
  // The field still has the text as it was typed, with its comma, and not the number made from it.
  expect(await moisture.inputValue()).toBe('6,5')
  await button(page, 'Save & Proceed').tap()
  await button(page, 'Confirm').tap()

  await button(page, 'Finish Bagging').waitFor()
  await noOverlay(page)
  const metrics = (await entitiesOf<BatchMetric>(server, 'BatchMetric')).filter(({ batchId }) => batchId === batch.id)
  // The last three metrics belong to this move. The middle one was not touched in the journey, so
  // only its type is checked, and '6,5' has been stored as the number 6.5.
  expect(metrics.slice(-3).map(({ metric }) => metric.value)).toEqual(['gray-white', expect.any(String), 6.5])
})
