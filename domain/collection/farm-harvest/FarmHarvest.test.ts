/*
 * Tests the harvest from collection to batch against a CollectionDay that supplies barrels, users
 * and a clock. The cases cover dry runs, steps that run at the same moment, the waiting time
 * before a batch, and what a harvest keeps once its barrels are gone. Most go through the public
 * methods and then compare the harvest with its barrels, since both have to change together. The
 * last one enters through the entity manager's command instead.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { entityManager } from '@/domain/kernel'
import { CollectionDay } from '../testing'
import { FarmHarvest } from './FarmHarvest'
import { E_FARM_HARVEST, FarmHarvestId } from './ids'

/**
 * Made anew before each test, so barrels, users and passed hours don't carry over.
 */
let day: CollectionDay
beforeEach(() => {
  day = new CollectionDay()
})

describe('dry runs', () => {
  it('try a whole collection on copies, also one whose steps follow each other', async () => {
    const barrels = await day.fillBarrels(50, 40)
    day.signIn('field-agent')
    const id = FarmHarvestId.generate()
    const options = { rejectionReason: 'mould' }
    // The class and the barrels are both turned into dry-run versions; the real barrels are
    // compared with these copies below.
    const copies = barrels.pretend()
    const [tried] = await FarmHarvest.pretend().collectRejected(id, copies, options)._unwrapOrThrow()
    expect(tried.status).toBe('rejected')
    // Rejection empties the barrels, but on the copies alone: the originals are still filled.
    expect(copies.map(({ contentsStatus }) => contentsStatus)).toEqual(['dirty', 'dirty'])
    expect(barrels.map(({ contentsStatus }) => contentsStatus)).toEqual(['filled', 'filled'])

    // The same id works for the real run, so the trial has not used it up.
    const [harvest] = await FarmHarvest.collectRejected(id, barrels, options)._unwrapOrThrow()
    expect(harvest.status).toBe('rejected')
  })

  it('run the hub flows of a copy without touching the harvest', async () => {
    const harvest = await day.checkIn([50, 40])
    // The default satisfies the type, as the list could be empty; here it has two ids.
    const [barrelId = ''] = (await harvest.getBarrels()._unwrapOrThrow()).exportEntityIds()
    const newId = FarmHarvestId.generate()
    // One function for copy and original, so both runs take the same path with the same new id.
    const control = (of: FarmHarvest) =>
      of.getController().passQualityControlAtFacilitySomeBarrels(newId, [barrelId], 'good')._unwrapOrThrow()

    const copy = harvest.pretend()
    expect((await control(copy)).status).toBe('awaiting-fermentation')
    // The copy gave one of its two barrels to the split, while the harvest still has both.
    expect((await copy.getBarrels()._unwrapOrThrow()).length).toBe(1)
    expect((await harvest.getBarrels()._unwrapOrThrow()).length).toBe(2)
    expect((await control(harvest)).id).toBe(newId)
  })
})

it('is never emptied by splits that run side by side', async () => {
  const harvest = await day.checkIn([50, 40, 30])
  const ids = (await harvest.getBarrels()._unwrapOrThrow()).exportEntityIds()
  // All three splits start before any has finished. Each takes one barrel, so together they would
  // take all three.
  const splits = await Promise.all(
    ids.map(id => harvest.getController().escalateSomeBarrels(FarmHarvestId.generate(), [id], [], 'smells')),
  )
  // Two succeed, going from 3 barrels to 2 and from 2 to 1. The third would leave none and is
  // refused.
  expect(splits.filter(split => split.isOk())).toHaveLength(2)
  const [left] = (await harvest.getBarrels()._unwrapOrThrow()).exportArray()
  // The refused split must not leave half its work behind: the last barrel is neither escalated
  // nor moved to another harvest.
  expect(left?.ensureIsNotEscalated().isOk()).toBe(true)
  expect(left?.farmHarvestId).toBe(harvest.id)
})

it('is judged in turn by people who judge it at the same moment', async () => {
  const harvest = await day.checkIn([50, 40, 30])
  const [first = ''] = (await harvest.getBarrels()._unwrapOrThrow()).exportEntityIds()
  const control = harvest.getController()
  // The split is listed first and takes one barrel; the control of "all" then applies to the two
  // that are left.
  const [one, all] = await Promise.all([
    control.passQualityControlAtFacilitySomeBarrels(FarmHarvestId.generate(), [first], 'fair'),
    control.passQualityControlAtFacilityAllBarrels('good'),
  ])
  // Whoever comes second finds what the first has left.
  expect([one.isOk(), all.isOk()]).toEqual([true, true])
  const left = await harvest.getBarrels()._unwrapOrThrow()
  // 3 - 1 = 2 barrels, without the one that was split off.
  expect([left.length, left.has(first), harvest.status]).toEqual([2, false, 'awaiting-fermentation'])
})

it('is ready for a batch when the hub says so, until its hours have passed', async () => {
  const harvest = await day.checkIn([50])
  await harvest.getController().passQualityControlAtFacilityAllBarrels('good')._unwrapOrThrow()
  // Short of the 48 hours on purpose, so that readiness has to come from somebody's decision.
  day.passHours(12.5)
  expect(harvest.ensureIsReadyForBatch()._unsafeUnwrapErr().message).toBe(
    'Not enough hours in fermentation: 12.5 of 48',
  )
  // With true as second argument the missing hours don't count.
  expect(harvest.ensureIsReadyForBatch(undefined, true).isOk()).toBe(true)

  await harvest.markReadyForBatch()._unwrapOrThrow()
  expect(harvest.ensureIsReadyForBatch().isOk()).toBe(true)
  // Marking can be undone as long as the hours have not passed.
  await harvest.markNotReadyForBatch()._unwrapOrThrow()
  expect(harvest.status).toBe('awaiting-fermentation')

  await harvest.markReadyForBatch()._unwrapOrThrow()
  // 12.5 + 36 = 48.5 hours, past the 48. The harvest is now ready by time, so taking the mark back
  // fails.
  day.passHours(36)
  expect((await harvest.markNotReadyForBatch()).isErr()).toBe(true)
})

it('skips the quality control of the hub when it passed at the farmer', async () => {
  const barrels = await day.fillBarrels(50)
  day.signIn('field-agent')
  const options = { qualityControlPassedStatus: 'fair', qualityControlNotes: 'unripe' } as const
  const [harvest] = await FarmHarvest.collect(FarmHarvestId.generate(), barrels, options)._unwrapOrThrow()
  await day.sign(harvest)
  day.signIn('field-agent')
  await harvest.deliverToFacility()._unwrapOrThrow()
  // checkIn demands that every barrel is checked in, so weighing has to come first.
  await day.weigh(harvest)
  await harvest.checkIn()._unwrapOrThrow()
  // Without a control at the farmer, a checked-in harvest waits for quality control; this one goes
  // straight on to fermentation.
  expect(harvest).toMatchObject({ status: 'awaiting-fermentation', qualityControlLocation: 'farmer', note: 'unripe' })
  expect(barrels.map(({ locationStatus }) => locationStatus)).toEqual(['awaiting-fermentation'])
})

it('keeps what its barrels held when it lets go of them', async () => {
  const harvest = await day.checkIn([50, 40])
  // No batch is assigned here, so the harvest can still be asked for its barrels afterwards and
  // answers with none.
  await harvest.detachFromBarrels()._unwrapOrThrow()
  // Volume is 50 + 40 = 90. The dry weight estimates come to 330 grams per litre: 50 × 330 =
  // 16,500 and 40 × 330 = 13,200.
  expect(harvest).toMatchObject({
    status: 'awaiting-quality-control',
    agVolumeInLiters: 90,
    agWeight: 80_000,
    agBarrelsHistory: [
      { barrelType: 'standard', harvestVolumeInLiters: 50, dryWeightEstimationInGrams: 16_500 },
      { barrelType: 'standard', harvestVolumeInLiters: 40, dryWeightEstimationInGrams: 13_200 },
    ],
  })
  expect((await harvest.getBarrels()._unwrapOrThrow()).length).toBe(0)
})

it('is collected by a command that names its barrels', async () => {
  const barrels = await day.fillBarrels(50, 40)
  const entityId = FarmHarvestId.generate()
  const details = { farmerId: day.farmerId, plotId: day.plotId, grade: 'domestic' }
  // In the order that collectByBarrelIds takes them after the id: first the barrel ids, then the
  // options.
  const args = [barrels.exportEntityIds(), details]
  // The event name in "which" selects the method, through the Command registrations at the end of
  // FarmHarvest.
  const command = {
    kind: 'created',
    entityType: E_FARM_HARVEST,
    which: 'FarmHarvestCollected',
    entityId,
    args,
  } as const
  await entityManager().executeCommand(command)._unwrapOrThrow()
  const harvest = await FarmHarvest.loadById(entityId)._unwrapOrThrow()
  expect(harvest.grade).toBe('domestic')
  // 50 + 40, which shows that both named barrels were found; ids without a barrel would be left
  // out without an error.
  expect(await harvest.getVolumeInLiters()._unwrapOrThrow()).toBe(90)
})
