/*
 * Plays the present state of a hub and its surroundings: harvests at several stages, barrels with
 * farmers and in cars, and damaged ones. The steps are grouped by place and not by time, so the
 * hours ago jump back from 3.5 to 9 and then to 26. One nextGrower serves all groups, so a call
 * added in the middle can change which growers the later steps get. A command that fails throws,
 * and the rest is not played.
 */
import type { Barrels } from './Barrels'
import type { Collecting } from './Collecting'
import type { Grower } from './growers'
import { inTurn } from './inTurn'
import type { Season } from './Season'

interface Countryside {
  barrels: Barrels
  collecting: Collecting
  growers: Grower[]
}

/** What lies between the farmers and the tumblers now: barrels and harvests in every state. */
export async function playToday(season: Season, { barrels, collecting, growers }: Countryside): Promise<void> {
  // The batches were made of the first growers' cocoa.
  const nextGrower = inTurn(growers.toReversed())

  // At the hub
  const ripe = await collecting.collect(nextGrower(), { barrels: 4, hoursAgo: 52, until: 'approved' })
  await collecting.collect(nextGrower(), { barrels: 3, hoursAgo: 49, until: 'approved' })
  await collecting.collect(nextGrower(), { barrels: 3, hoursAgo: 30, until: 'approved' })
  const domestic = await collecting.collect(nextGrower(), { barrels: 2, hoursAgo: 28, until: 'approved' })
  await domestic.changeGrade({ grade: 'domestic' })._unwrapOrThrow()
  // Of the four approved harvests only the oldest, from 52 hours ago, goes on to be ready for a
  // batch.
  await ripe.markReadyForBatch()._unwrapOrThrow()
  const doubtful = await collecting.collect(nextGrower(), { barrels: 2, hoursAgo: 27, until: 'weighed' })
  // This harvest was taken only as far as 'weighed', so it is escalated without having been
  // approved.
  await doubtful.getController().escalateAllBarrels(['low-harvest-quality'], 'Smells of smoke')._unwrapOrThrow()
  await collecting.collect(nextGrower(), { barrels: 3, hoursAgo: 6, until: 'weighed' })
  await collecting.collect(nextGrower(), { barrels: 2, hoursAgo: 5.5, until: 'weighed' })
  await collecting.collect(nextGrower(), { barrels: 3, hoursAgo: 4, until: 'delivered' })
  await collecting.collect(nextGrower(), { barrels: 2, hoursAgo: 3.5, until: 'delivered' })

  const returned = await collecting.loadCar(3, 9, 'driver')
  for (const barrel of returned) await barrel.deliverToFacility()._unwrapOrThrow()

  // At farmers
  for (const count of [2, 3, 2, 4, 2]) await collecting.handOut(nextGrower(), count, 26)
  // Kept in a variable, because the barrel and the deactivation must concern the same farmer, and
  // another nextGrower() would move on.
  const retired = nextGrower()
  await collecting.handOut(retired, 1, 26)
  // Six hours after the barrel was handed out, 26 against 20, and at the farmer's own position.
  season.turnTo(20, 'agent', retired.position)
  await retired.farmer.deactivate({ reason: 'Has leased the land to a cousin' })._unwrapOrThrow()
  await collecting.collect(nextGrower(), { barrels: 2, hoursAgo: 2, until: 'collected', keepAtFarmer: true })

  // In the cars
  for (const by of ['driver', 'agent', 'secondDriver'] as const) {
    await collecting.loadCar(3, 26, by)
    await collecting.collect(nextGrower(), { barrels: 3, hoursAgo: 1.5, until: 'signed', by })
    await collecting.refuse(nextGrower(), 1, 0.8, by)
  }
  await collecting.collect(nextGrower(), { barrels: 1, hoursAgo: 1, until: 'collected', by: 'secondDriver' })

  // Brought to the hub last
  await collecting.collect(nextGrower(), { barrels: 1, hoursAgo: 2.5, until: 'delivered' })
  const visited = nextGrower()
  const [muddy] = await collecting.handOut(visited, 1, 26)
  season.turnTo(1.5, 'driver', visited.position)
  // The first element of the array may be undefined, hence the ?. here: without a barrel, the
  // pick-up and the delivery would be skipped silently, not fail.
  await muddy?.pickUpFromFarmer({ farmerId: visited.farmer.id, contentsStatus: 'dirty' })._unwrapOrThrow()
  await muddy?.deliverToFacility()._unwrapOrThrow()

  // Out of use
  season.turnTo(3, 'supervisor')
  const [cracked, unreadable] = await barrels.register(2)
  await cracked?.markBarrelDamaged({ damageDescription: 'Cracked rim' })._unwrapOrThrow()
  await unreadable?.markRfidTagDamaged()._unwrapOrThrow()
  await barrels.register(3, false)
}
