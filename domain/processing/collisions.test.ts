/*
 * Replays what is left behind when the steps of two people collide, and checks that the work can
 * go on from there. Each case calls single entities directly to bring about the odd state, then
 * continues with the ordinary steps of a ProcessingDay or a controller. After each case
 * expectBooksToAgree reads the entities back through the entity manager and compares tables,
 * tumblers and bags with the batches.
 */
import { expect, it } from 'vitest'
import { type Entity, type EntityClass, entityManager } from '@/domain/kernel'
import { Batch, DryingTable, JuteBag, JuteBagHarvest, JuteBagHarvestId, Tumbler, withoutDeparted } from '.'
import { ProcessingDay } from './testing'

// When two people change the same thing before they hear of each other, the server refuses what the second one did to it,
// and keeps the rest of that person's step. Whoever comes next must be able to go on from there.

const all = <E extends Entity>(type: EntityClass<E>) => entityManager().findMany(type, {})._unwrapOrThrow()
const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)
const rejected = { foreignMatterWeightInGrams: 0, defectiveBeansWeightInGrams: 0 }

/** Every section and tumbler belongs to a batch that is there, and every gram counts once. */
async function expectBooksToAgree() {
  const batches = await all(Batch)
  // A batch that cannot be found gives undefined, which matches neither place below, so a section
  // or tumbler held by a missing batch fails the check.
  const placeOf = (id?: string) => batches.find(batch => batch.id === id)?.location
  // A table may still list a batch that has gone elsewhere. Such sections are left out first,
  // since a leftover is tolerated as long as readers do not see it.
  for (const table of await withoutDeparted(await all(DryingTable))._unwrapOrThrow()) {
    for (const { batchId } of table.busySections) {
      // A batch can lie on several tables, so its location holds a list of ids that must include
      // this one; a tumbler location holds a single id.
      expect(placeOf(batchId)).toMatchObject({ type: 'drying-table', id: expect.arrayContaining([table.id]) })
    }
  }
  for (const tumbler of await all(Tumbler)) {
    if (tumbler.batchId) expect(placeOf(tumbler.batchId)).toEqual({ type: 'tumbler', id: tumbler.id })
  }

  // Discarded bags are left out, so their weight must not be counted for a batch either.
  const bags = (await all(JuteBag)).filter(({ status }) => status !== 'discarded')
  const inBags = await Promise.all(bags.map(bag => bag.calcTotalWeightInGrams()._unwrapOrThrow()))
  const ofBatches = batches.map(batch => batch.getController().getDryWeightInGrams()._unwrapOrThrow())
  expect(sum(await Promise.all(ofBatches))).toBe(sum(inBags))
  // A bag without a recorded total is compared with its own computed weight and passes; a recorded
  // total must equal the weight of the contents.
  expect(bags.map((bag, index) => bag.totalWeightInGrams ?? inBags[index])).toEqual(inBags)
}

/**
 * Registers the share alone, without adding it to the contents of the bag. This is the state after
 * the server has kept the share but refused the change to the bag.
 */
const registerShare = (bag: JuteBag, batch: Batch, weightInGrams: number) =>
  JuteBagHarvest.register(JuteBagHarvestId.generate(), {
    juteBagId: bag.id,
    batchId: batch.id,
    grade: batch.grade,
    weightInGrams,
  }).map(([share]) => share)

const weightOf = (batch: Batch) => batch.getController().getDryWeightInGrams()._unwrapOrThrow()

it.each<[whatHappened: string, goOn: (day: ProcessingDay) => Promise<void>]>([
  // From the tumbler onto the tables
  [
    'two people filled one tumbler',
    async day => {
      const [first, second] = [
        await day.batchOf(await day.readyHarvest([50])),
        await day.batchOf(await day.readyHarvest([40])),
      ]
      const tumbler = await first.getController().getTumbler()._unwrapOrThrow()
      await tumbler.free({ batchId: first.id })._unwrapOrThrow()
      await (await second.getController().getTumbler()._unwrapOrThrow()).free({ batchId: second.id })._unwrapOrThrow()
      // The tumbler of the first batch now holds the second one. Moving the first to drying must
      // not free it; only the move of the second does.
      await tumbler.fillWith({ batchId: second.id })._unwrapOrThrow()
      await day.moveToDrying(first, [[await day.registerDryingTable(), 'Full']])
      expect(tumbler.batchId).toBe(second.id)
      await day.moveToDrying(second, [[await day.registerDryingTable(), 'Full']])
      expect(tumbler.status).toBe('available')
    },
  ],
  [
    'the filling of a tumbler was heard of after its batch had gone to the table',
    async day => {
      const batch = await day.batchOf(await day.readyHarvest([50]))
      const tumbler = await batch.getController().getTumbler()._unwrapOrThrow()
      await day.moveToDrying(batch, [[await day.registerDryingTable(), 'Full']])
      // The batch is on its table already when the tumbler is filled with it again. Nothing will
      // move it out of there a second time, so the step to bagging has to free the tumbler.
      await tumbler.fillWith({ batchId: batch.id })._unwrapOrThrow()
      await day.moveToBagging(batch)
      expect(tumbler.status).toBe('available')
    },
  ],
  [
    'a batch was downgraded while it went to its table',
    async day => {
      const [batch, table] = [await day.batchOf(await day.readyHarvest([50])), await day.registerDryingTable()]
      day.signIn('hub-operator')
      await (await batch.getController().getTumbler()._unwrapOrThrow()).free({ batchId: batch.id })._unwrapOrThrow()
      await table.fillWith({ batchId: batch.id, sectionSizeType: 'Full' })._unwrapOrThrow()
      // The table already holds a Full section of this batch. A plain second fill would add to it,
      // so the move has to end with one section of 1/2 instead.
      await day.moveToDrying(batch, [[table, '1/2']])
      expect(table.busySections).toEqual([{ batchId: batch.id, sizeType: '1/2' }])
    },
  ],
  [
    'two people brought one batch to different tables',
    async day => {
      const [batch, table] = [await day.dryingBatch(), await day.registerDryingTable()]
      day.signIn('hub-operator')
      // The batch already dries on a table of its own, and this one is filled for it as well.
      // Bagging must free both, or the second would stay busy with a batch that has left.
      await table.fillWith({ batchId: batch.id, sectionSizeType: 'Full' })._unwrapOrThrow()
      await day.moveToBagging(batch)
      expect((await all(DryingTable)).map(({ status }) => status)).toEqual(['available', 'available'])
    },
  ],
  [
    'one of the tables of a batch was freed',
    async day => {
      const [kept, freed] = [await day.registerDryingTable(), await day.registerDryingTable()]
      const batch = await day.dryingBatch([
        [kept, 'Full'],
        [freed, '1/2'],
      ])
      await freed.free({ batchId: batch.id })._unwrapOrThrow()
      // Another batch takes the freed table before the first goes to bagging. Bagging may then
      // free just the table that still holds the first batch, although it once lay on both.
      await day.dryingBatch([[freed, 'Full']])
      await day.moveToBagging(batch)
      expect([kept.status, freed.status]).toEqual(['available', 'busy'])
    },
  ],
  [
    'a table was filled for a batch that had gone to another table',
    async day => {
      const [table, other] = [await day.registerDryingTable(), await day.registerDryingTable()]
      const batch = await day.dryingBatch([[other, 'Full']])
      await table.fillWith({ batchId: batch.id, sectionSizeType: 'Full' })._unwrapOrThrow()
      // The batch lies on the other table, so its section here counts for nothing and this table
      // reads as available.
      const seen = await withoutDeparted([table, other])._unwrapOrThrow()
      expect(seen.map(({ status }) => status)).toEqual(['available', 'busy'])
      const next = await day.dryingBatch([[table, 'Full']])
      // The leftover Full section would leave no room, so the next batch has to replace it rather
      // than lie beside it.
      expect(table.busySections).toEqual([{ batchId: next.id, sizeType: 'Full' }])
    },
  ],
  [
    'a table was filled for a batch that had gone into bags',
    async day => {
      const [batch, table] = [await day.baggingBatch(), await day.registerDryingTable()]
      day.signIn('hub-operator')
      await table.fillWith({ batchId: batch.id, sectionSizeType: 'Full' })._unwrapOrThrow()
      const [seen] = await withoutDeparted([table])._unwrapOrThrow()
      // The table itself keeps its busy status; just the result of withoutDeparted shows it as
      // available. The next fill must therefore clear the leftover on the real table.
      expect([table.status, seen?.status]).toEqual(['busy', 'available'])
      const next = await day.dryingBatch([[table, '1/2']])
      // If the old section had stayed, there would be two entries here, or the fill would have
      // been refused.
      expect(table.busySections).toEqual([{ batchId: next.id, sizeType: '1/2' }])
    },
  ],

  // Into the bags
  [
    'a bag was sealed while somebody filled it',
    async day => {
      const [batch, other] = [await day.baggingBatch(), await day.baggingBatch()]
      const sealed = await day.sealedBag(other, 20_000)
      await registerShare(sealed, batch, 30_000)._unwrapOrThrow()
      // The bag was sealed before the share came, so the 30,000 grams never became part of its
      // contents and must not count for the batch.
      expect(await weightOf(batch)).toBe(0)

      await day.sealedBag(batch, 30_500)
      await sealed.unseal()._unwrapOrThrow()
      await day.fill(sealed, batch, 1_000)
      await sealed.seal()._unwrapOrThrow()
      await batch.getController().finishBagging(rejected)._unwrapOrThrow()
      // 30,500 grams from the new bag and 1,000 from the reopened one. The stray 30,000 must not
      // come back when the bag is unsealed.
      expect(batch.baggedTotals?.totalDryWeightInGrams).toBe(31_500)
    },
  ],
  [
    'two people put the same batch into a bag, and one of them sealed it',
    async day => {
      const [batch, bag] = [await day.baggingBatch(), await day.registerJuteBag()]
      await registerShare(bag, batch, 20_000)._unwrapOrThrow()
      // Both shares name the same bag and batch, but only this second one is added to the contents
      // below. The weight is therefore 25,000 and not the sum of 45,000.
      const kept = await registerShare(bag, batch, 25_000)._unwrapOrThrow()
      const contents = { juteBagHarvestId: kept.id, batchId: batch.id, grade: batch.grade, weightInGrams: 25_000 }
      await bag.addContents(contents)._unwrapOrThrow()
      await bag.sealWithTotalWeightInGrams({ totalWeightInGrams: 25_000 })._unwrapOrThrow()
      expect(await weightOf(batch)).toBe(25_000)
      await batch.getController().finishBagging(rejected)._unwrapOrThrow()
    },
  ],
  [
    'a share was taken out while somebody sealed the bag',
    async day => {
      const batch = await day.baggingBatch()
      const bag = await day.sealedBag(batch, 20_000)
      // The share is deleted directly while the bag stays sealed, so the bag still believes that
      // it holds the batch.
      await (await bag.getJuteBagHarvestByBatchId(batch.id)._unwrapOrThrow()).delete()._unwrapOrThrow()
      await bag.unseal()._unwrapOrThrow()
      // Unsealing has to bring the bag in line with the shares that are left, here none. The grade
      // must go too, as an empty bag has none.
      expect(bag).toMatchObject({ contentsStatus: 'empty', batchIds: [], grade: undefined })
      await day.fill(bag, batch, 10_000)
      await bag.seal()._unwrapOrThrow()
      // Just the new 10,000 grams count; the 20,000 of the deleted share must not be added to
      // them.
      expect(bag).toMatchObject({ batchIds: [batch.id], totalWeightInGrams: 10_000 })
    },
  ],
  [
    'a torn bag was mended while somebody threw it away',
    async day => {
      const batch = await day.baggingBatch()
      const mended = await day.sealedBag(batch, 20_000)
      // The shares are discarded but the bag is not, so its 20,000 grams must still count when the
      // batch is finished.
      await (await mended.getJuteBagHarvests()._unwrapOrThrow()).discardAll()._unwrapOrThrow()
      await batch.getController().finishBagging(rejected)._unwrapOrThrow()
      expect(batch.baggedTotals?.totalDryWeightInGrams).toBe(20_000)
    },
  ],
  [
    'a bag was filled while its batch was finished',
    async day => {
      const [batch, bag] = [await day.baggingBatch(), await day.registerJuteBag()]
      await day.sealedBag(batch, 20_000)
      await batch.getController().finishBagging(rejected)._unwrapOrThrow()
      await bag
        .registerAndAddHarvest(JuteBagHarvestId.generate(), {
          batchId: batch.id,
          grade: batch.grade,
          weightInGrams: 5_000,
        })
        ._unwrapOrThrow()
      await bag.seal()._unwrapOrThrow()
      // The share arrives after the batch was finished with 20,000 grams. The weight still follows
      // the bags, 20,000 + 5,000, and the late bag can be sealed.
      expect(await weightOf(batch)).toBe(25_000)
    },
  ],

  // Onto the lorry
  [
    'a shipment was cancelled while somebody put a bag into it',
    async day => {
      const [bag, shipment] = [await day.sealedBag(await day.baggingBatch(), 500), await day.registerShipment()]
      day.signIn('hub-supervisor')
      // The cancellation comes first and the bag second. Adding the bag must make the shipment
      // usable again, since it is shipped right afterwards.
      await shipment.cancel()._unwrapOrThrow()
      await bag.addToShipmentByShipmentId({ shipmentId: shipment.id })._unwrapOrThrow()
      await shipment.ship()._unwrapOrThrow()
      expect([shipment.status, bag.status]).toEqual(['shipped', 'shipped'])
    },
  ],
])('goes on after %s', async (_, goOn) => {
  await goOn(new ProcessingDay())
  // Runs after the case has gone on, so a leftover that is tolerated halfway must do no harm at
  // the end.
  await expectBooksToAgree()
})
