/*
 * Brings barrels and jute bags of the domain into states in which a command is refused, and
 * compares the words that `findReason` has for the refusal. The last test goes through what the
 * domain and the client export instead: an error class needs either an entry in `reasons` or a
 * place in `withoutWords`. A new error class with neither makes that test fail.
 */
import { expect, it } from 'vitest'
import * as client from '@/client'
import * as domain from '@/domain'
import { BarrelStatusMismatch } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { DomainError, errAsync, InvalidArgument, type ResultAsync } from '@/domain/kernel'
import { ProcessingDay } from '@/domain/processing/testing'
import { findReason } from '.'
import { reasons } from './reasonOf'

/**
 * A command that succeeds has no error to unwrap, which throws and fails the test.
 */
const refusalOf = async (command: ResultAsync<unknown>) => findReason((await command)._unsafeUnwrapErr())

it('tells what has to be done with a barrel first', async () => {
  const day = new CollectionDay()
  // Two barrels are with the farmer: this one stays there for the later steps, the other is picked
  // up dirty and goes on to the facility.
  const atFarmer = await day.handBarrelToFarmer()
  const returned = await day.handBarrelToFarmer()
  await returned.pickUpFromFarmer({ farmerId: day.farmerId, contentsStatus: 'dirty' })._unwrapOrThrow()
  // A function, because the same command is tried twice: once with the barrel off site, and again
  // after it was delivered.
  const pickUp = () => refusalOf(returned.pickUpFromPickupZone())
  expect(await pickUp()).toBe('the barrel is off site, return it to the facility first')
  await returned.deliverToFacility()._unwrapOrThrow()
  // The first delivery has taken the barrel out of the car, so the second is refused for where it
  // stands.
  expect(await refusalOf(returned.deliverToFacility())).toBe('the barrel is at the facility, not in your car')
  // It is dirty as well, but nobody may clean it yet.
  expect(await pickUp()).toBe('the barrel needs to be checked in')

  const { farmerId } = day
  // The id of the plot is not that of the farmer who has the barrel, which is all this refusal
  // needs.
  const handOver = atFarmer.pickUpFromFarmer({ farmerId: day.plotId, contentsStatus: 'empty' })
  expect(await refusalOf(handOver)).toBe('the barrel is at another farmer, pick it up there')
  await atFarmer.pickUpFromFarmer({ farmerId, contentsStatus: 'dirty' })._unwrapOrThrow()
  // The barrel is where it may be and just its contents are wrong, so the words name them, with
  // the two allowed states joined by "or".
  const asEmpty = atFarmer.ensureStatusIs({ contentsStatus: ['empty', 'filled'] })._unsafeUnwrapErr()
  expect(findReason(asEmpty)).toBe('the barrel is dirty, take one that is empty or filled')

  // Made by hand, with a location and contents that are known but not among the mismatches. The
  // words have to go by what mismatched, not by what `actual` happens to hold.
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
  // The bag is sealed in both refusals of this test, yet the words differ, because what to do
  // about it depends on the command.
  expect(await refusalOf(bag.seal())).toBe('the jute bag is sealed, unseal it first')
  // No step above has put the bag into a shipment, and the id is that of the batch.
  const removed = bag.removeFromShipmentByShipmentId({ shipmentId: batch.id })
  expect(await refusalOf(removed)).toBe('the jute bag is not in this shipment any more')
})

it('passes on what was written for people, and nothing else', async () => {
  expect(await refusalOf(errAsync(new DomainError('Some jute bags are not sealed')))).toBe(
    'Some jute bags are not sealed',
  )
  // `InvalidArgument` has no entry in `reasons`, so its message stays out of what people read.
  expect(await refusalOf(errAsync(new InvalidArgument('Condition is not met')))).toBeUndefined()
})

/** What no screen has to put into words. */
const withoutWords = new Set<unknown>([
  // Never raised by themselves: others are derived from them.
  domain.BarrelDomainError,
  domain.BarrelLocationMismatch,
  domain.BatchDomainError,
  domain.DryingTableDomainError,
  domain.EntityConflict,
  domain.FarmHarvestBarrelsDomainError,
  domain.FarmHarvestDomainError,
  domain.GrnDomainError,
  domain.InvalidEntityEvent,
  domain.JuteBagDomainError,
  domain.JuteBagsStorageDomainError,
  domain.ShipmentDomainError,
  domain.TumblerDomainError,
  // Told by the scanners themselves.
  client.BarrelLockFailed,
  domain.RfidTagParseFailure,
  domain.RfidTagSignatureMismatch,
  domain.RfidTagTypeMismatch,
  // No screen registers farmers, their land or storages, pays notes, archives, or asks where a barrel was picked up.
  domain.BarrelWasNotPickedUp,
  domain.BarrelWasNotPickedUpFromFacility,
  domain.BarrelWasNotPickedUpFromFarmer,
  domain.CannotActivateFarmer,
  domain.FarmEntityConflict,
  domain.FarmStatusMismatch,
  domain.FarmerCannotSignContract,
  domain.FarmerEntityConflict,
  domain.FarmerIsNotOnboarded,
  domain.FarmerTypeMismatch,
  domain.GrnPaymentStatusMismatch,
  domain.JuteBagsStorageTypeCapacityMismatch,
  domain.PlotEntityConflict,
  domain.ShipmentCannotBeArchived,
  // Faults of the application: its screens and commands see to it that they don't happen.
  domain.EntityEventFacilityIdMismatch,
  domain.EntityEventIdMismatch,
  domain.EntityEventStorageEntityVersionMismatch,
  domain.EntityEventTenantIdMismatch,
  domain.EntityEventTypeMismatch,
  domain.EntityEventVersionMismatch,
  domain.FarmHarvestGradedCollectionHasNoGrade,
  domain.GrnWithSignatureCannotHaveManualNumber,
  domain.GrnWithoutSignatureRequiresManualNumber,
  domain.UnsupportedEntityEvent,
  // Too general for words: what is raised for people is a `DomainError`.
  domain.InvalidArgument,
  domain.OutOfRange,
  domain.RuntimeError,
  domain.ValidationFailed,
])

// Classes are compared by identity: an entry for a base class does not cover those derived from
// it. Constants and plain functions drop out, as they have no prototype that is an `Error`.
it('has words for every error that a person can meet', () => {
  const isUnknown = (exported: unknown) =>
    typeof exported === 'function' &&
    exported.prototype instanceof Error &&
    !reasons.has(exported) &&
    !withoutWords.has(exported)
  // Both modules are merged by name, so of two exports with the same name the client's would be
  // the one looked at.
  const unknown = Object.entries({ ...domain, ...client }).filter(([, exported]) => isUnknown(exported))
  // Names are compared rather than a number, so that a failure lists the classes that still need
  // words.
  expect(
    unknown.map(([name]) => name),
    'People would read the English of the log. Say in reasonOf.ts what has happened and what to do about it, with a text ' +
      'in en-US.json. An error that no screen can meet goes into the list above this test',
  ).toEqual([])
})
