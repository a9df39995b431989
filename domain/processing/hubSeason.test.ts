/*
 * Plays two whole seasons in the hub, from harvest to shipment, against the real domain classes.
 * The first follows two premium batches that share tables and a bag; the second checks that
 * domestic cocoa stays apart from premium. Each step builds on the state that the one before left
 * behind, so their order matters. The entities change in place, which is why the same variables
 * are checked again and again.
 */
import { expect, it } from 'vitest'
import { BatchLabel, JuteBag, JuteBagId, newJuteBagManualLabel } from '.'
import { ProcessingDay } from './testing'

it('brings premium cocoa from the barrels to the lorry, to the gram', async () => {
  const day = new ProcessingDay()
  const { events } = day.storages

  // Two harvests of 120 and 80 litres ferment together, another one beside them.
  const harvests = [await day.readyHarvest([50, 50, 20]), await day.readyHarvest([50, 30])]
  // The barrels are fetched while the harvest still has them in use, so that the check below can
  // show what making the batch did to them.
  const barrels = await harvests[0]?.getBarrels()._unwrapOrThrow()
  const batch = await day.batchOf(...harvests)
  const other = await day.batchOf(await day.readyHarvest([50]))
  const tumbler = await batch.getController().getTumbler()._unwrapOrThrow()

  // The batch adds up its harvests: 120 and 80 litres make 200, and 120,000 g and 80,000 g make
  // 200,000 g.
  expect(batch).toMatchObject({ grade: 'premium', volumeInLiters: 200, wetWeight: 200_000 })
  expect(batch.labelNumber).toBe(`${tumbler.labelNumber}-20250314`)
  expect(tumbler).toMatchObject({ status: 'busy', batchId: batch.id })
  // Of the barrel history only the length is compared: one entry for each barrel, so three and
  // two.
  expect(harvests).toMatchObject([
    { status: 'batch-assigned', agVolumeInLiters: 120, agWeight: 120_000, agBarrelsHistory: { length: 3 } },
    { status: 'batch-assigned', agVolumeInLiters: 80, agWeight: 80_000, agBarrelsHistory: { length: 2 } },
  ])
  expect(barrels?.map(({ contentsStatus }) => contentsStatus)).toEqual(['dirty', 'dirty', 'dirty'])

  // They share two tables.
  const [full, half] = [await day.registerDryingTable(), await day.registerDryingTable()]
  // The batch is spread over two tables, 1/2 on one and 3/8 on the other.
  await day.moveToDrying(batch, [
    [full, '1/2'],
    [half, '3/8'],
  ])
  // The second batch takes the half that is left, so the first table is full.
  await day.moveToDrying(other, [[full, '1/2']])
  expect(tumbler).toMatchObject({ status: 'available', batchId: undefined })
  // The second table has 1 - 3/8 = 0.625 left.
  expect([full.status, half.status, half.getFreeSize()]).toEqual(['busy', 'partially-available', 0.625])
  expect(full.busySections.map(({ batchId }) => batchId)).toEqual([batch.id, other.id])

  await day.moveToBagging(batch)
  // Leaving for bagging frees the batch's sections on both tables. The first still holds the other
  // batch's half, the second is empty.
  expect([full.status, half.status]).toEqual(['partially-available', 'available'])
  await day.moveToBagging(other)
  expect(full.status).toBe('available')

  // One bag holds both batches. A share is weighed when the next one goes in at the latest.
  const mixed = await day.registerJuteBag()
  await day.fill(mixed, batch)
  // The first share goes in without a weight and is weighed on its own; the second brings its
  // weight along. Together they make 20,000 + 31,500 = 51,500 g.
  await mixed.weighJuteBagHarvest(batch.id, 20_000)._unwrapOrThrow()
  await day.fill(mixed, other, 31_500)
  await mixed.seal()._unwrapOrThrow()
  expect(mixed).toMatchObject({ status: 'sealed', totalWeightInGrams: 51_500, batchIds: [batch.id, other.id] })
  const bags = [mixed, await day.sealedBag(batch, 45_001), await day.sealedBag(other, 9_999)]

  // What was sorted out is reported beside the dry weight and not taken off it.
  const rejected = { foreignMatterWeightInGrams: 120, defectiveBeansWeightInGrams: 80 }
  await batch.getController().finishBagging(rejected)._unwrapOrThrow()
  await other.getController().finishBagging(rejected)._unwrapOrThrow()
  // A batch counts only its own shares, in whichever bag they are: 20,000 + 45,001 = 65,001 g
  // here, and 31,500 + 9,999 = 41,499 g for the other.
  expect(batch.baggedTotals).toEqual({ totalDryWeightInGrams: 65_001, ...rejected })
  expect(other.baggedTotals).toEqual({ totalDryWeightInGrams: 41_499, ...rejected })
  // Both tables make one entry in the history, with a list of ids, because the batch moved there
  // in one step.
  expect(batch.locationHistory.map(({ location }) => location)).toEqual([
    { type: 'tumbler', id: tumbler.id },
    { type: 'drying-table', id: [full.id, half.id] },
    { type: 'bagging' },
  ])

  // The cocoon takes two of the bags and has no room for the third.
  const [cocoon, pallet] = [await day.registerCocoon(100_000), await day.registerPallet()]
  // The cast tells the compiler that there are exactly three bags, which the type of a plain array
  // doesn't say.
  const [first, second, third] = bags as [JuteBag, JuteBag, JuteBag]
  await first.moveToStorage(cocoon)._unwrapOrThrow()
  await second.moveToStorage(cocoon)._unwrapOrThrow()
  // 51,500 + 45,001 = 96,501 g leave 3,499 g of the 100,000, too little for the third bag with
  // 9,999 g.
  expect(await cocoon.getTotalContentsWeightInGrams()._unwrapOrThrow()).toBe(96_501)
  expect(await cocoon.canAcceptJuteBag(third)._unwrapOrThrow()).toBe(false)
  await third.moveToStorage(pallet)._unwrapOrThrow()
  expect(await third.getStorage()._unwrapOrThrow()).toBe(pallet)

  const shipment = await day.registerShipment()
  for (const bag of bags) await shipment.addJuteBag(bag)._unwrapOrThrow()
  await shipment.ship({ notes: 'Lorry 4' })._unwrapOrThrow()
  expect(shipment).toMatchObject({ status: 'shipped', notes: 'Lorry 4' })
  // All three bags count, wherever they were stored: 96,501 + 9,999 = 106,500 g.
  expect(await shipment.getJuteBagsTotals()._unwrapOrThrow()).toEqual({ count: 3, totalWeightInGrams: 106_500 })
  // Shipping also takes the bags out of their storage, so the cocoon below weighs nothing any
  // more.
  for (const bag of bags) {
    expect(bag).toMatchObject({ status: 'shipped', storageId: undefined, shipmentId: shipment.id })
  }
  expect(await cocoon.getTotalContentsWeightInGrams()._unwrapOrThrow()).toBe(0)

  // No step above names a metric, so the three updates come from the helpers that take the batch
  // from drying to bagging.
  expect(events.namesOf(batch.getFullId())).toEqual([
    'BatchCreated',
    'BatchMovedToDrying',
    'BatchMetricUpdated',
    'BatchMetricUpdated',
    'BatchMetricUpdated',
    'BatchMovedToBagging',
    'BatchBagged',
  ])
  // Weighing a share leaves no event on the bag itself, only the two additions show.
  expect(events.namesOf(mixed.getFullId())).toEqual([
    'JuteBagRegistered',
    'JuteBagContentsAdded',
    'JuteBagContentsAdded',
    'JuteBagSealed',
    'JuteBagMovedToStorage',
    'JuteBagAddedToShipment',
    'JuteBagShipped',
  ])
})

it('keeps domestic cocoa apart, in plastic bags numbered after their batch', async () => {
  const day = new ProcessingDay()
  const domestic = await day.batchOf(await day.readyHarvest([40], 'domestic'))
  const downgraded = await day.batchOf(await day.readyHarvest([50]))
  // The role is changed before the downgrade, and the rest of the test runs under it.
  day.signIn('hub-supervisor')
  await downgraded.downgrade()._unwrapOrThrow()
  expect([domestic.grade, downgraded.grade]).toEqual(['domestic', 'domestic'])
  for (const batch of [domestic, downgraded]) {
    await day.moveToDrying(batch, [[await day.registerDryingTable(), 'Full']])
    await day.moveToBagging(batch)
  }

  // The batch number is taken apart into tumbler and date, from which the bag number is built
  // again with 1 as its running number, padded to '001'.
  const { tumblerLabelNumber, batchDate } = BatchLabel.numberToRaw(domestic.labelNumber)._unwrapOrThrow()
  const labelNumber = newJuteBagManualLabel(tumblerLabelNumber, batchDate, 1)._unwrapOrThrow()
  expect(labelNumber).toBe(`${domestic.labelNumber}-001`)
  const registered = JuteBag.register(JuteBagId.generate(), { juteBagType: 'plastic', labelNumber })
  const [bag] = await registered._unwrapOrThrow()

  await day.fill(bag, domestic, 60_000)
  await day.fill(bag, downgraded, 45_250)
  await bag.seal()._unwrapOrThrow()
  // The bag was registered without a grade and has that of its contents. The weight is 60,000 +
  // 45,250 = 105,250 g.
  expect(bag).toMatchObject({ juteBagType: 'plastic', grade: 'domestic', totalWeightInGrams: 105_250 })

  const premium = await day.registerShipment('premium')
  // The refusal comes back as an error result and isn't thrown. It leaves the bag free, as the
  // domestic shipment below still accepts it.
  expect((await premium.addJuteBag(bag))._unsafeUnwrapErr().message).toBe(
    "Cannot mix grades: expected 'premium', got: 'domestic'",
  )
  const shipment = await day.registerShipment('domestic')
  await shipment.addJuteBag(bag)._unwrapOrThrow()
  await shipment.ship()._unwrapOrThrow()
  expect(await shipment.getJuteBagsTotals()._unwrapOrThrow()).toEqual({ count: 1, totalWeightInGrams: 105_250 })
})
