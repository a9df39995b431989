/*
 * Plays a closed stretch of work before the rest of the season, with its own growers, barrels, hub
 * and cocoon; only the tumblers and tables are shared. Growers and barrels are registered first,
 * as the hub needs them for the batches. The bags of all batches gather in one list, from which
 * the shipments then take the oldest. At the end some barrels are handed out and stay out.
 */
import { estimateDryWeightByVolumeInGrams, JuteBagsStorage, Shipment } from '@/domain'
import { Barrels } from './Barrels'
import { Collecting } from './Collecting'
import { type Grower, registerGrower } from './growers'
import { type Equipment, Hub } from './Hub'
import type { Season } from './Season'

const DAY = 24
/** Before everything that the season tells. */
const ENDED_DAYS_AGO = 92
const DAYS = 24
const BARRELS = 160
const BAGS_PER_BATCH = 5
const BAGS_PER_LORRY = 40

/**
 * A month of earlier years: a batch on each of its days. 80 of the 120 bags have left, a quarter of the barrels stands
 * at farmers.
 */
export async function playMonth(season: Season, { tumblers, tables, growers: neighbours }: Equipment): Promise<void> {
  const growers: Grower[] = []
  // That is 140 days ago, ahead of the first batch at 116. registerGrower does not move the time,
  // so all these growers share one moment.
  season.turnTo((ENDED_DAYS_AGO + 2 * DAYS) * DAY, 'agent')
  // Makes a new person from the first name of one neighbour and the last name of the one before.
  // For index 0, at(-1) takes the last neighbour, so the list must not be empty.
  for (const [index, { farmer, plot, position }] of neighbours.entries()) {
    const { name, gender } = farmer
    // Nobody else in the region may have the whole name.
    const lastName = (neighbours.at(index - 1) as Grower).farmer.name.last
    const neighbour = { firstName: name.first, lastName, isWoman: gender === 'F', plots: 1 }
    const { regionId, villageId } = plot
    // Goes on counting after the neighbours: with forty of them, the first new grower is number
    // 40. Starting from 0 would repeat their phone numbers and national ids.
    const number = neighbours.length + growers.length
    growers.push(await registerGrower(season, neighbour, { number, regionId, villageId, position }))
  }
  const barrels = new Barrels(season, 1000)
  barrels.putBack(...(await barrels.register(BARRELS)))
  const collecting = new Collecting(season, barrels)
  const hub = new Hub(season, { collecting, barrels, tumblers, tables, growers }, 300_001)
  const place = { labelNumber: '000101', name: 'Cocoon 101', capacityLimitInGrams: 6_000_000, isAvailable: true }
  const [cocoon] = await JuteBagsStorage.register(season.newId('JuteBagsStorage'), {
    storageType: 'cocoon',
    ...place,
  })._unwrapOrThrow()

  const bags = []
  for (let day = 0; day < DAYS; day++) {
    // Day 0 lies 116 days back and day 23 lies 93 back, so the time runs forward.
    const batch = await hub.bag(ENDED_DAYS_AGO + DAYS - day, day % 3 === 0 ? [4, 4, 4, 4] : [5, 5, 5])
    // Splits the estimate evenly and turns grams into kilograms: 250,000 g make five bags of 50
    // kg.
    const kilograms = estimateDryWeightByVolumeInGrams(batch.volumeInLiters) / BAGS_PER_BATCH / 1000
    for (let bag = 0; bag < BAGS_PER_BATCH; bag++) bags.push(await hub.fillBag(batch, kilograms))
    // The list holds the bags of earlier days too, so only its last five belong to this batch.
    for (const bag of bags.slice(-BAGS_PER_BATCH)) {
      await bag.seal()._unwrapOrThrow()
      await bag.moveToStorage(cocoon)._unwrapOrThrow()
    }
    const rejected = { foreignMatterWeightInGrams: 610, defectiveBeansWeightInGrams: 1900 }
    await batch.getController().finishBagging(rejected)._unwrapOrThrow()
  }

  // 78 days ago, two weeks after the month ended, when all bags are sealed and stored.
  season.turnTo((ENDED_DAYS_AGO - 14) * DAY, 'supervisor')
  for (const title of ['Douala', 'Kribi']) {
    const payload = { grade: 'premium', title } as const
    const [shipment] = await Shipment.register(season.newId('Shipment'), payload)._unwrapOrThrow()
    // splice removes what it answers: the first lorry takes bags 0 to 39, the second 40 to 79, and
    // the last 40 of the 120 stay in the cocoon.
    for (const bag of bags.splice(0, BAGS_PER_LORRY)) await shipment.addJuteBag(bag)._unwrapOrThrow()
    await shipment.ship({})._unwrapOrThrow()
  }
  // Ten growers with 4 barrels each hold 40 of the 160. They are never collected here, so they
  // remain with the growers.
  for (const grower of growers.slice(0, 10)) await collecting.handOut(grower, 4, ENDED_DAYS_AGO * DAY)
}
