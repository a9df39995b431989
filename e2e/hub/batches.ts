import type { Page } from 'playwright-core'
import type { Batch } from '@/domain'
import type { RunningServer } from '@/server'
import { button, noOverlay } from '../field/pickup'
import { entitiesOf } from '../harness/entitiesOf'
import { openAtFacility, signIn } from '../shell/signIn'

export type KnownBatch = Pick<Batch, 'id' | 'labelNumber' | 'grade' | 'location' | 'currentMetrics'>

/** The batches as the server has them now. */
export const batchesOf = (server: RunningServer) => entitiesOf<KnownBatch>(server, 'Batch')

/** One that is there in the demonstration, or has come there since. */
export const findBatch = async (server: RunningServer, place: Batch['location']['type'], grade = 'premium') => {
  const batch = (await batchesOf(server)).find(
    ({ location, ...other }) => location.type === place && other.grade === grade,
  )
  if (!batch) throw new Error(`No ${grade} batch is at "${place}"`)
  return batch
}

/** Signs in at the hub and opens a batch by the code that is printed on it. */
export async function openBatch(page: Page, person: string, { id }: Pick<KnownBatch, 'id'>) {
  await openAtFacility(page)
  await signIn(page, person)
  await page.getByRole('tab', { name: 'Batches' }).tap()
  await noOverlay(page)
  await chooseInMenu(page, 'Scan QR Code')
  await page.evaluate(code => handset.codes.showCode(code), `Batch:${id}`)
  await button(page, 'Back').last().waitFor()
  await page.getByText(/^Since /).waitFor()
  await noOverlay(page)
}

/** The open screen, and not the one that lies under it. */
export const openScreen = (page: Page) => page.getByRole('main').last()

export async function chooseInMenu(page: Page, entry: string) {
  await button(page, 'More').last().tap()
  await page.getByRole('menuitem', { name: entry }).tap()
}
