import type { Page } from 'playwright-core'
import type { Farmer, FarmHarvest, Grn } from '@/domain'
import type { RunningServer } from '@/server'
import { barrelsOf } from '../field/barrels'
import { button } from '../field/pickup'
import { drawFinger } from '../harness/drawFinger'
import { entitiesOf } from '../harness/entitiesOf'

type WaitingFarmer = Awaited<ReturnType<typeof findWaitingFarmer>>

/** The farmer whose cocoa waits for a signature, with the barrels still there. */
export async function findWaitingFarmer(server: RunningServer) {
  const barrels = (await barrelsOf(server)).filter(({ location }) => location.type === 'farmer')
  const harvests = await entitiesOf<FarmHarvest>(server, 'FarmHarvest')
  const waiting = harvests.filter(({ status }) => status === 'collected').map(({ farmerId }) => farmerId)
  const farmers = await entitiesOf<Farmer>(server, 'Farmer')
  const farmer = farmers.find(({ id }) => waiting.includes(id) && barrels.some(({ location }) => location.id === id))
  if (!farmer) throw new Error('Nobody waits for a note')
  const noteIds = (await notesOf(server, farmer.id)).map(({ id }) => id)
  return { id: farmer.id, name: `${farmer.name.first} ${farmer.name.last}`, noteIds }
}

const notesOf = async (server: RunningServer, farmerId: string) =>
  (await entitiesOf<Grn>(server, 'Grn')).filter(grn => grn.farmerId === farmerId)

/** What the farmer has signed since. */
export const newNotesOf = async (server: RunningServer, { id, noteIds }: WaitingFarmer) =>
  (await notesOf(server, id)).filter(note => !noteIds.includes(note.id))

const signature = Array.from({ length: 50 }, (_, step) => ({ x: 150 + 8 * step, y: 200 + 60 * Math.sin(step / 4) }))

/** Signs with a finger on the phone, which was turned on its side, and turns it back. */
export async function sign(page: Page) {
  await page.setViewportSize({ width: 915, height: 412 })
  await page.getByText("Farmer's Signature").waitFor()
  // A touch that comes together with the screen is taken for the end of a double tap.
  while (await button(page, 'Print GRN').isDisabled()) await drawFinger(page, signature)
  await button(page, 'Print GRN').tap()
  await page.getByRole('heading', { name: 'Print GRN' }).waitFor()
  await page.setViewportSize({ width: 412, height: 915 })
}

/** Gives the total that the form shows. */
export async function agreeOnPrice(page: Page, price: string): Promise<number> {
  await button(page, 'Generate GRN').tap()
  await page.getByRole('textbox', { name: 'Price per dry kilogram:' }).fill(price)
  const total = await page.getByText(/^[\d.]+ XAF$/).textContent()
  await button(page, 'Form GRN').tap()
  await button(page, 'Sign and Print').tap()
  return Number.parseFloat(total ?? '')
}

/** What came out of the printers, the latest last. */
export const printedLabels = (page: Page) =>
  page.evaluate(() => handset.printer.current().printed.map(({ text }) => text))
