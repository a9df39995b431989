import type { DryingTable } from '@/domain'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { entitiesOf } from '../harness/entitiesOf'
import { chooseInMenu, findBatch, openBatch } from './batches'

journey('a batch that has dried makes room on its second table', async ({ page, server }) => {
  const batch = await findBatch(server, 'drying-table', 'domestic')
  const sectionsOfBatch = async () => {
    const tables = await entitiesOf<DryingTable>(server, 'DryingTable')
    return tables.flatMap(({ labelNumber, busySections }) =>
      busySections.filter(({ batchId }) => batchId === batch.id).map(({ sizeType }) => `${labelNumber} (${sizeType})`),
    )
  }
  const [first, second] = await sectionsOfBatch()
  await openBatch(page, 'operator', batch)
  await chooseInMenu(page, 'Shrink Table Section')
  const slider = page.getByRole('slider')
  const shrink = button(page, 'Shrink')
  await slider.press('ArrowLeft')
  await page.getByRole('radio', { name: second?.slice(0, 2) }).tap()
  // What was chosen for the first table does not count for this one.
  expect(await shrink.isDisabled()).toBe(true)
  const { width = 0, x = 0, y = 0, height = 0 } = (await slider.boundingBox()) ?? {}
  await page.touchscreen.tap(x + width / 4, y + height - 10)
  await shrink.tap()
  const smaller = `${second?.slice(0, 2)} (1/4)`
  await page.getByText(`${first}, ${smaller}`, { exact: true }).waitFor()
  await noOverlay(page)
  expect(await sectionsOfBatch()).toEqual([first, smaller])
})
