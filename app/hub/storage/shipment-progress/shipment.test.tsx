/*
 * Checks how a shipment is filled, how its contents are read, and when it counts as ended, with a
 * ProcessingDay made afresh for each test. The day signs people in and makes the batches, bags and
 * shipments. The tests then call the functions beside them, or render a hook and wait for its
 * answer.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { beforeEach, expect, it, vi } from 'vitest'
import { batchLabelNumberLabel } from '@/app/components/batches'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { Shipment } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { FarmId } from '@/domain/registry'
import { messageOf, registerGrower, registerPlot } from '@/domain/registry/testing'
import { useShipments } from '../shipments-home/useShipments'
import { addJuteBags } from './addJuteBags'
import { loadPreparingShipment } from './preparingShipment'
import { useShipmentData } from './useShipmentData'

let day: ProcessingDay
beforeEach(() => {
  day = new ProcessingDay()
})

it('adds up what each batch gave, and tells of the farmers that are still known', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Bagged before the farmer and plot below are registered, so its origin drops out of the result.
  // Its weight still has to count.
  const ofForgottenFarmer = await day.baggingBatch()
  day.signIn('field-agent')
  const [farmer, plot] = [await registerGrower(), await registerPlot()]
  const farm = { name: 'Behind the mill', plotId: plot.id, landRight: 'owner', isActive: true } as const
  await farmer.registerFarm(FarmId.generate(), farm)._unwrapOrThrow()
  // From here on the day works with the registered farmer and plot, so the next batch has an
  // origin that can be read.
  Object.assign(day, { farmerId: farmer.id, plotId: plot.id })
  const batch = await day.baggingBatch()

  const mixed = await day.registerJuteBag()
  await day.fill(mixed, batch, 20_000)
  await day.fill(mixed, ofForgottenFarmer, 30_000)
  await mixed.seal()._unwrapOrThrow()
  const shipment = await day.registerShipment()
  // The bag of 40,000 g holds batch alone, and mixed holds 20,000 g of it beside 30,000 g of the
  // other. So batch gives 60,000, the other 30,000, and the shipment weighs 90,000.
  await addJuteBags(shipment, [(await day.sealedBag(batch, 40_000)).id, mixed.id])._unwrapOrThrow()

  const { result } = renderHook(() => useShipmentData(shipment.id), { wrapper: AroundSheets })
  await waitFor(() => expect(result.current.hasAnswer).toBe(true))
  // toMatchObject compares the length of arrays too, so the single origin also proves that the
  // unreadable one was left out.
  expect(result.current.result).toMatchObject({
    totalWeightInGrams: 90_000,
    batches: [
      { label: batchLabelNumberLabel(ofForgottenFarmer.labelNumber), weightInGrams: 30_000 },
      { label: batchLabelNumberLabel(batch.labelNumber), weightInGrams: 60_000 },
    ],
    origins: [{ farmerName: 'Amina Ngo', farmName: 'Behind the mill' }],
  })
})

it('adds jute bags up to the one that is refused, and names that one', async () => {
  const batch = await day.baggingBatch()
  const bags = [await day.sealedBag(batch, 500), await day.sealedBag(batch, 500), await day.sealedBag(batch, 500)]
  const [, torn] = bags
  await torn?.markDamaged({ damageDescription: 'torn' })._unwrapOrThrow()
  const shipment = await day.registerShipment()

  const added = addJuteBags(
    shipment,
    bags.map(({ id }) => id),
  )
  expect(await messageOf(added)).toBe(
    `Jute Bag ${torn?.labelNumber} cannot be shipped: the jute bag is damaged, resolve that first`,
  )
  // The first bag went in, the damaged second one was refused, and the third was never tried,
  // since andThen skips its step after an error.
  expect(bags.map(({ status }) => status)).toEqual(['added-to-shipment', 'sealed', 'sealed'])
})

it('changes no shipment that has left or was cancelled', async () => {
  const shipment = await day.registerShipment()
  expect(await loadPreparingShipment(shipment.id)._unwrapOrThrow()).toBeInstanceOf(Shipment)
  await addJuteBags(shipment, [(await day.sealedBag(await day.baggingBatch(), 500)).id])._unwrapOrThrow()
  await shipment.ship()._unwrapOrThrow()
  expect(await messageOf(loadPreparingShipment(shipment.id))).toBe('The shipment is already shipped')
})

it('goes on with a shipment that was cancelled while somebody filled it', async () => {
  const bag = await day.sealedBag(await day.baggingBatch(), 500)
  const [shipment, empty] = [await day.registerShipment(), await day.registerShipment()]
  day.signIn('hub-supervisor')
  for (const ended of [shipment, empty]) await ended.cancel()._unwrapOrThrow()
  // This one bag is what sets the two cancelled shipments apart: isPreparingWith holds for a count
  // of 1 here, and not for the 0 of the empty one.
  await bag.addToShipmentByShipmentId({ shipmentId: shipment.id })._unwrapOrThrow()

  expect(await loadPreparingShipment(shipment.id)._unwrapOrThrow()).toBe(shipment)
  expect(await messageOf(loadPreparingShipment(empty.id))).toBe('The shipment is already cancelled')
  const { result } = renderHook(() => [true, false].map(isPreparing => useShipments({ isPreparing })), {
    wrapper: AroundSheets,
  })
  await waitFor(() => expect(result.current.every(({ hasAnswer }) => hasAnswer)).toBe(true))
  // The first list answers for isPreparing true and the second for false, so the refilled shipment
  // must stand in the first and be gone from the second.
  expect(result.current.map(load => load.result.map(item => item.shipment))).toEqual([[shipment], [empty]])
})
