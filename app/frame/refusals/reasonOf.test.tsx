import { expect, it } from 'vitest'
import { BarrelStatusMismatch } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { DomainError, errAsync, InvalidArgument, type ResultAsync } from '@/domain/kernel'
import { ProcessingDay } from '@/domain/processing/testing'
import { findReason } from '.'

const refusalOf = async (command: ResultAsync<unknown>) => findReason((await command)._unsafeUnwrapErr())

it('tells what has to be done with a barrel first', async () => {
  const day = new CollectionDay()
  const atFarmer = await day.handBarrelToFarmer()
  const returned = await day.handBarrelToFarmer()
  await returned.pickUpFromFarmer({ farmerId: day.farmerId, contentsStatus: 'dirty' })._unwrapOrThrow()
  const pickUp = () => refusalOf(returned.pickUpFromPickupZone())
  expect(await pickUp()).toBe('the barrel is off site, return it to the facility first')
  await returned.deliverToFacility()._unwrapOrThrow()
  expect(await refusalOf(returned.deliverToFacility())).toBe('the barrel is at the facility, not in your car')
  // It is dirty as well, but nobody may clean it yet.
  expect(await pickUp()).toBe('the barrel needs to be checked in')

  const { farmerId } = day
  const handOver = atFarmer.pickUpFromFarmer({ farmerId: day.plotId, contentsStatus: 'empty' })
  expect(await refusalOf(handOver)).toBe('the barrel is at another farmer, pick it up there')
  await atFarmer.pickUpFromFarmer({ farmerId, contentsStatus: 'dirty' })._unwrapOrThrow()
  const asEmpty = atFarmer.ensureStatusIs({ contentsStatus: ['empty', 'filled'] })._unsafeUnwrapErr()
  expect(findReason(asEmpty)).toBe('the barrel is dirty, take one that is empty or filled')

  const tagged = { locationStatus: 'available', contentsStatus: 'empty', rfidTagStatus: 'Pending' } as const
  const untagged = new BarrelStatusMismatch(atFarmer.id, ['rfidTagStatus'], { rfidTagStatus: ['OK'] }, tagged)
  expect(findReason(untagged)).toBe('the tag of the barrel is pending, have it written again')
})

it('tells of a jute bag whether it must be opened, or has left the shipment', async () => {
  const day = new ProcessingDay()
  const batch = await day.baggingBatch()
  const bag = await day.registerJuteBag()
  await day.fill(bag, batch, 12_500)
  await bag.seal()._unwrapOrThrow()
  expect(await refusalOf(bag.seal())).toBe('the jute bag is sealed, unseal it first')
  const removed = bag.removeFromShipmentByShipmentId({ shipmentId: batch.id })
  expect(await refusalOf(removed)).toBe('the jute bag is not in this shipment any more')
})

it('passes on what was written for people, and nothing else', async () => {
  expect(await refusalOf(errAsync(new DomainError('Some jute bags are not sealed')))).toBe(
    'Some jute bags are not sealed',
  )
  expect(await refusalOf(errAsync(new InvalidArgument('Condition is not met')))).toBeUndefined()
})
