/*
 * Plays the round trip of barrels between the facility and the farmers. Empty barrels are picked
 * up, handed to a farmer, filled, and brought back together with signed notes. Where a barrel is
 * and whether it holds a harvest decides which step can take it, and barrels in transit belong to
 * the person who carries them. `returningSteps` stands apart from `collectingSteps`, so that a
 * season can stop collecting and still bring home what is out there.
 */
import {
  Barrel,
  deliverGrnsToFacility,
  FarmHarvest,
  FarmHarvestGrnCollection,
  Grn,
  pickUpHarvest,
  pickUpRejectedHarvest,
  uniq,
} from '@/domain'
import { all, newId, type Step, withOne, withSome } from './steps'

const isMine = (barrel: Barrel, me: string) => barrel.location.type === 'transit' && barrel.location.id === me
const isAtFarmer = ({ location }: Barrel) => location.type === 'farmer'

/** Why cocoa stays with the farmer. */
export const REFUSED_AT_FARMER = 'Mouldy'

/** With these, more cocoa comes. */
export const collectingSteps: Step[] = [
  async work =>
    withSome(
      work,
      (await all(Barrel)).filter(barrel => barrel.locationStatus === 'available'),
      barrel => barrel.pickUpFromPickupZone(),
    ),
  async work =>
    withSome(
      work,
      (await all(Barrel)).filter(barrel => isMine(barrel, work.me) && !barrel.harvest),
      barrel => barrel.handToFarmer({ farmerId: work.chances.pick(work.farmerIds) }),
    ),
  async work => {
    const { chances } = work
    const waiting = (await all(Barrel)).filter(barrel => isAtFarmer(barrel) && !barrel.harvest)
    if (waiting.length === 0) return undefined
    // A barrel is drawn rather than a farmer, so one with more waiting barrels comes up more
    // often.
    const farmerId = chances.pick(waiting).location.id
    // Everybody here has one plot.
    const origin = { farmerId, plotId: farmerId }
    // The drawn barrel passes this filter itself, so one barrel at least is chosen.
    const barrels = chances.some(waiting.filter(({ location }) => location.id === farmerId))
    // From 10 to 19 litres in each barrel.
    const filled = barrels.map(barrel => ({ barrel, volumeInLiters: 10 + chances.below(10) }))
    // What is refused at the farmer counts as full.
    const full = barrels.map(barrel => ({ barrel, volumeInLiters: barrel.getVolumeInLitres() }))
    // About one pickup in ten is a refusal.
    return chances.chance(0.1)
      ? pickUpRejectedHarvest(origin, full, REFUSED_AT_FARMER)
      : pickUpHarvest(origin, filled, { hoursAtFarmer: 50 })
  },
]

/** What is out there comes to the facility. */
export const returningSteps: Step[] = [
  async work => {
    const harvests = (await all(FarmHarvest)).filter(({ status }) => status === 'collected')
    if (harvests.length === 0) return undefined
    // The drawn harvest only leads to its farmer. The note covers whatever `loadUnsignedBy` finds
    // for that farmer, not just this harvest.
    const { farmerId } = work.chances.pick(harvests)
    const data = { pricePerDryKg: 2, signature: 'c2lnbmVk' }
    return FarmHarvestGrnCollection.loadUnsignedBy(farmerId).andThen(unsigned => Grn.sign(newId(), unsigned, data))
  },
  async work => {
    const inCar = (await all(Barrel))
      .filter(barrel => isMine(barrel, work.me))
      .map(({ farmHarvestId }) => farmHarvestId)
    const harvests = (await all(FarmHarvest)).filter(({ id }) => inCar.includes(id))
    // Harvests without a note add nothing, so cocoa that isn't signed for stays in the car.
    // Several harvests can share a note, hence `uniq`.
    const notes = uniq(harvests.flatMap(({ grnId = [] }) => grnId))
    return notes.length > 0 ? deliverGrnsToFacility(work.chances.some(notes)) : undefined
  },
  async work =>
    withSome(
      work,
      (await all(Barrel)).filter(barrel => isMine(barrel, work.me) && !barrel.harvest),
      barrel => barrel.deliverToFacility(),
    ),
  async work =>
    withOne(
      work,
      (await all(Barrel)).filter(barrel => isAtFarmer(barrel) && !barrel.harvest),
      barrel => barrel.pickUpFromFarmer({ farmerId: barrel.location.id, contentsStatus: 'dirty' }),
    ),
]
