/*
 * Follows batches on and off drying tables and checks that the tables on the server agree with the
 * page. `sectionsOf` writes the busy sections of a batch just as the screens do, so the same
 * strings serve for both comparisons. One journey shrinks a section, the other lets a colleague
 * fill a table between the choice and its confirmation.
 */
import type { Page } from 'playwright-core'
import type { DryingTable } from '@/domain'
import type { RunningServer } from '@/server'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { entitiesOf } from '../harness/entitiesOf'
import { batchesOf, chooseInMenu, findBatch, type KnownBatch, openBatch, openScreen } from './batches'

type KnownTable = Pick<DryingTable, 'id' | 'labelNumber' | 'status' | 'busySections'>
const tablesOf = (server: RunningServer) => entitiesOf<KnownTable>(server, 'DryingTable')

/** As the screens write them: "04 (Full)". */
const sectionsOf = async (server: RunningServer, batch: { id: string }) =>
  (await tablesOf(server)).flatMap(({ labelNumber, busySections }) =>
    busySections.filter(({ batchId }) => batchId === batch.id).map(({ sizeType }) => `${labelNumber} (${sizeType})`),
  )

journey('a batch that has dried makes room on its second table', async ({ page, server }) => {
  const batch = await findBatch(server, 'drying-table', 'domestic')
  // The batch must lie on two tables. Their order is that in which the server lists the tables,
  // and the page is expected to show the same.
  const [first, second] = await sectionsOf(server, batch)
  await openBatch(page, 'operator', batch)
  await chooseInMenu(page, 'Shrink Table Section')
  const slider = page.getByRole('slider')
  const shrink = button(page, 'Shrink')
  // Moves the slider while the first table is selected, to have a choice that the change of table
  // must discard.
  await slider.press('ArrowLeft')
  // The first two characters are the label number, "04" out of "04 (Full)", so this relies on
  // labels of two digits.
  await page.getByRole('radio', { name: second?.slice(0, 2) }).tap()
  // What was chosen for the first table does not count for this one.
  expect(await shrink.isDisabled()).toBe(true)
  // The slider is set by the place of the touch: a quarter of the way along its width selects 1/4.
  // The tap lands ten pixels above its lower edge.
  const { width = 0, x = 0, y = 0, height = 0 } = (await slider.boundingBox()) ?? {}
  await page.touchscreen.tap(x + width / 4, y + height - 10)
  await shrink.tap()
  const smaller = `${second?.slice(0, 2)} (1/4)`
  await page.getByText(`${first}, ${smaller}`, { exact: true }).waitFor()
  await noOverlay(page)
  // Only the second table has changed; the first keeps the section it had.
  expect(await sectionsOf(server, batch)).toEqual([first, smaller])
})

const choose = async (page: Page, ...tables: KnownTable[]) => {
  await button(page, 'Move to Drying').tap()
  for (const { labelNumber } of tables) {
    // The pattern is tied to the start of the name, so that a label number is not found among
    // other digits of a row.
    const row = page.getByRole('dialog').getByRole('checkbox', { name: new RegExp(`^${labelNumber}`) })
    await row.tap()
  }
  await button(page, 'Choose').tap()
}

journey('a batch dries on two tables, but not where a colleague was faster', async ({ page, server }) => {
  // The cast holds only while at least two batches are in tumblers, and the one below needs three
  // available tables.
  const [batch, other] = (await batchesOf(server)).filter(({ location }) => location.type === 'tumbler') as [
    KnownBatch,
    KnownBatch,
  ]
  const free = (await tablesOf(server)).filter(({ status }) => status === 'available')
  const [taken, near, far] = free as [KnownTable, KnownTable, KnownTable]
  await openBatch(page, 'operator', batch)

  await choose(page, taken, near)
  // Changes the server directly in the name of the supervisor, without a second page. A change
  // that is refused throws and ends the journey here.
  const colleague = (entityId: string, which: string, payload: object) =>
    server.control.change({ email: 'supervisor@tapro.example', entityId, which, payload })._unwrapOrThrow()
  // Two changes make up one move, first the table and then the batch. Both fall between "Choose"
  // and "Confirm", when the page has already settled on `taken`.
  await colleague(taken.id, 'DryingTableFilled', { batchId: other.id, sectionSizeType: 'Full' })
  await colleague(other.id, 'BatchMovedToDrying', { dryingTableIds: [taken.id] })
  await button(page, 'Confirm').tap()
  await page.getByText('Could not save: the drying table is busy, choose another one').waitFor()
  await noOverlay(page)
  await openScreen(page).getByText('In Fermentation').waitFor()
  // The refusal concerns the whole move: `near` was still free, yet it must not be filled either.
  expect(await sectionsOf(server, batch)).toEqual([])

  // Tapped in the order far, near, but expected as near, far: the tables are listed in the order
  // of the server and not in that of the taps.
  await choose(page, far, near)
  await button(page, 'Confirm').tap()
  const tables = [near, far].map(({ labelNumber }) => `${labelNumber} (Full)`)
  await page.getByText(tables.join(', '), { exact: true }).waitFor()
  await noOverlay(page)
  expect(await sectionsOf(server, batch)).toEqual(tables)
})
