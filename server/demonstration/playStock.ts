/*
 * Fills a hub's storages with the bags of thirty batches, then sends some of them off and closes
 * one storage. The batches put their sealed bags into one list, oldest first, and store takes them
 * from its front, so the order of its calls decides which bags lie where. A command that fails
 * throws and ends the telling.
 */
import { estimateDryWeightByVolumeInGrams, type JuteBag, type JuteBagsStorage, type Shipment } from '@/domain'
import type { Hub } from './Hub'
import type { Season } from './Season'

const DAY = 24
const BATCHES = 30
const GRAMS_PER_BAG = 50_000

interface Stock {
  storages: Record<'shipped' | 'full' | 'filled' | 'closed' | 'pallet' | 'cell', JuteBagsStorage>
  shipment: Shipment
}

/** What the harvest before left behind: some two hundred bags, part of which wait for the next lorry. */
export async function playStock(season: Season, hub: Hub, { storages, shipment }: Stock): Promise<void> {
  const bags: JuteBag[] = []
  // The batches lie a day and a half apart, from 79 days ago to 79 - 1.5 * 29 = 35.5, so all are
  // bagged before the storing 15 days ago.
  for (let batch = 0; batch < BATCHES; batch++) bags.push(...(await bagLargeBatch(hub, 79 - 1.5 * batch)))

  season.turnTo(15 * DAY, 'operator')
  const store = async (storage: JuteBagsStorage, count: number) => {
    // splice removes what it returns, so no bag is stored twice.
    const stored = bags.splice(0, count)
    for (const bag of stored) await bag.moveToStorage(storage)._unwrapOrThrow()
    return stored
  }
  const waiting = await store(storages.shipped, 38)
  await store(storages.closed, 9)
  await store(storages.pallet, 14)
  await store(storages.cell, 8)
  // Until not one more fits in.
  while (bags[0] && (await storages.full.canAcceptJuteBag(bags[0])._unwrapOrThrow())) await store(storages.full, 1)
  await store(storages.filled, bags.length)

  season.turnTo(2 * DAY, 'operator')
  for (const bag of waiting) await shipment.addJuteBag(bag)._unwrapOrThrow()
  season.turnTo(DAY, 'supervisor')
  await storages.closed.makeUnavailable()._unwrapOrThrow()
}

async function bagLargeBatch(hub: Hub, daysAgo: number): Promise<JuteBag[]> {
  const batch = await hub.bag(daysAgo, [11, 11])
  const grams = estimateDryWeightByVolumeInGrams(batch.volumeInLiters)
  // Whole bags of about 50 kg share the batch evenly: 330,000 g give round(6.6) = 7 bags of some
  // 47.1 kg.
  const count = Math.round(grams / GRAMS_PER_BAG)
  const bags: JuteBag[] = []
  while (bags.length < count) {
    const bag = await hub.fillBag(batch, grams / count / 1000)
    await bag.seal()._unwrapOrThrow()
    bags.push(bag)
  }
  const rejected = { foreignMatterWeightInGrams: 1300, defectiveBeansWeightInGrams: 2900 }
  await batch.getController().finishBagging(rejected)._unwrapOrThrow()
  return bags
}
