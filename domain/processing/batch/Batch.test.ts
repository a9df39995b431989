/*
 * Exercises a batch through its life on a simulated processing day, which supplies batches at a
 * wanted stage, a signed-in user and a clock that can be moved. The tests cover measurements,
 * comments, rejected weights, downgrading, a corrected start and loading of related entities. The
 * last two concern dry runs: steps taken on a copy made with pretend() must show on that copy and
 * leave the real entities as they were. Each test gets a fresh day, so sign-ins and passed hours
 * don't carry over.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { FarmHarvestGradedCollection } from '@/domain/collection'
import { CDateTime, EntityId } from '@/domain/kernel'
import { contextOf } from '@/domain/kernel/testing'
import { messageOf, refusal } from '@/domain/registry/testing'
import {
  BatchCommentId,
  BatchController,
  BatchId,
  BatchLocation,
  BatchMetricId,
  type BatchMetricItem,
  Tumbler,
} from '..'
import { dryingMeasurements, ProcessingDay } from '../testing'
import { Batch } from './Batch'

let day: ProcessingDay
beforeEach(() => {
  day = new ProcessingDay()
})

/**
 * Each call generates a new id, so measuring the same type twice gives two records instead of a
 * clash.
 */
const measure = (batch: Batch, metric: BatchMetricItem) => batch.recordBatchMetric(BatchMetricId.generate(), metric)

describe('what is measured', () => {
  it('stays on record, with the latest of each type at hand', async () => {
    const batch = await day.dryingBatch()
    // Temperature is not in the message, since it is not among the metrics required before
    // bagging.
    expect(await messageOf(batch.getController().moveToBagging())).toBe(
      'Drying measurements were not taken: color, moisture, smell',
    )
    // 100 and 0 are the two ends of the allowed range, and both must be accepted.
    await measure(batch, { type: 'moisture', value: 100 })._unwrapOrThrow()
    // The clock moves on so that the second measurement is clearly the later one.
    day.passHours(5)
    const metrics = await measure(batch, { type: 'moisture', value: 0 })._unwrapOrThrow()

    expect(metrics.map(({ metric, location }) => [metric.value, location])).toEqual([
      [100, batch.location],
      [0, batch.location],
    ])
    // The second record is the later one, and time and person on the batch must match it exactly.
    const latest = metrics.exportArray()[1]
    expect(batch.getCurrentBatchMetric('moisture')._unwrapOrThrow()).toEqual({
      value: 0,
      recordedAt: latest?.recordedAt,
      recordedBy: latest?.recordedBy,
    })
    expect(batch.getCurrentBatchMetric('temperature')._unsafeUnwrapErr().message).toBe(
      'Metric temperature was not collected',
    )
  })

  // One broken rule each: below the range, a word where a number belongs, a number where a word
  // belongs, and a key too many.
  it.each([
    { type: 'moisture', value: -1 },
    { type: 'temperature', value: 'dark-brown' },
    { type: 'color', value: 7 },
    { type: 'smell', value: 'acid', note: 'strong' },
  ])('is not %o', async metric => {
    const batch = await day.dryingBatch()
    expect((await measure(batch, metric as BatchMetricItem)).isErr()).toBe(true)
    // A refused measurement must not leave a trace on the batch either.
    expect(batch.getCurrentBatchMetrics()).toEqual({})
  })

  it('is still taken once the batch is bagged', async () => {
    const batch = await day.baggingBatch()
    await day.fill(await day.registerJuteBag(), batch, 100)
    const rejected = { foreignMatterWeightInGrams: 0, defectiveBeansWeightInGrams: 0 }
    await batch.getController().finishBagging(rejected)._unwrapOrThrow()
    await measure(batch, { type: 'temperature', value: 21 })._unwrapOrThrow()
    expect(batch.getCurrentBatchMetric('temperature')._unwrapOrThrow().value).toBe(21)
  })
})

describe('a comment', () => {
  it('belongs to its author, who may change it and take it back', async () => {
    const batch = await day.dryingBatch()
    const post = (text: string) => batch.postComment(BatchCommentId.generate(), text)._unwrapOrThrow()
    await post('Turn twice')
    day.passHours(1)
    // 10,002 characters in all: the limit counts the 10,000 between the blanks, and the text comes
    // back with the blanks still around it.
    const longest = ` ${'x'.repeat(10_000)} `
    const comments = (await post(longest)).toSortedByDateDesc()
    expect(comments.map(({ text }) => text)).toEqual([longest, 'Turn twice'])

    // Newest first, so the second entry is 'Turn twice', posted an hour earlier.
    const [, comment] = comments.exportArray()
    if (!comment) throw new Error('No comment')
    await comment.edit({ text: 'Turn thrice' })._unwrapOrThrow()
    expect(comment).toMatchObject({ text: 'Turn thrice', postedAt: comment.postedAt })
    expect(comment.editedAt?.toMillis()).toBeGreaterThan(comment.postedAt.toMillis())

    // The role is allowed to comment, so the refusals below come from the author check.
    const supervisor = contextOf('hub-supervisor')
    expect((await refusal(comment.delete(supervisor))).name).toBe('AccessDenied')
    // AccessDenied carries an empty message, which is why the name is checked above.
    expect(await messageOf(comment.edit({ text: 'Once' }, supervisor))).toBe('')
    await comment.delete()._unwrapOrThrow()
    // Posting loads the comments anew, so the deleted one is gone from the list.
    expect((await post('Done')).map(({ text }) => text)).toEqual([longest, 'Done'])
  })
})

describe('the rejected weights', () => {
  it('are noted one by one, and give way to the totals', async () => {
    const batch = await day.baggingBatch()
    // The two weights arrive in separate calls, and the second must not wipe out the first.
    await batch.prerecordBaggedTotals({ defectiveBeansWeightInGrams: 30 })._unwrapOrThrow()
    await batch.prerecordBaggedTotals({ foreignMatterWeightInGrams: 0 })._unwrapOrThrow()
    expect(batch.baggedPreTotals).toEqual({ foreignMatterWeightInGrams: 0, defectiveBeansWeightInGrams: 30 })

    const [bag, broken] = [await day.registerJuteBag(), await day.registerJuteBag()]
    await day.fill(bag, batch, 400)
    // The contents of this bag are discarded along with it and must not count towards the total.
    await day.fill(broken, batch)
    await broken.markDamaged({ damageDescription: 'torn' })._unwrapOrThrow()
    await broken.discardDamaged()._unwrapOrThrow()
    const rejected = { foreignMatterWeightInGrams: 5, defectiveBeansWeightInGrams: 40 }
    await batch.getController().finishBagging(rejected)._unwrapOrThrow()
    // 400 grams come from the intact bag alone. The preliminary weights are cleared, and the final
    // 5 and 40 replace the 0 and 30 noted before.
    expect(batch).toMatchObject({
      baggedPreTotals: undefined,
      baggedTotals: { ...rejected, totalDryWeightInGrams: 400 },
    })
  })
})

it('counts shares that went in after somebody asked for the total', async () => {
  const batch = await day.baggingBatch()
  const controller = batch.getController()
  // Asking now, while there are no shares, is the point: the 0 must not stick to this controller.
  expect(await controller.getTotalJuteBagHarvestDryWeightInGrams()._unwrapOrThrow()).toBe(0)
  await day.fill(await day.registerJuteBag(), batch, 700)
  // With `true` the same controller also counts the 700 grams filled in since.
  expect(await controller.getTotalJuteBagHarvestDryWeightInGrams(true)._unwrapOrThrow()).toBe(700)
})

it('tells its weight to two who ask at once', async () => {
  const batch = await day.baggingBatch()
  await day.sealedBag(batch, 300)
  // Each call makes its own controller over the same batch, and the second asks before the first
  // has its answer.
  const weigh = () => batch.getController().getTotalJuteBagHarvestDryWeightInGrams()._unwrapOrThrow()
  expect(await Promise.all([weigh(), weigh()])).toEqual([300, 300])
})

it('is downgraded once, and not while it is bagged', async () => {
  const [drying, bagging] = [await day.dryingBatch(), await day.baggingBatch()]
  // Nobody has signed in explicitly here; the refusal shows that the day works as a hub operator
  // at this stage.
  expect(await messageOf(drying.downgrade())).toContain('denied for hub-operator')
  day.signIn('hub-supervisor')
  await drying.downgrade()._unwrapOrThrow()
  // The first downgrade turned premium into domestic, so a second one finds the wrong grade.
  expect(await messageOf(drying.downgrade())).toBe("Batch grade mismatch: expected 'premium', got: 'domestic'")
  expect(await messageOf(bagging.downgrade())).toBe(
    "Batch location mismatch: expected tumbler|drying-table, got: 'bagging'",
  )
})

describe('a corrected beginning', () => {
  const tumblerId = EntityId().generate()
  const correction = { tumblerId, labelNumber: '09-20250313', inTumblerSince: '2025-03-13T10:00:00+01:00' }
  // The same instant as 10:00 at +01:00 in the correction, written in UTC: 10 minus 1 is 9.
  const since = CDateTime.fromISO('2025-03-13T09:00:00Z')

  it('moves a fermenting batch, and only the past of a later one', async () => {
    const [fermenting, drying] = [await day.batchOf(await day.readyHarvest([50])), await day.dryingBatch()]
    // Kept to prove by identity that the drying batch stays on its present table.
    const table = drying.location
    day.signIn('system')
    for (const batch of [fermenting, drying]) await batch.updateBatchCreationHistory(correction)._unwrapOrThrow()

    expect(fermenting).toMatchObject({ labelNumber: '09-20250313', location: BatchLocation.tumbler(tumblerId) })
    // The fermenting batch is still in its first location, so the corrected time is also that of
    // its latest move.
    expect(fermenting.locationChangedAt.toMillis()).toBe(since.toMillis())
    expect(drying.location).toBe(table)
    // For the drying batch the tumbler is already history, so the correction goes into the first
    // entry.
    expect(drying.locationHistory[0]?.location).toEqual(BatchLocation.tumbler(tumblerId))
    expect(drying.locationHistory[0]?.startedAt.toMillis()).toBe(since.toMillis())
  })

  it('needs a time with its zone', async () => {
    const batch = await day.dryingBatch()
    day.signIn('system')
    // The same time without an offset, which would leave the instant open.
    const local = { ...correction, inTumblerSince: '2025-03-13T10:00:00' }
    expect(await messageOf(batch.updateBatchCreationHistory(local))).toContain('inTumblerSince')
  })
})

it('gives what belongs to it once it is loaded', async () => {
  const batch = await day.dryingBatch()
  // The getters don't load anything themselves; they fail until a load has finished.
  expect(batch.getFarmHarvests()._unsafeUnwrapErr().message).toBe('Farm harvests not loaded')
  expect(batch.getComments()._unsafeUnwrapErr().message).toBe('Comments not loaded')
  await batch.preload()._unwrapOrThrow()
  const [harvest] = batch.getFarmHarvests()._unwrapOrThrow().exportArray()
  expect(harvest).toMatchObject({ batchId: batch.id, status: 'batch-assigned' })
  // Loaded and empty is a valid answer, unlike not loaded.
  expect(batch.getJuteBagHarvests()._unwrapOrThrow().length).toBe(0)
})

it('takes whatever it touches along into a dry run', async () => {
  const batch = await day.batchOf(await day.readyHarvest([50]))
  const tumbler = await batch.getController().getTumbler()._unwrapOrThrow()
  const [dryingTable, bag] = [await day.registerDryingTable(), await day.registerJuteBag()]

  // From here the steps are taken on the copy, while table and bag are passed in as the real ones.
  const copy = batch.pretend()
  await copy
    .getController()
    .moveToDrying([{ dryingTable, sectionSizeType: 'Full' }])
    ._unwrapOrThrow()
  for (const metric of dryingMeasurements) await measure(copy, metric)._unwrapOrThrow()
  await copy.moveToBagging()._unwrapOrThrow()
  await copy.getController().registerJuteBagHarvest(bag, EntityId().generate(), { weightInGrams: 1 })._unwrapOrThrow()

  expect(copy.location.type).toBe('bagging')
  // Moving the copy to drying would free the tumbler; read again from storage, it is still busy
  // with this batch.
  expect(await Tumbler.loadById(tumbler.id)._unwrapOrThrow()).toMatchObject({ status: 'busy', batchId: batch.id })
  expect([batch.location.type, dryingTable.status, bag.contentsStatus]).toEqual(['tumbler', 'available', 'empty'])
  // The one gram went into the copy's share, so the real batch still weighs nothing.
  expect(await batch.getController().getTotalJuteBagHarvestDryWeightInGrams()._unwrapOrThrow()).toBe(0)
})

it('is a dry run from the start in a dry-run copy of the tumbler', async () => {
  const harvest = await day.readyHarvest([50])
  // Here the tumbler is the copy, and the batch doesn't exist yet when the dry run begins.
  const tumbler = (await day.registerTumbler()).pretend()
  day.signIn('hub-operator')
  const tried = BatchController.createBatch(BatchId.generate(), tumbler, new FarmHarvestGradedCollection([harvest]))
  const batch = await tried._unwrapOrThrow()
  // The tumbler copy knows the new batch, but the real harvest passed in is still waiting for one.
  expect([tumbler.batchId, harvest.status]).toEqual([batch.id, 'ready-for-batch'])
  // The batch can be used in memory, yet can't be found by its id.
  expect((await Batch.loadById(batch.id)).isErr()).toBe(true)
})
