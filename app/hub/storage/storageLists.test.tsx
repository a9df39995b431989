/*
 * Checks the loaders behind the storage screens against a processing day built anew for each test.
 * The first test puts bags into many different states and compares weight, place and number of
 * queries, then asks for the same bags place by place. The second checks the order of the storages
 * and how full they are. Bags are registered in the order in which the rows are expected, so that
 * order is part of what is tested.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { beforeEach, expect, it, vi } from 'vitest'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { entityManager, ResultAsync } from '@/domain/kernel'
import type { Batch } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { JUTE_BAG_PLACE_ORDER, juteBagsIn } from './juteBagPlace'
import { useJuteBagItemsLoader } from './useJuteBagItemsLoader'
import { useStorages } from './useStorages'

let day: ProcessingDay
let batch: Batch
beforeEach(async () => {
  day = new ProcessingDay()
  batch = await day.baggingBatch()
})

it('lists bags with their weight and place, by the same few queries for any number', async () => {
  const cocoon = await day.registerCocoon(3_000_000)
  const where = `C ${cocoon.labelNumber}`
  const shipment = await day.registerShipment()

  const empty = await day.registerJuteBag()
  // Filled from two batches, the second time without a weight. The bag must therefore count as not
  // weighed, yet still show the 20,000 g that are known.
  const open = await day.registerJuteBag()
  await day.fill(open, batch, 20_000)
  await day.fill(open, await day.baggingBatch())
  // Discarded without having come from `sealedBag`, so its 10,000 g must no longer count and the
  // row shows 0. The `torn` bag below is discarded too, but keeps its 503 g.
  const thrownAway = await day.registerJuteBag()
  await day.fill(thrownAway, batch, 10_000)
  await thrownAway.markDamaged({ damageDescription: 'torn' })._unwrapOrThrow()
  await thrownAway.discardDamaged()._unwrapOrThrow()
  // Somebody mended it while a colleague threw it away: the server took over only the colleague's part in the shares.
  const mended = await day.registerJuteBag()
  // All shares of this bag are discarded, though the bag itself is not. It must still be listed in
  // the greenhouse with its 15,000 g.
  await day.fill(mended, batch, 15_000)
  await (await mended.getJuteBagHarvests()._unwrapOrThrow()).discardAll()._unwrapOrThrow()
  // The weights differ by one gram each, so a row that got another bag's total would fail the
  // comparison.
  const [stored, added, shipped, torn] = [
    await day.sealedBag(batch, 500),
    await day.sealedBag(batch, 501),
    await day.sealedBag(batch, 502),
    await day.sealedBag(batch, 503),
  ]
  for (const bag of [stored, added, shipped, torn]) await bag.moveToStorage(cocoon)._unwrapOrThrow()
  await shipment.addJuteBag(shipped)._unwrapOrThrow()
  await shipment.ship({})._unwrapOrThrow()
  // This shipment has not been shipped, so the bag must still be shown in its cocoon.
  await (await day.registerShipment()).addJuteBag(added)._unwrapOrThrow()
  await torn.markDamaged({ damageDescription: 'torn' })._unwrapOrThrow()
  await torn.discardDamaged()._unwrapOrThrow()

  const { result: load } = renderHook(useJuteBagItemsLoader, { wrapper: AroundSheets })
  // Spied on only after the setup, so the count covers the load alone: 3 queries for 8 bags. A
  // query for each bag would push it past that.
  const queries = vi.spyOn(entityManager(), 'findMany')
  const rows = await load.current()._unwrapOrThrow()
  expect(queries).toHaveBeenCalledTimes(3)

  const seen = rows.map(({ juteBag, isWeighed, totalWeightInGrams, locationLabel }) => [
    juteBag,
    isWeighed,
    totalWeightInGrams,
    locationLabel,
  ])
  expect(seen).toEqual([
    [empty, false, 0, 'Greenhouse'],
    [open, false, 20_000, 'Greenhouse'],
    [thrownAway, false, 0, 'Discarded'],
    [mended, true, 15_000, 'Greenhouse'],
    [stored, true, 500, where],
    [added, true, 501, where],
    [shipped, true, 502, 'Shipped'],
    [torn, true, 503, 'Discarded'],
  ])

  // Runs the same loader once for each place, with that place's condition. Taken together the four
  // answers hold each of the eight bags exactly once, so the conditions neither overlap nor leave
  // a gap.
  const places = JUTE_BAG_PLACE_ORDER.map(place => load.current(juteBagsIn[place]))
  const found = await ResultAsync.combine(places)._unwrapOrThrow()
  expect(found.map(items => items.map(({ juteBag }) => juteBag))).toEqual([
    [stored, added],
    [empty, open, mended],
    [shipped],
    [thrownAway, torn],
  ])
})

it('tells how full each storage is, cocoons before pallets', async () => {
  // Registered before the cocoons but expected last, which shows that the order comes from the
  // kind of storage and not from the time of registration.
  const pallet = await day.registerPallet()
  const [full, empty] = [await day.registerCocoon(501), await day.registerCocoon(501)]
  await (await day.sealedBag(batch, 500)).moveToStorage(full)._unwrapOrThrow()
  // Lowered only after the bag has moved in, so the cocoon now holds 500 g of the 500 g allowed,
  // while the other stays empty with 501 g.
  full.capacityLimitInGrams = 500
  const { result } = renderHook(() => useStorages({ key: [] }), { wrapper: AroundSheets })
  await waitFor(() => expect(result.current.result).toHaveLength(3))
  expect(result.current.result).toMatchObject([
    { storage: full, filledInGrams: 500, isBusy: true },
    { storage: empty, filledInGrams: 0, capacityInGrams: 501, isBusy: false },
    { storage: pallet, filledInGrams: 0, capacityInGrams: undefined, isBusy: false },
  ])
})
