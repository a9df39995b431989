/*
 * Exercises createBatchOfScanned against harvests and a tumbler that a fresh ProcessingDay sets up
 * before each test. The cases cover harvests taken whole and in part, refusals that must leave
 * nothing recorded, and barrels that have changed their harvest since they were scanned. Each
 * refusal is followed by a successful attempt on the same tumbler, which would fail if the first
 * attempt had left it filled.
 */
import { beforeEach, expect, it } from 'vitest'
import type { Barrel, FarmHarvest } from '@/domain/collection'
import { leavingNoTrace } from '@/domain/collection/testing/leavingNoTrace'
import { BatchId, createBatchOfScanned, type ScannedHarvest, type Tumbler } from '..'
import { ProcessingDay } from '../testing'

let day: ProcessingDay
let tumbler: Tumbler
beforeEach(async () => {
  day = new ProcessingDay()
  tumbler = await day.registerTumbler()
})

const barrelsOf = async (harvest: FarmHarvest) => (await harvest.getBarrels()._unwrapOrThrow()).exportArray()
const create = (...scanned: ScannedHarvest[]) => createBatchOfScanned(BatchId.generate(), tumbler.id, scanned)

/** Fermenting since this morning. */
const youngHarvest = async (litres: number[]) => {
  // The harvest comes out ready and is set back, because createBatchOfScanned has to mark a
  // fermenting harvest ready on its own.
  const harvest = await day.readyHarvest(litres)
  await harvest.markNotReadyForBatch()._unwrapOrThrow()
  return harvest
}

it('takes a whole harvest, and of another one only what was scanned', async () => {
  const [whole, partial] = [await day.readyHarvest([50, 40]), await youngHarvest([30, 20, 10, 9, 8])]
  // Of the five barrels, those with 30 and 20 litres go into the tumbler, and those with 10, 9 and
  // 8 stay behind.
  const [inTumbler, onFloor] = [(await barrelsOf(partial)).slice(0, 2), (await barrelsOf(partial)).slice(2)]
  const batch = await create(
    { barrels: await barrelsOf(whole), ph: 7.5 },
    { barrels: inTumbler, ph: 5, brixPct: 18 },
  )._unwrapOrThrow()

  // The whole harvest gives 50 + 40 = 90 litres and the scanned part of the other 30 + 20 = 50,
  // together 140.
  expect(batch).toMatchObject({ volumeInLiters: 140, wetWeight: 160_000 })
  expect(tumbler).toMatchObject({ status: 'busy', batchId: batch.id })
  expect(whole).toMatchObject({ batchId: batch.id, ph: 7.5 })
  expect(partial).toMatchObject({ status: 'awaiting-fermentation', batchId: undefined, ph: 5, brixPct: 18 })
  expect(await barrelsOf(partial)).toEqual(onFloor)
  const taken = (await batch.loadFarmHarvests()._unwrapOrThrow()).exportArray()
  // What was taken of the partial harvest is a new harvest split off from it. It carries the same
  // pH and Brix, because both are set before the split.
  expect(taken.find(({ id }) => id !== whole.id)).toMatchObject({
    baseFarmHarvestId: partial.baseFarmHarvestId,
    agVolumeInLiters: 50,
    ph: 5,
    brixPct: 18,
  })
  expect([...inTumbler, ...onFloor].map(({ contentsStatus }) => contentsStatus)).toEqual([
    ...['dirty', 'dirty'],
    ...['filled', 'filled', 'filled'],
  ])
})

type Trouble = (barrels: Barrel[], harvest: FarmHarvest) => Promise<{ scanned: ScannedHarvest; mend?: () => unknown }>

// In the Brix case the pH of 5 is valid and is set first, so that change has to vanish along with
// the refused one.
it.each<[string, error: string, Trouble]>([
  ['a pH that can be none', 'ph', async barrels => ({ scanned: { barrels, ph: 15 } })],
  ['a Brix that can be none', 'brixPct', async barrels => ({ scanned: { barrels, ph: 5, brixPct: 100 } })],
  [
    'a barrel of another harvest',
    'A barrel has left the harvest',
    async barrels => ({
      scanned: { barrels: [...barrels, ...(await barrelsOf(await day.readyHarvest([50])))], ph: 5 },
    }),
  ],
  [
    'another grade',
    "expected 'premium', got: 'domestic'",
    async () => ({ scanned: { barrels: await barrelsOf(await day.readyHarvest([50], 'domestic')), ph: 5 } }),
  ],
  [
    'a role that makes no batches',
    'denied for driver',
    async barrels => {
      day.signIn('driver')
      // The retry needs a role that may make batches, so the operator signs in again.
      return { scanned: { barrels }, mend: () => day.signIn('hub-operator') }
    },
  ],
  [
    'a tumbler that somebody else has filled',
    "expected available, got: 'busy'",
    async barrels => {
      const other = BatchId.generate()
      await tumbler.fillWith({ batchId: other })._unwrapOrThrow()
      // The tumbler has to be freed under the same foreign batch id, or the retry would find it
      // busy.
      return { scanned: { barrels, ph: 5 }, mend: () => tumbler.free({ batchId: other })._unwrapOrThrow() }
    },
  ],
])('records nothing of a batch with %s, and can be done again', async (_, error, arrange) => {
  const [first, second] = [await day.readyHarvest([50, 40, 30, 20]), await youngHarvest([10])]
  const part = (await barrelsOf(first)).slice(0, 2)
  const others = await barrelsOf(second)
  const { scanned, mend } = await arrange(others, second)
  const good = { barrels: part, ph: 6, brixPct: 20 }

  // The good harvest needs a split of its own, so the refusal of its companion must undo that as
  // well.
  const refused = await leavingNoTrace(day, () => create(good, scanned))
  expect(refused._unsafeUnwrapErr().message).toContain(error)
  await mend?.()
  // As many as stay behind: these two must not go in their place.
  const batch = await create(good, { barrels: others })._unwrapOrThrow()
  // 50 + 40 litres from the first harvest and 10 from the second; the barrels with 30 and 20 stay
  // in the first.
  expect(batch.volumeInLiters).toBe(100)
  expect(part.map(({ contentsStatus }) => contentsStatus)).toEqual(['dirty', 'dirty'])
  expect((await barrelsOf(first)).length).toBe(2)
})

it('goes on with the harvest that the barrels carry by now', async () => {
  const harvest = await day.readyHarvest([50, 40])
  const [apart, left] = await barrelsOf(harvest)
  if (!apart || !left) throw new Error('No two barrels')
  // The split gives the barrel a harvest of its own. That harvest is then found through the barrel
  // and, holding just this one, goes in whole without another split, while the old one stays
  // ready.
  const [own] = await harvest.splitOff(BatchId.generate(), [apart.id])._unwrapOrThrow()
  await create({ barrels: [apart] })._unwrapOrThrow()
  expect([own.status, harvest.status]).toEqual(['batch-assigned', 'ready-for-batch'])
})
