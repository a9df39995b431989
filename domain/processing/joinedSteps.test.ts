/*
 * Checks that commands recorded together take effect as a whole or not at all. Both tests run the
 * same steps twice: first with something that makes one of them fail, to see that the entities are
 * as before, then with good input. The steps work on what `on` returns, while the checks read the
 * entities held outside.
 */
import { beforeEach, expect, it } from 'vitest'
import { type FarmHarvest, FarmHarvestGradedCollection, FarmHarvestId } from '@/domain/collection'
import { ResultAsync, recordTogether } from '@/domain/kernel'
import { BatchController, BatchId, type Tumbler } from '.'
import { ProcessingDay } from './testing'

// What one press of a button records, through several commands of which each is a step of its own.

let day: ProcessingDay
// The tests share the variable but not its contents: each starts with a day of its own.
beforeEach(() => {
  day = new ProcessingDay()
})

const barrelsOf = async (harvest: FarmHarvest) => (await harvest.getBarrels()._unwrapOrThrow()).exportArray()

it('checks a harvest in, and every barrel with a doubt apart from it', async () => {
  const harvest = await day.deliver([50, 49, 48, 47, 46, 45, 44, 43, 42, 41, 40, 39, 38, 37, 36])
  // Of the fifteen barrels the first stays with the harvest and the other fourteen are split off.
  const [kept, ...doubtful] = await barrelsOf(harvest)
  day.signIn('hub-operator')
  const checkIn = (reason: string) =>
    recordTogether(on => {
      const own = on(harvest)
      return own
        .getBarrels()
        .andThen(barrels =>
          barrels.eachAsync<unknown>(barrel => {
            const weighed = barrel.checkInWithHarvest({ type: 'net', harvestWeightInGrams: 40_000 })
            // The barrels come from `own` here, so they are told apart by id and not by object.
            if (barrel.id === kept?.id) return weighed
            // A fresh id for each barrel puts each into a harvest of its own, which the count of
            // different ids at the end confirms.
            const newId = FarmHarvestId.generate()
            return weighed.andThen(() => own.getController().escalateSomeBarrels(newId, [barrel.id], [], reason))
          }),
        )
        .andThen(() => own.checkIn())
    })

  // The empty reason is refused only after a barrel was weighed, yet neither the harvest nor the
  // kept barrel shows any change.
  expect((await checkIn('')).isErr()).toBe(true)
  expect([harvest.status, kept?.locationStatus]).toEqual(['awaiting-checkin', 'awaiting-checkin'])
  await checkIn('leaks')._unwrapOrThrow()
  expect(harvest.status).toBe('awaiting-quality-control')
  expect(await barrelsOf(harvest)).toEqual([kept])
  expect(new Set(doubtful.map(({ farmHarvestId }) => farmHarvestId)).size).toBe(doubtful.length)
})

it('judges a harvest in two parts and makes a batch of both', async () => {
  const harvest = await day.checkIn([50, 40, 30])
  const [first] = await barrelsOf(harvest)
  const [busy, free] = [await day.registerTumbler(), await day.registerTumbler()]
  day.signIn('hub-operator')
  // This tumbler is filled beforehand, so that the last step, making the batch, fails after the
  // others have gone through.
  await busy.fillWith({ batchId: BatchId.generate() })._unwrapOrThrow()

  const judgeAndFill = (tumbler: Tumbler) =>
    recordTogether(on => {
      const own = on(harvest)
      const control = own.getController()
      // The first barrel must be split off before all the remaining ones are judged 'good'.
      // `andThrough` passes on the harvest that was split off, not the result of its own step, so
      // `apart` reaches the end.
      return control
        .passQualityControlAtFacilitySomeBarrels(FarmHarvestId.generate(), [first?.id ?? ''], 'fair')
        .andThrough(() => control.passQualityControlAtFacilityAllBarrels('good'))
        .andThrough(apart => ResultAsync.combine([own, apart].map(ready => ready.markReadyForBatch())))
        .andThen(apart =>
          BatchController.createBatch(BatchId.generate(), on(tumbler), new FarmHarvestGradedCollection([own, apart])),
        )
    })

  expect((await judgeAndFill(busy)).isErr()).toBe(true)
  // The split is undone as well: the harvest has its three barrels again.
  expect([harvest.status, (await barrelsOf(harvest)).length]).toEqual(['awaiting-quality-control', 3])
  const batch = await judgeAndFill(free)._unwrapOrThrow()
  // Both parts went in: 50 + 40 + 30 = 120 litres.
  expect(batch).toMatchObject({ volumeInLiters: 120, wetWeight: 120_000 })
  expect([harvest.batchId, free.batchId]).toEqual([batch.id, batch.id])
  expect((await batch.loadFarmHarvests()._unwrapOrThrow()).length).toBe(2)
})
