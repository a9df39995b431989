/*
 * Follows shipments through registration, cancelling and shipping, with real bags prepared by a
 * ProcessingDay. Every test starts with a new day on which a hub operator is signed in, and a test
 * that needs more rights signs in again. The later tests change bags behind the back of the
 * shipment and check that it looks at them afresh.
 */
import { beforeEach, expect, it } from 'vitest'
import { messageOf } from '@/domain/registry/testing'
import { type JuteBag, Shipment, ShipmentId } from '..'
import { ProcessingDay } from '../testing'

let day: ProcessingDay
beforeEach(() => {
  day = new ProcessingDay()
  day.signIn('hub-operator')
})

// The limits are 50 characters for the title and 1000 for the notes, counted without surrounding
// blanks: the second title has 52 characters with its spaces and still passes.
it.each([
  ['  ', undefined, false],
  [` ${'x'.repeat(50)} `, undefined, true],
  ['x'.repeat(51), undefined, false],
  ['To the port', ` ${'x'.repeat(1000)} `, true],
  ['To the port', 'x'.repeat(1001), false],
])('takes the title "%s" with the notes "%s": %s', async (title, notes, isPossible) => {
  const registered = await Shipment.register(ShipmentId.generate(), { grade: 'premium', title, notes })
  expect(registered.isOk()).toBe(isPossible)
  // Title and notes are expected just as they were given, spaces included; notes left out become
  // an empty text.
  if (registered.isOk()) expect(registered.value[0]).toMatchObject({ title, notes: notes ?? '', status: 'preparing' })
})

it('is cancelled by a supervisor once it is empty, and keeps its notes unless new ones come', async () => {
  const shipment = await day.registerShipment()
  await shipment.updateNotes({ notes: 'Lorry 4' })._unwrapOrThrow()
  const bag = await day.sealedBag(await day.baggingBatch(), 500)
  await shipment.addJuteBag(bag)._unwrapOrThrow()
  // The bag has to leave first, or cancelling would stop at the emptiness check before it comes to
  // the role.
  await bag.removeFromShipmentByShipmentId({ shipmentId: shipment.id })._unwrapOrThrow()

  expect(await messageOf(shipment.cancel())).toBe('Access to Shipment:ShipmentCancelled denied for hub-operator')
  day.signIn('hub-supervisor')
  await shipment.cancel()._unwrapOrThrow()
  expect(shipment).toMatchObject({ status: 'cancelled', notes: 'Lorry 4' })
  // An empty text is a new note and clears the old one; only notes left out keep "Lorry 4".
  await shipment.cancel({ notes: '' })._unwrapOrThrow()
  expect(shipment.notes).toBe('')
  expect(await messageOf(shipment.ship())).toBe('The shipment is empty')
})

it('knows whether it still holds what somebody has seen in it', async () => {
  const [batch, shipment] = [await day.baggingBatch(), await day.registerShipment()]
  const [first, second] = [await day.sealedBag(batch, 500), await day.sealedBag(await day.baggingBatch(), 500)]
  const holds = async () =>
    (await shipment.ensureStillHolds({ juteBagIds: [first.id], totalWeightInGrams: 500 })).isOk()
  const takeOut = (bag: JuteBag) => bag.removeFromShipmentByShipmentId({ shipmentId: shipment.id })._unwrapOrThrow()
  await shipment.addJuteBag(first)._unwrapOrThrow()
  expect(await holds()).toBe(true)

  await shipment.addJuteBag(second)._unwrapOrThrow()
  expect(await holds()).toBe(false)
  await takeOut(first)
  // Now only the second bag is inside. Count and weight still match what was seen, one bag of 500
  // grams, so the id alone tells the difference.
  expect(await holds()).toBe(false)
  await takeOut(second)
  await first.unseal()._unwrapOrThrow()
  // The same bag returns with 700 grams instead of 500, which only the comparison of weights can
  // notice. It must be unsealed before weighing and sealed again before it is added.
  await first.weighJuteBagHarvest(batch.id, 700)._unwrapOrThrow()
  await first.seal()._unwrapOrThrow()
  await shipment.addJuteBag(first)._unwrapOrThrow()
  expect(await holds()).toBe(false)
})

it('follows its bags when they have left without it', async () => {
  const [batch, shipment] = [await day.baggingBatch(), await day.registerShipment()]
  const [gone, waiting] = [await day.sealedBag(batch, 500), await day.sealedBag(batch, 500)]
  for (const bag of [gone, waiting]) await shipment.addJuteBag(bag)._unwrapOrThrow()
  // One bag is shipped alone while the shipment is still preparing. Shipping then leaves it out
  // and moves only the waiting one; otherwise the gone bag would fail the check for a sealed,
  // added bag.
  await gone.shipByShipmentId({ shipmentId: shipment.id })._unwrapOrThrow()
  await shipment.ship()._unwrapOrThrow()
  expect([shipment.status, gone.status, waiting.status]).toEqual(['shipped', 'shipped', 'shipped'])
})
