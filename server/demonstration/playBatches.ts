/*
 * Plays the batches from the oldest to the youngest and leaves some unfinished on the way. The hub
 * takes each batch to its stage, while the code here stores the bags, loads the shipments and adds
 * a comment. Of three shipments one is shipped, one is cancelled, and one stays open and is
 * answered. The steps are awaited one by one, because they share the season's current time and its
 * counters for ids.
 */
import { type JuteBagsStorage, Shipment } from '@/domain'
import type { Hub } from './Hub'
import type { Season } from './Season'

const DAY = 24

interface Storages {
  cocoon: JuteBagsStorage
  pallet: JuteBagsStorage
}

/**
 * Batches at every stage: the oldest have left with a lorry, the youngest was begun this morning. Answers the shipment
 * that the next lorry takes.
 */
export async function playBatches(season: Season, hub: Hub, { cocoon, pallet }: Storages): Promise<Shipment> {
  // Takes a batch through to the end of bagging: the bags are filled and stored first, and only
  // then is bagging finished, with the weights that were sorted out.
  const bagAll = async (daysAgo: number, storage: JuteBagsStorage) => {
    const batch = await hub.bag(daysAgo, [4, 4])
    const bags = await hub.fillBags(batch)
    for (const bag of bags) await bag.moveToStorage(storage)._unwrapOrThrow()
    const rejected = { foreignMatterWeightInGrams: 420, defectiveBeansWeightInGrams: 1150 }
    await batch.getController().finishBagging(rejected)._unwrapOrThrow()
    return bags
  }

  // Both batches share a cocoon, and their bags are kept together because one shipment takes them
  // all.
  const shipped = [...(await bagAll(30, cocoon)), ...(await bagAll(27, cocoon))]
  const sold = await startShipment(season, 'Douala, first lorry')
  for (const bag of shipped) await sold.addJuteBag(bag)._unwrapOrThrow()
  // The season counts in hours, the hub's calls here in days, hence the factor.
  season.turnTo(11 * DAY, 'supervisor')
  await sold.ship({ notes: 'Sealed by the buyer' })._unwrapOrThrow()

  const stored = await bagAll(22, cocoon)
  await bagAll(18, pallet)
  season.turnTo(2 * DAY, 'operator')
  const next = await startShipment(season, 'Douala, second lorry')
  // Only two bags are loaded; the others of this batch remain in the cocoon, so there is something
  // left to add by hand.
  for (const bag of stored.slice(0, 2)) await next.addJuteBag(bag)._unwrapOrThrow()
  const cancelled = await startShipment(season, 'Kribi')
  await cancelled.cancel({ notes: 'The road was closed' })._unwrapOrThrow()

  // Neither this batch nor the domestic one below gets finishBagging here. This one shows a sealed
  // bag of 50.6 kg, an unsealed one of 22.3 kg, and one that is marked as damaged before it is
  // discarded.
  const bagging = await hub.bag(13, [4, 3])
  const sealed = await hub.fillBag(bagging, 50.6)
  await sealed.seal()._unwrapOrThrow()
  await hub.fillBag(bagging, 22.3)
  const torn = await hub.fillBag(bagging, 8)
  await torn.markDamaged({ damageDescription: 'Torn on the scales' })._unwrapOrThrow()
  await torn.discardDamaged()._unwrapOrThrow()
  const domestic = await hub.bag(12.5, [3], 'domestic')
  await hub.fillBag(domestic, 24.5)

  await hub.dry(11.5, [4, 4, 2])
  const slow = await hub.dry(8, [4, 4])
  await hub.dry(7, [3], 'domestic')
  // These are 20 hours, not days: the comment is younger than the batch it belongs to.
  season.turnTo(20, 'supervisor')
  const comment = 'Turn the beans twice a day until the rain is over'
  await slow.postComment(season.newId('BatchComment'), comment)._unwrapOrThrow()

  await hub.ferment(5, [4, 4])
  await hub.ferment(2, [4, 4, 3])
  await hub.ferment(0.2, [4, 2])
  return next
}

/**
 * Sets no time or colleague, so the shipment is recorded under whatever was set last.
 */
async function startShipment(season: Season, title: string): Promise<Shipment> {
  const [shipment] = await Shipment.register(season.newId('Shipment'), { grade: 'premium', title })._unwrapOrThrow()
  return shipment
}
