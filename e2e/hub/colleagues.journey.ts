/*
 * Lets a second page change a barrel or a batch while the first has an unfinished change to it,
 * then checks that the later change is not lost. Both journeys keep one order: the first page
 * prepares its work, the colleague finishes, the news is cut off, and only then the first page
 * sends.
 */
import type { RunningServer } from '@/server'
import { barrelsOf, type KnownBarrel } from '../field/barrels'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { openTags, row } from '../tags/tags'
import { batchesOf, findBatch, openBatch } from './batches'
import { harvestsOf } from './harvests'
import { checkIn, findDelivered, openScale, weigh } from './scale'

// Two handsets change the same cocoa, and the slower one hears of it only when its own change is on the way.

const keepNewsFrom = (server: RunningServer) => server.control.troubles.add({ path: '/sync', status: 503 })

journey(
  'a harvest is weighed in while a colleague reports the tag of one barrel',
  async ({ page, newPage, server }) => {
    const { id, barrels } = await findDelivered(server, 2)
    const [reported, other] = barrels as [KnownBarrel, KnownBarrel]
    await openScale(page, /2 barrels/)
    await weigh(page, reported, '40')
    await button(page, 'Confirm').tap()
    // All barrels are weighed before the colleague begins, so only the check-in itself is still to
    // be sent.
    await weigh(page, other, '41')
    await button(page, 'Confirm').tap()

    const colleague = await newPage()
    await openTags(colleague, 'supervisor', 'Barrels')
    await colleague.getByRole('textbox', { name: 'Label Number' }).fill(reported.labelNumber)
    await row(colleague, reported.labelNumber).tap()
    await button(colleague, 'Mark as Damaged').tap()
    await button(colleague, 'Yes').tap()
    await row(colleague, reported.labelNumber).filter({ hasText: 'Damaged' }).waitFor()
    await noOverlay(colleague)

    // The trouble is tied to a path and not to a handset, so it is added only once the colleague
    // is done. From here on the page cannot hear of the damaged tag before it checks in.
    keepNewsFrom(server)
    await checkIn(page)
    await noOverlay(page)
    expect(await page.getByText('1 change lost').count()).toBe(0)
    const harvest = (await harvestsOf(server)).find(known => known.id === id)
    expect(harvest?.status).toBe('awaiting-quality-control')
    const barrel = (await barrelsOf(server)).find(known => known.id === reported.id)
    // Both changes are in the same barrel: the failed tag from the colleague and the new place
    // from the check-in.
    expect(barrel).toMatchObject({ rfidTagStatus: 'Failed', locationStatus: 'awaiting-quality-control' })
  },
)

// The first page stops just before "Confirm", with a moisture of 6.5 entered, while the colleague
// records 7.5 for the same batch.
journey('a batch is moved on while a colleague measures it', async ({ page, newPage, server }) => {
  const batch = await findBatch(server, 'drying-table')
  await openBatch(page, 'operator', batch)
  await button(page, 'Move to Bagging').tap()
  const entries = page.getByRole('dialog', { name: 'Move to Bagging' })
  await entries.getByRole('textbox', { name: 'Moisture Level' }).fill('6.5')
  await button(page, 'Save & Proceed').tap()

  const colleague = await newPage()
  await openBatch(colleague, 'supervisor', batch)
  await button(colleague, 'Record').tap()
  // The search stays within the dialog, since the button behind it is named "Record" too.
  const measuring = colleague.getByRole('dialog', { name: 'Record Moisture' })
  await measuring.getByRole('textbox', { name: 'Moisture Level' }).fill('7.5')
  await measuring.getByRole('button', { name: 'Record' }).tap()
  await colleague.getByText('7.5%', { exact: true }).waitFor()
  await noOverlay(colleague)

  keepNewsFrom(server)
  await button(page, 'Confirm').tap()
  await button(page, 'Finish Bagging').waitFor()
  await noOverlay(page)
  const moved = (await batchesOf(server)).find(({ id }) => id === batch.id)
  // The extra measurement must not stand in the way of the move, so only the place of the batch is
  // compared.
  expect(moved?.location.type).toBe('bagging')
})
