/*
 * Brings cocoa from batches in bagging into jute bags, and the bags through the store into
 * shipments. The steps load the entities afresh, keep those whose status fits, and mostly let
 * `withOne` run a command on a random one. Nothing but the stored statuses links one step to the
 * next, so they can be taken in any order and by several people. `bagDetours` works against that
 * way: it unseals, damages, discards, takes out and cancels. A step gives undefined when it finds
 * nothing to work on.
 */
import {
  asyncResult,
  Batch,
  JuteBag,
  JuteBagHarvest,
  JuteBagsStorage,
  okAsync,
  type ResultAsync,
  Shipment,
} from '@/domain'
import { all, newId, newLabel, type Step, type Workplace, withOne } from './steps'

const bagsWith = async (...statuses: string[]) => (await all(JuteBag)).filter(({ status }) => statuses.includes(status))
const isFilled = ({ contentsStatus }: JuteBag) => contentsStatus !== 'empty'
const bagging = async () => (await all(Batch)).filter(({ location }) => location.type === 'bagging')
const preparing = async () => (await all(Shipment)).filter(({ status }) => status === 'preparing')

/** From the tables into bags, and out of the gate. */
export const bagSteps: Step[] = [
  async work => {
    const shares = (await all(JuteBagHarvest)).filter(({ discardedAt }) => !discardedAt)
    // Discarded shares are already gone from `shares`, so a batch with three shares of which one
    // was discarded may get another.
    const isLeft = ({ id }: Batch) => shares.filter(({ batchId }) => batchId === id).length < 3
    return withOne(work, (await bagging()).filter(isLeft), batch => addShare(work, batch))
  },
  async work => withOne(work, (await bagsWith('bagging')).filter(isFilled), bag => bag.seal()),
  async work =>
    withOne(work, await bagging(), batch =>
      asyncResult(async () => {
        // While a bag in bagging still holds a share of this batch, the step succeeds without
        // doing anything, and a later turn can finish the batch.
        const isOpen = (await bagsWith('bagging')).some(bag => bag.hasHarvestFromBatch(batch.id))
        const rejected = { foreignMatterWeightInGrams: 120, defectiveBeansWeightInGrams: 80 }
        return isOpen ? okAsync<unknown>(undefined) : batch.getController().finishBagging(rejected)
      }),
    ),
  async work =>
    withOne(
      work,
      (await bagsWith('bagging', 'sealed')).filter(bag => bag.isDamaged),
      repair,
    ),
  async work => {
    const storages = await all(JuteBagsStorage)
    return withOne(work, await bagsWith('sealed'), bag => work.chances.pick(storages).addJuteBag(bag))
  },
  async work => {
    const shipments = await preparing()
    const bags = await bagsWith('sealed')
    // The first sealed bag settles the grade. Without a shipment of that grade in preparation this
    // turn only registers one, and a later turn puts bags into it.
    const grade = bags[0]?.grade
    if (!grade) return undefined
    const shipment = shipments.find(open => open.grade === grade)
    return shipment
      ? withOne(work, bags, bag => shipment.addJuteBag(bag))
      : Shipment.register(newId(), { grade, title: 'Port' })
  },
  async work => withOne(work, await preparing(), shipment => shipment.ship()),
  async work => {
    // The shipment has ended while somebody put the bag into it.
    const open = (await preparing()).map(({ id }) => id)
    const left = (await bagsWith('added-to-shipment')).filter(({ shipmentId = '' }) => !open.includes(shipmentId))
    return withOne(work, left, takeOut)
  },
]

/**
 * Declared after the list that names it, which works because the steps look it up when they run
 * and not while the module loads.
 */
const repair = (bag: JuteBag) => bag.markDamageFixed()
const takeOut = (bag: JuteBag) => bag.removeFromShipmentByShipmentId({ shipmentId: bag.shipmentId ?? '' })

export const bagDetours: Step[] = [
  async work => withOne(work, await bagsWith('sealed'), bag => bag.unseal()),
  async work =>
    withOne(work, await bagsWith('bagging', 'sealed'), bag => bag.markDamaged({ damageDescription: 'Torn' })),
  async work => withOne(work, await bagsWith('bagging', 'sealed'), bag => bag.discardDamaged()),
  async work =>
    withOne(work, (await bagsWith('bagging')).filter(isFilled), bag => bag.deleteJuteBagHarvest(bag.batchIds[0] ?? '')),
  async work => withOne(work, await bagsWith('added-to-shipment'), takeOut),
  async work => withOne(work, await preparing(), shipment => shipment.updateNotes({ notes: 'By lorry' })),
  async work => withOne(work, await preparing(), shipment => shipment.cancel()),
]

/** Into a bag that is begun, or into a new one. */
function addShare(work: Workplace, batch: Batch): ResultAsync<unknown> {
  // From 1,000 to 9,999 grams, as `below(9_000)` ends at 8,999.
  const share = { weightInGrams: 1_000 + work.chances.below(9_000) }
  return asyncResult(async () => {
    // The bag itself decides whether it takes this grade and batch, so the share isn't offered to
    // one that would refuse it.
    const begun = (await bagsWith('bagging')).filter(bag => bag.ensureCanAddContents(batch.grade, batch.id).isOk())
    const chosen =
      begun.length > 0 && work.chances.chance(0.7)
        ? okAsync(work.chances.pick(begun))
        : JuteBag.register(newId(), { labelNumber: newLabel(work, 6) }).map(([bag]) => bag)
    return chosen.andThen(bag => batch.getController().registerJuteBagHarvest(bag, newId(), share))
  })
}
