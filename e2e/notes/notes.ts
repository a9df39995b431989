import type { Page } from 'playwright-core'
import { decodePng } from '@/app/kit/pixels'
import type { Farmer, FarmHarvest, Grn } from '@/domain'
import type { RunningServer } from '@/server'
import { barrelsOf } from '../field/barrels'
import { button } from '../field/pickup'
import { drawFinger } from '../harness/drawFinger'
import { entitiesOf } from '../harness/entitiesOf'
import type { Screen } from '../harness/Screen'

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

/** How a farmer moves the finger. */
export const signature = Array.from({ length: 50 }, (_, step) => ({
  x: 150 + 8 * step,
  y: 200 + 60 * Math.sin(step / 4),
}))

/** A touch that comes together with the screen is taken for the end of a double tap. */
async function drawUntilSigned(page: Page, path: Parameters<typeof drawFinger>[1]) {
  while (await button(page, 'Print GRN').isDisabled()) await drawFinger(page, path)
}

/** Signs on the lower half of a phone that stands upright, as some browsers leave it. */
export async function signUpright(page: Page) {
  await page.getByText("Farmer's Signature").waitFor()
  await drawUntilSigned(
    page,
    signature.slice(0, 20).map(({ x, y }) => ({ x, y: y + 350 })),
  )
}

/** Signs with a finger on the phone, which was turned on its side, and turns it back. */
export async function sign(page: Page) {
  await page.setViewportSize({ width: 915, height: 412 })
  await page.getByText("Farmer's Signature").waitFor()
  await drawUntilSigned(page, signature)
  await button(page, 'Print GRN').tap()
  await page.getByRole('heading', { name: 'Print GRN' }).waitFor()
  await page.setViewportSize({ width: 412, height: 915 })
}

/** How many times as wide as high a drawing is. Whatever becomes of a signature, it keeps that. */
export function proportionsOf(spots: readonly { x: number; y: number }[]): number {
  const extent = (places: number[]) => Math.max(...places) - Math.min(...places)
  return extent(spots.map(({ x }) => x)) / extent(spots.map(({ y }) => y))
}

/** Where a picture is dark. */
export function inkOn(picture: string) {
  const { width, rgba } = decodePng(picture.slice(picture.indexOf(',') + 1))._unwrapOrThrow()
  const spots = Array.from({ length: rgba.length / 4 }, (_, dot) => ({ x: dot % width, y: Math.floor(dot / width) }))
  return spots.filter((_, dot) => (rgba[4 * dot] ?? 0) < 128)
}

/** Gives the total that the form shows. */
export async function agreeOnPrice(screen: Screen, price: string): Promise<number> {
  await button(screen, 'Generate GRN').tap()
  await screen.getByRole('textbox', { name: 'Price per dry kilogram:' }).fill(price)
  const total = await screen.getByText(/^[\d.]+ XAF$/).textContent()
  await button(screen, 'Form GRN').tap()
  await button(screen, 'Sign and Print').tap()
  return Number.parseFloat(total ?? '')
}

/** What came out of the printers, the latest last. */
export const printedLabels = (page: Page) =>
  page.evaluate(() => handset.printer.current().printed.map(({ text }) => text))
