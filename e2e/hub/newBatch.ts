/*
 * Supplies the journeys about new batches with cocoa, tumblers and the steps they share.
 * findCocoaForBatch resets the server and picks a harvest for each stage; the page helpers then
 * follow one order, from the list of ready cocoa to the tumbler, the scanning panel and the
 * measurements. beginBatchToday goes round the page and posts its event straight to the server.
 */
import type { Page } from 'playwright-core'
import { Batch, CDateTime, type Tumbler } from '@/domain'
import type { RunningServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import type { KnownBarrel } from '../field/barrels'
import { button, noOverlay, panel } from '../field/pickup'
import { entitiesOf } from '../harness/entitiesOf'
import { harvestsOf, openHubWork } from './harvests'

export type KnownTumbler = Pick<Tumbler, 'id' | 'labelNumber' | 'status' | 'batchId'>
type KnownBatch = Pick<Batch, 'id' | 'labelNumber' | 'grade' | 'volumeInLiters'>

export const tumblersOf = (server: RunningServer) => entitiesOf<KnownTumbler>(server, 'Tumbler')
export const batchesOf = (server: RunningServer) => entitiesOf<KnownBatch>(server, 'Batch')

/** On a new day: what ferments at the hub, and the tumblers. */
export async function findCocoaForBatch(server: RunningServer) {
  // The reset comes before the reads, so that what is handed out describes the data the page will
  // open.
  await server.control.reset()
  // Harvests without barrels are left out, as the journeys need something to scan.
  const harvests = (await harvestsOf(server)).filter(({ barrels }) => barrels.length > 0)
  // Picks by place among the harvests of the same status and grade, and fails at once when there
  // is none. The places 0 and 1 tell ripe from young below, so this rests on the order in which
  // the server lists them.
  const find = (status: string, grade: string, index = 0) => {
    const found = harvests.filter(harvest => harvest.status === status && harvest.grade === grade)[index]
    if (!found) throw new Error(`No ${grade} harvest is ${status}`)
    return { ...found, barrels: found.barrels as [KnownBarrel, KnownBarrel, ...KnownBarrel[]] }
  }
  const tumblers = await tumblersOf(server)
  return {
    ready: find('ready-for-batch', 'premium'),
    /** Long enough in the barrels, though nobody has marked it. */
    ripe: find('awaiting-fermentation', 'premium', 0),
    young: find('awaiting-fermentation', 'premium', 1),
    domestic: find('awaiting-fermentation', 'domestic'),
    weighed: find('awaiting-quality-control', 'premium'),
    free: tumblers.find(({ status }) => status === 'available') as KnownTumbler,
    busy: tumblers.filter(({ status }) => status === 'busy') as [KnownTumbler, ...KnownTumbler[]],
  }
}

/** Before the hub opens, the youngest batch of the demonstration is one of yesterday. */
export async function beginBatchToday(server: RunningServer, { id: tumblerId, labelNumber }: KnownTumbler) {
  const { client, handset, facilityPath } = await clientOf(server, 'operator')
  const today = CDateTime.now().toFormat('yyyyLLdd')
  const batch = { tumblerId, labelNumber: `${labelNumber}-${today}`, grade: 'premium', volumeInLiters: 300 }
  // Creating only records the event on the handset; the post below carries it to the server.
  await handset.create(Batch, 'BatchCreated', batch)
  await client.post(`${facilityPath}/sync`, { seq: 0, events: handset.events })
}

export async function openNewBatch(page: Page) {
  await openHubWork(page, 'operator', /Ready for a batch/)
  await button(page, 'Create a Batch').tap()
  await page.getByText('Select tumbler:').waitFor()
  await noOverlay(page)
}

/** Holds the handset to the tag of a tumbler. */
export const tapTumbler = (page: Page, { id }: KnownTumbler) =>
  page.evaluate(tumblerId => handset.nfc.tap(handset.nfc.tagOf({ type: 'T', payload: { tumblerId } })), id)

/**
 * The tag only selects the tumbler; the button settles it and brings the scanning panel.
 */
export async function chooseTumbler(page: Page, tumbler: KnownTumbler) {
  await tapTumbler(page, tumbler)
  await button(page, 'Choose Tumbler').tap()
  await panel(page).waitFor()
  await noOverlay(page)
}

/**
 * Gives every harvest on the page the same values, typed as a person would, and overwrites what
 * was there. It takes the fields present at that moment, so a harvest added later needs another
 * call.
 */
export async function measure(page: Page, ph: string, brix: string) {
  for (const field of await page.getByRole('textbox', { name: 'pH' }).all()) await field.fill(ph)
  for (const field of await page.getByRole('textbox', { name: 'brix%' }).all()) await field.fill(brix)
}
