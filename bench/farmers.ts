/*
 * Times three steps on the way to a farmer: the list appears, a search finds one name, and the
 * farmer's screen opens. The server is filled before the handset opens the app, first with
 * barrels, then with farmers sent as events in one sync request. The runs share one page, and each
 * ends by leaving the farmer, which brings back the button that the next run begins with.
 */
import { CDateTime, ENTITY_CHANGED_EVENT, ENTITY_CREATED_EVENT, EntityEvent, EntityId, serializer } from '@/domain'
import { button } from '@/e2e/field/pickup'
import { goToField } from '@/e2e/field/visit'
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { type RunningServer, startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { type Measurement, median } from './measurement'
import { registerBarrels } from './scanning'
import { timeUntil } from './timeUntil'

const FARMERS = 5_000
const BARRELS = 20_000
const RUNS = 7
/** A search begins only when nobody has typed for so long. The figure leaves it out. */
export const TYPING_PAUSE_MS = 200

/**
 * Padding makes the names equally long, so that none is the beginning of another: 7 becomes
 * `Farmer 0007`.
 */
const nameOf = (number: number) => `Farmer ${String(number).padStart(4, '0')}`

/** The way to a farmer among many, on a handset that knows many barrels too. */
export async function measureFarmers(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0, seed: 'staff' })._unwrapOrThrow()
  await registerBarrels(server, BARRELS)
  await registerFarmers(server)
  const browser = await openBrowser(await findChromium())
  const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
  const page = await handset.newPage()
  page.setDefaultTimeout(120_000)
  await goToField(page)

  const lists: number[] = []
  const searches: number[] = []
  const visits: number[] = []
  for (let run = 0; run < RUNS; run++) {
    // A different farmer in each run, 4000 to 4006, so no search repeats an earlier one. The
    // numbers must stay below the count of farmers.
    const sought = nameOf(4_000 + run)
    lists.push(await timeUntil(page, nameOf(0), () => button(page, 'Visit Farmer').tap()))
    await button(page, 'Search by name').tap()
    const field = page.getByRole('textbox', { name: 'Search by name' })
    searches.push(await timeUntil(page, sought, () => field.fill(sought)))
    await button(page, sought).tap()
    visits.push(await timeUntil(page, 'Barrels at farmer', () => button(page, 'Confirm Farmer').tap()))
    await button(page, 'Leave Farmer').tap()
  }
  await browser.close()
  await server.stop()
  // The typing pause is taken off the median of the searches: 260 ms measured count as 60 ms.
  return [
    { name: 'the first of 5,000 farmers listed', figure: median(lists), unit: 'ms' },
    { name: 'one of 5,000 farmers searched', figure: median(searches) - TYPING_PAUSE_MS, unit: 'ms' },
    { name: 'a farmer opened', figure: median(visits), unit: 'ms' },
  ]
}

/** Active ones, with a farm each. */
async function registerFarmers(server: RunningServer) {
  const { client, handset, facilityPath } = await clientOf(server, 'agent')
  const { userId: initiatedBy, tenantId, facilityId } = handset.user
  const { facilities } = (await client.get('/users/me')).body
  const regionId = facilities[0].region.id
  // Turns a story into pairs of event and version. The place in the story is the version, so the
  // first event, at 0, creates the entity and the later ones change it.
  const eventsOf = (entityType: string, entityId: EntityId, story: [name: string, payload: object][]) =>
    story.map(([name, payload], version) => {
      const kind = version === 0 ? ENTITY_CREATED_EVENT : ENTITY_CHANGED_EVENT
      const entity = { entityType, entityId, tenantId, facilityId }
      const event = EntityEvent.assemble(name, payload, { kind, ...entity, occurredAt: CDateTime.now(), initiatedBy })
      return [serializer.serialize(event), version]
    })

  const events = Array.from({ length: FARMERS }, (_, number) => {
    const farmerId = EntityId().generate()
    const [first = '', last = ''] = nameOf(number).split(' ')
    // Adding the number to 70,000,000 keeps eight digits and gives each farmer a phone number of
    // their own: number 12 gets 237670000012.
    const farmer = {
      type: 'farmer',
      regionId,
      name: { first, last },
      phoneNumber: `2376${70_000_000 + number}`,
      paymentMethod: { method: 'momo', confirmed: true },
    }
    const farm = { farmerId, plotId: EntityId().generate(), landRight: 'owner', name: 'River', isActive: true }
    // The farmer's events come before the farm that refers to them by `farmerId`.
    return [
      ...eventsOf('Farmer', farmerId, [
        ['FarmerRegistered', farmer],
        ['FarmerPhoneNumberConfirmed', {}],
        ['FarmerOnboarded', {}],
      ]),
      ...eventsOf('Farm', EntityId().generate(), [['FarmRegistered', farm]]),
    ]
  }).flat()
  const { body } = await client.post(`${facilityPath}/sync`, { seq: 0, events })
  // A refused event would leave less data than the figures claim, so the benchmark stops here.
  if (body.conflicts.length > 0) throw new Error(`The server refused a farmer: ${JSON.stringify(body.conflicts[0])}`)
}
