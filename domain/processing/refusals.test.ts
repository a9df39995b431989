/*
 * Runs commands that the processing domain has to refuse and checks that each one changes nothing.
 * Every table row names the case, the role that gives the command, a part of the expected message
 * and a function that prepares the day. That function returns the command without running it, so
 * preparation and refusal stay apart. The test at the end signs in with the role only after the
 * preparation, then hands the command to leavingNoTrace and compares the message. The rows follow
 * the coffee from tumbler to tables, bags and shipment.
 */
import { expect, it } from 'vitest'
import { FarmHarvestGradedCollection } from '@/domain/collection'
import { leavingNoTrace, type Refusal } from '@/domain/collection/testing/leavingNoTrace'
import { BatchCommentId, BatchController, BatchId, BatchMetricId, JuteBag, JuteBagHarvestId, JuteBagId } from '.'
import { dryingMeasurements, ProcessingDay } from './testing'

// A refused command must leave no trace: a tumbler that is freed while its batch stays in it can never be emptied again.

const rejected = { foreignMatterWeightInGrams: 0, defectiveBeansWeightInGrams: 0 }

/**
 * The message only has to contain the third entry, so a bare field name such as "notes" is enough
 * for a refusal by a schema.
 */
const refusals: Refusal<ProcessingDay>[] = [
  // Into the tumbler
  [
    'a batch of nothing',
    'hub-operator',
    'FarmHarvest collection is empty',
    async day => {
      const tumbler = await day.registerTumbler()
      // The returned function is the command under test. Calling it here already would put its
      // effects into the preparation, where they could not be noticed.
      return () => BatchController.createBatch(BatchId.generate(), tumbler, new FarmHarvestGradedCollection([]))
    },
  ],
  [
    'a batch with a harvest that has fermented too little',
    'hub-operator',
    'Not enough hours in fermentation',
    async day => {
      // The ready harvest stands before the young one, so a command that dealt with them one after
      // the other would have touched the first before it failed on the second.
      const [ready, young] = [await day.readyHarvest([50]), await day.readyHarvest([40])]
      await young.markNotReadyForBatch()._unwrapOrThrow()
      const harvests = new FarmHarvestGradedCollection([ready, young])
      const tumbler = await day.registerTumbler()
      return () => BatchController.createBatch(BatchId.generate(), tumbler, harvests)
    },
  ],
  [
    'a batch with a harvest whose barrels are empty already',
    'hub-operator',
    'agVolumeInLiters',
    async day => {
      const [ready, emptied] = [await day.readyHarvest([50]), await day.readyHarvest([40])]
      // The harvest itself stays ready; only its barrels have been emptied, so the refusal has to
      // come from what is left to extract.
      await emptied.detachFromBarrels()._unwrapOrThrow()
      const harvests = new FarmHarvestGradedCollection([ready, emptied])
      const tumbler = await day.registerTumbler()
      return () => BatchController.createBatch(BatchId.generate(), tumbler, harvests)
    },
  ],
  [
    'a second batch of the day in one tumbler',
    'hub-operator',
    'already exists',
    async day => {
      const batch = await day.batchOf(await day.readyHarvest([50]))
      const tumbler = await batch.getController().getTumbler()._unwrapOrThrow()
      // The first batch moves on to a table, so the refusal cannot rest on an occupied tumbler. A
      // batch label number joins tumbler and day, as in "07-20240305", and would be the same for
      // both batches.
      await day.moveToDrying(batch, [[await day.registerDryingTable(), 'Full']])
      const harvests = new FarmHarvestGradedCollection([await day.readyHarvest([40])])
      return () => BatchController.createBatch(BatchId.generate(), tumbler, harvests)
    },
  ],
  [
    'a batch under the id of another',
    'hub-operator',
    'already exists',
    async day => {
      const { id } = await day.batchOf(await day.readyHarvest([50]))
      const harvests = new FarmHarvestGradedCollection([await day.readyHarvest([40])])
      const tumbler = await day.registerTumbler()
      // Harvest and tumbler are new, so the id is all that this batch shares with the other.
      return () => BatchController.createBatch(id, tumbler, harvests)
    },
  ],
  [
    'a batch made by a driver',
    'driver',
    'Access to Barrel:BarrelHarvestExtracted denied for driver',
    async day => {
      const harvests = new FarmHarvestGradedCollection([await day.readyHarvest([50])])
      const tumbler = await day.registerTumbler()
      // The message names an event of the barrel: making a batch also records events on other
      // entities, and a role that may not record one of them stops the whole command.
      return () => BatchController.createBatch(BatchId.generate(), tumbler, harvests)
    },
  ],

  // Onto the tables
  [
    'a batch spread over a table that is full',
    'hub-operator',
    "Drying Table status mismatch: expected available|partially-available, got: 'busy'",
    async day => {
      const [empty, full] = [await day.registerDryingTable(), await day.registerDryingTable()]
      await day.dryingBatch([[full, 'Full']])
      const batch = await day.batchOf(await day.readyHarvest([50]))
      // The empty table comes first on purpose. It could take its section, yet it must stay
      // untouched when the full one refuses.
      const choices = [empty, full].map(dryingTable => ({ dryingTable, sectionSizeType: '1/8' as const }))
      return () => batch.getController().moveToDrying(choices)
    },
  ],
  [
    'a batch that is to lie on one table twice',
    'hub-operator',
    'Condition is not met',
    async day => {
      // Two quarters would fit on an empty table, so it is the repetition that is refused and not
      // a lack of room.
      const choice = { dryingTable: await day.registerDryingTable(), sectionSizeType: '1/4' } as const
      const batch = await day.batchOf(await day.readyHarvest([50]))
      return () => batch.getController().moveToDrying([choice, choice])
    },
  ],
  [
    'a batch moved onto a table that was deleted meanwhile',
    'hub-operator',
    'cannot be applied to a deleted',
    async day => {
      const dryingTable = await day.registerDryingTable()
      // The command still holds the table object from before the deletion, as a screen would that
      // was opened earlier.
      await dryingTable.delete()._unwrapOrThrow()
      const batch = await day.batchOf(await day.readyHarvest([50]))
      return () => batch.getController().moveToDrying([{ dryingTable, sectionSizeType: 'Full' }])
    },
  ],
  [
    'a batch dried a second time',
    'hub-operator',
    "Batch location mismatch: expected tumbler, got: 'drying-table'",
    async day => {
      const batch = await day.dryingBatch()
      // A fresh table leaves the location of the batch as the only reason to refuse.
      const dryingTable = await day.registerDryingTable()
      return () => batch.getController().moveToDrying([{ dryingTable, sectionSizeType: 'Full' }])
    },
  ],

  // Into the bags
  [
    'a batch bagged without its moisture',
    'hub-operator',
    'Drying measurements were not taken: moisture',
    async day => {
      const batch = await day.dryingBatch()
      // The slice takes only the first two measurements; the expected message names moisture as
      // what is still missing.
      await day.measure(batch, dryingMeasurements.slice(0, 2))
      return () => batch.getController().moveToBagging()
    },
  ],
  [
    'a share of a batch that is still drying',
    'hub-operator',
    "Batch location mismatch: expected bagging, got: 'drying-table'",
    async day => {
      const [batch, bag] = [await day.dryingBatch(), await day.registerJuteBag()]
      return () => batch.getController().registerJuteBagHarvest(bag, JuteBagHarvestId.generate())
    },
  ],
  [
    'a share put in by somebody whom only the share admits',
    'warehouse-operator',
    'Access to JuteBag:JuteBagContentsAdded denied for warehouse-operator',
    async day => {
      const [batch, bag] = [await day.baggingBatch(), await day.registerJuteBag()]
      // Putting in a share touches two entities, the share and the bag. This role is denied on the
      // bag, so the share must not be kept either.
      return () => batch.getController().registerJuteBagHarvest(bag, JuteBagHarvestId.generate())
    },
  ],
  [
    'a second share on top of one that is not weighed',
    'hub-operator',
    'Jute bag is not weighed',
    async day => {
      const [batch, other, bag] = [await day.baggingBatch(), await day.baggingBatch(), await day.registerJuteBag()]
      // Without a weight as third argument the share stays unweighed, which is what blocks the
      // next one.
      await day.fill(bag, batch)
      // The second share comes from another batch, so it does not fail for being a repeat of the
      // first.
      return () => other.getController().registerJuteBagHarvest(bag, JuteBagHarvestId.generate())
    },
  ],
  [
    'a share taken out by somebody whom only the share admits',
    'warehouse-operator',
    'Access to JuteBag:JuteBagContentsRemoved denied for warehouse-operator',
    async day => {
      const [batch, bag] = [await day.baggingBatch(), await day.registerJuteBag()]
      // The share is weighed this time, so that only the role stands in the way of taking it out.
      await day.fill(bag, batch, 100)
      return () => bag.deleteJuteBagHarvest(batch.id)
    },
  ],
  [
    'bagging finished before all is weighed',
    'hub-operator',
    'Some jute bag harvests are not weighed',
    async day => {
      const [batch, bag] = [await day.baggingBatch(), await day.registerJuteBag()]
      // Again no weight is given: one unweighed share is enough to keep the batch in bagging.
      await day.fill(bag, batch)
      return () => batch.getController().finishBagging(rejected)
    },
  ],
  [
    'a bag registered under the label of another type',
    'hub-operator',
    'Label number type does not match juteBagType',
    async () => () => JuteBag.register(JuteBagId.generate(), { juteBagType: 'plastic', labelNumber: '000042' }),
  ],
  [
    'an undamaged bag thrown away',
    'hub-operator',
    'Jute bag is not damaged',
    async day => {
      const bag = await day.sealedBag(await day.baggingBatch(), 100)
      return () => bag.discardDamaged()
    },
  ],

  // Out of the hub
  [
    'a bag that would fill a cocoon to its limit',
    'hub-operator',
    'Is busy',
    async day => {
      const bag = await day.sealedBag(await day.baggingBatch(), 100)
      // The limit equals the weight of the bag, 100 grams each. Reaching the limit exactly is
      // therefore refused already, not only going beyond it.
      const cocoon = await day.registerCocoon(100)
      return () => bag.moveToStorage(cocoon)
    },
  ],
  [
    'an open bag in a shipment',
    'hub-operator',
    'Jute bag status mismatch: expected sealed, actual: bagging',
    async day => {
      // A newly registered bag has the status bagging, and a shipment takes sealed bags only.
      const [bag, shipment] = [await day.registerJuteBag(), await day.registerShipment()]
      return () => shipment.addJuteBag(bag)
    },
  ],
  [
    'a shipment that leaves with too long a note',
    'hub-operator',
    'notes',
    async day => {
      const batch = await day.baggingBatch()
      const shipment = await day.registerShipment()
      // Two bags are in the shipment because shipping records an event for each bag as well as for
      // the shipment. None of them may count as shipped when the notes are refused; 1001
      // characters is one too many.
      for (const grams of [100, 200]) await shipment.addJuteBag(await day.sealedBag(batch, grams))._unwrapOrThrow()
      return () => shipment.ship({ notes: 'x'.repeat(1001) })
    },
  ],
  [
    'a shipment that leaves twice',
    'hub-operator',
    'Jute bag status mismatch: expected added-to-shipment, actual: shipped',
    async day => {
      const shipment = await day.registerShipment()
      await shipment.addJuteBag(await day.sealedBag(await day.baggingBatch(), 100))._unwrapOrThrow()
      await shipment.ship()._unwrapOrThrow()
      // The message speaks of a bag, not of the shipment. Once the shipment itself is shipped, its
      // shipped bags are no longer left out as gone before, so their status check fails.
      return () => shipment.ship()
    },
  ],
  [
    'a shipment cancelled with a bag in it',
    'hub-supervisor',
    'The shipment is not empty',
    async day => {
      const shipment = await day.registerShipment()
      await shipment.addJuteBag(await day.sealedBag(await day.baggingBatch(), 100))._unwrapOrThrow()
      // The bags are looked at before the cancelled event is recorded. A supervisor gives the
      // command, since an operator may not cancel even an empty shipment.
      return () => shipment.cancel()
    },
  ],

  // What is said of a batch
  [
    'a moisture above a hundred percent',
    'hub-operator',
    'value',
    async day => {
      const batch = await day.dryingBatch()
      // Half a percent above the limit shows that fractions are not rounded down into the range.
      return () => batch.recordBatchMetric(BatchMetricId.generate(), { type: 'moisture', value: 100.5 })
    },
  ],
  [
    'a blank comment',
    'hub-operator',
    'text',
    async day => {
      const batch = await day.dryingBatch()
      // Two spaces count as no text, although the string is not empty.
      return () => batch.postComment(BatchCommentId.generate(), '  ')
    },
  ],
]

// The order matters: the preparation must run before signIn, since a driver, for example, could
// not set up the batch that he is then refused.
it.each(refusals)('leaves no trace of %s', async (_, role, error, arrange) => {
  const day = new ProcessingDay()
  const command = await arrange(day)
  day.signIn(role)
  const refused = await leavingNoTrace(day, command)
  expect(refused._unsafeUnwrapErr().message).toContain(error)
})
