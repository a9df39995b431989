/*
 * Describes one complete trip that can be played on different screens. The plan is read from the
 * server before anything moves, and the steps then use its barrels and plots by position. The
 * visits to two farmers happen without a network, and the return to the facility with it, so the
 * events wait on the handset until then. The list of expected events at the end mirrors these
 * steps in order, and a changed step needs a changed list.
 */
import type { Farm, Farmer } from '@/domain'
import type { RunningServer } from '@/server'
import { entitiesOf } from '../harness/entitiesOf'
import type { Screen } from '../harness/Screen'
import { barrelsOf, carOf, type KnownBarrel } from './barrels'
import { button } from './pickup'
import { atFarmer, visitFarmer } from './visit'

/** What a field agent finds on the way: a farmer with several plots, another with one, and barrels at both. */
export async function planTrip(server: RunningServer) {
  // The four reads do not depend on each other, so they run side by side.
  const [farmers, farms, barrels, car] = await Promise.all([
    entitiesOf<Farmer>(server, 'Farmer'),
    entitiesOf<Farm>(server, 'Farm'),
    barrelsOf(server),
    carOf(server, 'agent'),
  ])
  // Farmers are found by first name, and plots and barrels by the farmer's id. The tuple types
  // promise three of each, but nothing checks that here.
  const visit = (first: string) => {
    const id = farmers.find(({ name }) => name.first === first)?.id
    return {
      plots: farms.filter(({ farmerId }) => farmerId === id).map(({ name }) => name) as [string, string, string],
      barrels: barrels.filter(({ location }) => location.id === id) as [KnownBarrel, KnownBarrel, KnownBarrel],
    }
  }
  return {
    victor: visit('Victor'),
    brigitte: visit('Brigitte'),
    emptyInCar: car.filter(({ contentsStatus }) => contentsStatus === 'empty') as [KnownBarrel, KnownBarrel],
    dirtyInCar: car.filter(({ contentsStatus }) => contentsStatus === 'dirty') as [KnownBarrel],
  }
}

type Trip = Awaited<ReturnType<typeof planTrip>>

/**
 * What differs between the screens is left to the caller: how a lid is tapped and how the network
 * is switched.
 */
type Hands = {
  /** Holds the handset to each of the lids, once a list is open, until the barrel is in it. */
  scan: (...barrels: KnownBarrel[]) => Promise<void>
  /**
   * Either may return a promise or nothing, as makeTrip awaits the result in both cases.
   */
  network: { turnOff(): unknown; turnOn(): unknown }
}

/**
 * The name is matched in part, so a card is still found when its label also carries a count. The
 * button helper wants the exact name.
 */
const card = (screen: Screen, words: string) => screen.getByRole('button', { name: words })

/** Begins in the field, and ends at the facility with an empty car. */
export async function makeTrip(screen: Screen, trip: Trip, { scan, network }: Hands) {
  // Off before the first visit and on again only after the field has been left, so that both
  // farmers are served from what the handset already knows.
  await network.turnOff()
  await visitFarmers(screen, trip, scan)
  await button(screen, 'Leave').tap()
  await network.turnOn()
  await button(screen, 'At the Facility').tap()
  await returnBarrels(screen, trip, scan)
}

async function visitFarmers(screen: Screen, { victor, brigitte, emptyInCar }: Trip, scan: Hands['scan']) {
  await visitFarmer(screen, 'Victor Noah')
  await button(screen, 'Deliver Barrels').tap()
  // This first empty barrel stays with the farmer, which is why the return later begins at the
  // second.
  await scan(emptyInCar[0])
  await button(screen, 'Confirm Delivery').tap()

  const [a, b, c] = victor.barrels
  // One harvest for each plot: the first two barrels belong to plot 0 and the third to plot 1.
  // That gives two collected harvests among the expected events.
  const harvests = [[a, b], [c]]
  for (const [index, filled] of harvests.entries()) {
    await atFarmer(screen).waitFor()
    await button(screen, 'Pick Up Barrels').tap()
    await card(screen, 'Barrels with cocoa').tap()
    // The fallback only satisfies the type, as both indexes lie within the three plots that are
    // promised.
    await button(screen, victor.plots[index] ?? '').tap()
    await scan(...filled)
    await button(screen, 'Finish Pick Up').tap()
    await screen.getByRole('radio', { name: 'Good' }).tap()
    await card(screen, 'Pickup').tap()
  }
  await atFarmer(screen).waitFor()
  await button(screen, 'Leave Farmer').tap()
  // The harvests were confirmed without a signature, so leaving raises this question. The last
  // button of the same name is the one that answers it.
  await screen.getByRole('heading', { name: 'GRN was not signed' }).waitFor()
  await button(screen, 'Leave Farmer').last().tap()

  await visitFarmer(screen, 'Brigitte Assiga')
  await button(screen, 'Pick Up Barrels').tap()
  await card(screen, 'Unused barrels').tap()
  // The first barrel of the second farmer is taken along unused, the second as a rejected harvest.
  // Both are therefore in the car for the return.
  await scan(brigitte.barrels[0])
  await button(screen, 'Confirm Pick Up').tap()
  // Confirming leads back to the choice of lists and not to the farmer, so the next card is
  // pressed without opening the pickup again.
  await card(screen, 'Dirty barrels').tap()
  await scan(brigitte.barrels[1])
  await screen.getByRole('textbox', { name: 'Rejection reason' }).fill('Mouldy beans')
  await button(screen, 'Confirm Pick Up').tap()
  // The card shows that the rejection is done. Going back any earlier could meet the list that is
  // still closing.
  await card(screen, 'Dirty barrels').waitFor()
  await button(screen, 'Back').tap()
  await atFarmer(screen).waitFor()
  // Nobody is asked where nothing is left to do.
  await button(screen, 'Leave Farmer').tap()
}

async function returnBarrels(screen: Screen, { brigitte, emptyInCar, dirtyInCar }: Trip, scan: Hands['scan']) {
  // Cocoa goes first, which puts its events before those of the other barrels in tripEvents.
  await returnCocoa(screen)
  await card(screen, 'Unused barrels').tap()
  // The rest of the empty barrels, the dirty one and the two from the second farmer make the five
  // deliveries that follow the three filled barrels in tripEvents.
  await scan(...emptyInCar.slice(1), ...dirtyInCar, ...brigitte.barrels.slice(0, 2))
  await button(screen, 'Confirm Return').tap()
  await button(screen, 'Pick Up Barrels').waitFor()
}

/**
 * Starts on the facility screen and signs for all the notes at once. It does not wait for the
 * result, so a caller has to await what comes next.
 */
export async function returnCocoa(screen: Screen) {
  await button(screen, 'Return Barrels').tap()
  await card(screen, 'Barrels with cocoa').tap()
  await screen.getByRole('checkbox', { name: 'Confirm all' }).tap()
  await button(screen, 'Confirm Return').tap()
}

/** All that the server learns of the trip. */
export const tripEvents = [
  // At the farmer with several plots
  'BarrelHandedToFarmer',
  'BarrelFilledWithHarvest',
  'BarrelFilledWithHarvest',
  'BarrelHarvestQualityControlPassedAtFarmer',
  'BarrelHarvestQualityControlPassedAtFarmer',
  'FarmHarvestCollected',
  'BarrelFilledHarvestIdAssigned',
  'BarrelFilledHarvestIdAssigned',
  'BarrelFilledWithHarvest',
  'BarrelHarvestQualityControlPassedAtFarmer',
  'FarmHarvestCollected',
  'BarrelFilledHarvestIdAssigned',
  // At the other one
  'BarrelPickedUpFromFarmer',
  'BarrelFilledWithHarvest',
  'FarmHarvestCollected',
  'BarrelHarvestRejectedAtFarmer',
  'FarmHarvestRejected',
  // At the facility: the filled barrels of a note, then the others
  'FarmHarvestDeliveredToFacility',
  ...new Array(3 + 5).fill('BarrelDeliveredToFacility'),
]
