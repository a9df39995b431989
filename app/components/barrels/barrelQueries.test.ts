/*
 * Runs the barrel queries against barrels that `CollectionDay` takes through registration, handing
 * out, delivery and check-in. The first test counts them by their next step while time passes, and
 * the second covers the search by label and the paging. The expected numbers depend on every step
 * before them, so a step added in between changes the later ones.
 */
import { expect, it } from 'vitest'
import type { Barrel } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager, errAsync, okAsync } from '@/domain/kernel'
import { testFacility } from '@/domain/kernel/testing'
import { barrelQueries } from './barrelQueries'

it('counts the barrels of a facility by what has to be done next', async () => {
  const day = new CollectionDay()
  const queries = barrelQueries(entityManager())
  const onSite = () => queries.getBarrelsOnSiteCount(testFacility.id)._unwrapOrThrow()
  expect(await onSite()).toMatchObject({ total: 0, availableCount: 0 })

  await day.registerBarrel()
  await day.handBarrelToFarmer()
  const waiting = await day.deliver([50, 40])
  const fermenting = await day.checkIn([50])
  await fermenting.getController().passQualityControlAtFacilityAllBarrels('good')._unwrapOrThrow()
  day.passHours(47)
  // The 4 are the registered barrel, the two delivered ones and the one that was checked in. The
  // barrel handed to the farmer is away and isn't counted.
  expect(await onSite()).toEqual({
    escalatedCount: 0,
    toCheckInCount: 2,
    toBatchCount: 0,
    dirtyCount: 0,
    anaerobicCount: 1,
    toQualityCheckCount: 0,
    availableCount: 1,
    total: 4,
  })
  // The hour completes 48, and the barrel moves from the anaerobic count to those to batch.
  day.passHours(1)
  expect(await onSite()).toMatchObject({ toBatchCount: 1, anaerobicCount: 0 })

  const toCheckIn = await queries.getBarrelsToCheckInCount(testFacility.id)._unwrapOrThrow()
  expect(toCheckIn).toEqual({ emptyBarrelsCount: 0, dirtyBarrelsCount: 0, filledBarrelsCount: 2, total: 2 })
  // The delivery that still waits has both its barrels to weigh, the one already checked in has
  // none.
  const toWeigh = [waiting, fermenting].map(({ id }) => queries.getBarrelsToWeighCount(testFacility.id, id))
  expect([await toWeigh[0]?._unwrapOrThrow(), await toWeigh[1]?._unwrapOrThrow()]).toEqual([2, 0])
})

it('finds barrels by the typed number, and pages of those that a screen can take', async () => {
  const day = new CollectionDay()
  const queries = barrelQueries(entityManager())
  for (let made = 0; made < 5; made++) await day.registerBarrel()
  // A short number finds its padded label, so "3" and "000003" give the same barrel. A number that
  // no barrel has and a text that is no number both give `undefined` rather than an error.
  const found = await Promise.all(['3', '000003', '9', 'x3'].map(queries.findBarrelByLabelNumber))
  expect(found.map(barrel => barrel?.labelNumber)).toEqual(['000003', '000003', undefined, undefined])

  const isEven = ({ labelNumber }: Barrel) => (Number(labelNumber) % 2 === 0 ? okAsync() : errAsync(new Error('odd')))
  // The page is cut before the check: offset 1 and limit 3 take 000002 to 000004, and the odd one
  // then drops out. Cutting after the check would leave only 000004. A page can thus be shorter
  // than its limit although more barrels follow.
  const page = queries.findAcceptableBarrels({}, isEven, { offset: 1, limit: 3 })
  expect((await page._unwrapOrThrow()).map(({ labelNumber }) => labelNumber)).toEqual(['000002', '000004'])
  const [last] = await queries.findAcceptableBarrels({ $orderBy: ['labelNumber DESC'] })._unwrapOrThrow()
  expect(last?.labelNumber).toBe('000005')
})
