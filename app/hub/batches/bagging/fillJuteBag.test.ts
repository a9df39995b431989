/*
 * Checks `fillJuteBag` against real entities and their recorded events, with a new `ProcessingDay`
 * for each test. The tests run one entry through registering, weighing, removing, adding and
 * sealing, then read the bag and its shares back. The later ones change the bag or finish a batch
 * first, and check that the refused entry leaves the weights alone.
 */
import { beforeEach, expect, it } from 'vitest'
import { reasonOf } from '@/app/frame/refusals'
import { entityManager } from '@/domain/kernel'
import { type Batch, JuteBag, JuteBagHarvest, type JuteBagId } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { messageOf } from '@/domain/registry/testing'
import { fillJuteBag } from './fillJuteBag'

/**
 * The neutral part of an entry. Tests spread it first and override what they are about, so the
 * order of the spread matters.
 */
const UNCHANGED = { isSeal: false, removedBatchIds: [], changedRows: [] }

let day: ProcessingDay
let batch: Batch
let other: Batch
beforeEach(async () => {
  day = new ProcessingDay()
  batch = await day.baggingBatch()
  other = await day.baggingBatch()
})

/**
 * The event names recorded for one bag, which show the order of the steps and not just their
 * outcome.
 */
const stepsOf = (bag: JuteBag) => day.storages.events.namesOf(bag.getFullId())
const bagNamed = async (labelNumber: string) => {
  const [bag] = await entityManager().findMany(JuteBag, { labelNumber })._unwrapOrThrow()
  if (!bag) throw new Error(`No jute bag ${labelNumber}`)
  return bag
}
/** What the bag holds of each batch, in grams. */
const weightsIn = async (juteBagId: JuteBagId) => {
  const shares = await entityManager().findMany(JuteBagHarvest, { juteBagId })._unwrapOrThrow()
  // Keyed by batch, so the comparison does not depend on the order in which the shares are found.
  return Object.fromEntries(shares.map(({ batchId, weightInGrams }) => [batchId, weightInGrams]))
}

it('registers a new bag, fills and seals it', async () => {
  const entry = { ...UNCHANGED, action: 'add' as const, thisBatchWeightInGrams: 49_500, isSeal: true }
  await fillJuteBag(batch.id, { labelNumber: '000777' }, entry)._unwrapOrThrow()
  const bag = await bagNamed('000777')
  // Sealing has to come last, as a bag must have weighed contents before it can be sealed.
  expect(stepsOf(bag)).toEqual(['JuteBagRegistered', 'JuteBagContentsAdded', 'JuteBagSealed'])
  expect(bag).toMatchObject({ juteBagType: 'standard', contentsStatus: 'full', totalWeightInGrams: 49_500 })
})

it('leaves a bag that is weighed later open, and keeps what was recorded before a refusal', async () => {
  // No weight is given, so the batch goes in unweighed and the bag stays open.
  await fillJuteBag(batch.id, { labelNumber: '000777' }, { ...UNCHANGED, action: 'add' })._unwrapOrThrow()
  const bag = await bagNamed('000777')
  expect(bag).toMatchObject({ status: 'bagging', contentsStatus: 'partially-filled' })

  // Adding succeeds and only the sealing is refused. The steps are not undone together: the bag
  // remains registered, holds the batch and counts as full, but its status is still `bagging`.
  const sealing = { ...UNCHANGED, action: 'add' as const, isSeal: true }
  expect(await messageOf(fillJuteBag(batch.id, { labelNumber: '000778' }, sealing))).toBe('Jute bag is not weighed')
  expect(await bagNamed('000778')).toMatchObject({ status: 'bagging', contentsStatus: 'full', batchIds: [batch.id] })
})

it('weighs what others put in before it takes more, and seals what is left', async () => {
  const bag = await day.registerJuteBag()
  await day.fill(bag, other)
  const [share] = await entityManager().findMany(JuteBagHarvest, { juteBagId: bag.id })._unwrapOrThrow()
  const changedRows = [
    { juteBagHarvestId: share?.id ?? '', weightInGrams: 3_000 },
    // Somebody has taken this one out meanwhile.
    { juteBagHarvestId: batch.id, weightInGrams: 1 },
  ]
  // Two changed rows go in, but only the first names a share of this bag. The other is passed over
  // without failing the call, so the result is 3,000 grams for the other batch and 20,000 for this
  // one.
  const adding = { ...UNCHANGED, action: 'add' as const, thisBatchWeightInGrams: 20_000, changedRows }
  await fillJuteBag(batch.id, bag, adding)._unwrapOrThrow()
  expect(await weightsIn(bag.id)).toEqual({ [other.id]: 3_000, [batch.id]: 20_000 })

  // An update replaces the weight of the batch and does not add to it: 21,000, not 41,000.
  await fillJuteBag(batch.id, bag, { ...UNCHANGED, action: 'update', thisBatchWeightInGrams: 21_000 })._unwrapOrThrow()
  expect(await weightsIn(bag.id)).toEqual({ [other.id]: 3_000, [batch.id]: 21_000 })

  // A batch that the bag never held is none of its business.
  const removedBatchIds = [batch.id, (await day.baggingBatch()).id]
  // Removal comes before sealing, so the sealed total is 3,000 grams and not 24,000.
  const emptying = { action: 'update' as const, changedRows: [], removedBatchIds, isSeal: true }
  await fillJuteBag(batch.id, bag, emptying)._unwrapOrThrow()
  expect(await weightsIn(bag.id)).toEqual({ [other.id]: 3_000 })
  expect(bag).toMatchObject({ status: 'sealed', totalWeightInGrams: 3_000, batchIds: [other.id] })
})

it('records nothing for a bag that a colleague has sealed, or emptied, while it was shown', async () => {
  const bag = await day.registerJuteBag()
  await day.fill(bag, other, 500)
  await day.fill(bag, batch, 700)
  const [share] = await entityManager().findMany(JuteBagHarvest, { batchId: other.id })._unwrapOrThrow()
  const weighing = { ...UNCHANGED, thisBatchWeightInGrams: 900 }
  // One entry for each way to touch the bag: add, update, weigh another share, remove. Each must
  // be refused by itself.
  const entries = [
    { ...weighing, action: 'add' as const },
    { ...weighing, action: 'update' as const },
    {
      ...UNCHANGED,
      action: 'update' as const,
      changedRows: [{ juteBagHarvestId: share?.id ?? '', weightInGrams: 900 }],
    },
    { ...UNCHANGED, action: 'update' as const, removedBatchIds: [batch.id] },
  ]
  // Sealed only after the entries were made, as happens when somebody else acts while the form is
  // open.
  await bag.seal()._unwrapOrThrow()
  for (const entry of entries) {
    // Throws when the call succeeds, so an entry that slips through fails the test here.
    const refusal = (await fillJuteBag(batch.id, bag, entry))._unsafeUnwrapErr()
    expect(reasonOf(refusal)).toBe('the jute bag is sealed, unseal it first')
  }
  expect(await weightsIn(bag.id)).toEqual({ [other.id]: 500, [batch.id]: 700 })

  // Open again but without this batch, so an update has no share left to change and is refused for
  // a different reason.
  await bag.unseal()._unwrapOrThrow()
  await bag.deleteJuteBagHarvest(batch.id)._unwrapOrThrow()
  const refusal = (await fillJuteBag(batch.id, bag, { ...weighing, action: 'update' }))._unsafeUnwrapErr()
  expect(reasonOf(refusal)).toBe('the jute bag does not hold this batch any more')
})

/**
 * Finishes bagging with nothing rejected, after which the weights of the batch count as settled.
 */
const finish = (bagged: Batch) =>
  bagged
    .getController()
    .finishBagging({ foreignMatterWeightInGrams: 0, defectiveBeansWeightInGrams: 0 })
    ._unwrapOrThrow()

it('leaves what a finished batch has in a shared bag as it was counted', async () => {
  const bag = await day.registerJuteBag()
  await day.fill(bag, other, 500)
  await finish(other)
  const [share] = await entityManager().findMany(JuteBagHarvest, { juteBagId: bag.id })._unwrapOrThrow()
  const changedRows = [{ juteBagHarvestId: share?.id ?? '', weightInGrams: 700 }]
  const adding = { ...UNCHANGED, action: 'add' as const, thisBatchWeightInGrams: 300 }
  // Reweighing and removing the finished batch are tried separately, each along with an otherwise
  // valid addition.
  for (const change of [{ changedRows }, { removedBatchIds: [other.id] }]) {
    expect((await fillJuteBag(batch.id, bag, { ...adding, ...change })).isErr()).toBe(true)
  }
  // The same addition goes through once it leaves the finished batch alone. The 300 grams also
  // show that neither refused attempt had added its share.
  await fillJuteBag(batch.id, bag, adding)._unwrapOrThrow()
  expect(await weightsIn(bag.id)).toEqual({ [other.id]: 500, [batch.id]: 300 })
})

it('registers no bag for a batch that is bagged by now', async () => {
  await day.sealedBag(batch, 500)
  await finish(batch)
  const entry = { ...UNCHANGED, action: 'add' as const, thisBatchWeightInGrams: 500 }
  // The refusal alone would not be enough: the count below shows that no empty bag is left behind
  // under the new label number.
  expect((await fillJuteBag(batch.id, { labelNumber: '000777' }, entry)).isErr()).toBe(true)
  expect(await entityManager().count(JuteBag, { labelNumber: '000777' })._unwrapOrThrow()).toBe(0)
})
