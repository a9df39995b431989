/*
 * Runs commands that must fail, then dry runs that must succeed, and checks through
 * `leavingNoTrace` that neither leaves anything behind. Each case prepares its own `CollectionDay`
 * and returns the command without running it, so that the preparation is not counted as a trace.
 * Many cases are built so that one entity would accept the command while another refuses it, which
 * shows whether the steps are undone together.
 */
import { expect, it } from 'vitest'
import type { ResultAsync } from '@/domain/kernel'
import type { Barrel } from './barrel'
import {
  FarmHarvest,
  FarmHarvestGrnCollection,
  FarmHarvestId,
  pickUpHarvest,
  pickUpRejectedHarvest,
  resetBarrel,
} from './farm-harvest'
import { deliverGrnsToFacility, Grn, GrnId } from './grn'
import { CollectionDay } from './testing'
import { leavingNoTrace, type Refusal } from './testing/leavingNoTrace'

// A refused command must leave no trace. What it stored would go to the server although the user was told it failed, and
// barrels that are a step ahead of their harvest refuse every later try.

const price = { pricePerDryKg: 2 }
const signature = 'c2lnbmVk'

/**
 * Each row gives a title, the role that runs the command, a part of the expected message, and the
 * preparation.
 */
const refusals: Refusal[] = [
  [
    'cocoa rejected at the farmer by a driver',
    'driver',
    'Access to Barrel:BarrelHarvestRejectedAtFarmer denied for driver',
    async day => {
      const barrels = await day.fillBarrels(50, 40)
      return () => FarmHarvest.collectRejected(FarmHarvestId.generate(), barrels, { rejectionReason: 'mould' })
    },
  ],
  [
    'a controlled harvest with a bad date',
    'field-agent',
    'Invalid ISO datetime',
    async day => {
      const barrels = await day.fillBarrels(50, 40)
      const options = { qualityControlPassedStatus: 'good', harvestDate: 'yesterday' } as const
      return () => FarmHarvest.collect(FarmHarvestId.generate(), barrels, options)
    },
  ],
  [
    'a harvest under the id of another',
    'driver',
    'already exists',
    async day => {
      // The barrels are freshly filled, so the id already in use is all that can refuse the
      // command.
      const { id } = await day.collect([50])
      const barrels = await day.fillBarrels(40)
      return () => FarmHarvest.collect(id, barrels)
    },
  ],
  [
    'a note for a harvest that has one',
    'driver',
    'GRN ID is already assigned to farm harvest',
    async day => {
      // The first harvest has no note yet and could be covered; the second refuses. The new note
      // and the change to the first must both be dropped.
      const harvests = [await day.collect([50], { keepAtFarmer: true }), await day.deliver([40])]
      const collection = FarmHarvestGrnCollection.new(day.farmerId, harvests)
      return () => Grn.sign(GrnId.generate(), collection, { ...price, signature })
    },
  ],
  [
    'a note with an empty signature and no number',
    'driver',
    'needs a manual number',
    async day => {
      // The empty text passes the schema's Base64 check, so it is the event's own validation that
      // refuses it.
      const collection = FarmHarvestGrnCollection.new(day.farmerId, [await day.collect([50])])
      return () => Grn.sign(GrnId.generate(), collection, { ...price, signature: '' })
    },
  ],
  [
    'a note signed by somebody who may not take the barrels along',
    'farmer-relations',
    'Access to FarmHarvest:FarmHarvestGrnSigned denied',
    async day => {
      // This role may sign a note but not record the matching event on the harvest. The harvest's
      // error is the one reported, and the note must go with it.
      const collection = FarmHarvestGrnCollection.new(day.farmerId, [await day.collect([50])])
      return () => Grn.sign(GrnId.generate(), collection, { ...price, signature })
    },
  ],
  [
    "barrels delivered out of another user's car",
    'field-agent',
    'Barrel location of type transit: ID mismatch',
    async day => {
      // The harvest is collected and signed before the test signs in the field agent, so the
      // barrels are in the car of a different user.
      const harvest = await day.collect([50, 40])
      await day.sign(harvest)
      return () => harvest.deliverToFacility()
    },
  ],
  [
    'two notes delivered, one of them again',
    'driver',
    "expected 'transit', actual: 'facility'",
    async day => {
      const [first, second] = [await day.sign(await day.collect([50])), await day.sign(await day.collect([40]))]
      // The second note is already at the facility. Delivering both must fail as a whole, without
      // moving the first note's barrels.
      await deliverGrnsToFacility([second.id])._unwrapOrThrow()
      return () => deliverGrnsToFacility([first.id, second.id])
    },
  ],
  [
    'scanned barrels of which one was filled meanwhile',
    'driver',
    "actual: 'filled'",
    async day => {
      // The empty barrel alone could be picked up. The filled one refuses, and the first must then
      // stay empty.
      const [empty, filled] = [await day.handBarrelToFarmer(), (await day.fillBarrels(50)).exportArray()[0] as Barrel]
      return () => pickUpHarvest(day, [{ barrel: empty }, { barrel: filled }], { hoursAtFarmer: 0 })
    },
  ],
  [
    'scanned barrels whose cocoa a driver rejects',
    'driver',
    'Access to Barrel:BarrelHarvestRejectedAtFarmer denied for driver',
    async day => {
      const barrel = await day.handBarrelToFarmer()
      return () => pickUpRejectedHarvest(day, [{ barrel }], 'mould')
    },
  ],
  [
    'a harvest checked in before its barrels are weighed',
    'hub-operator',
    '2 barrels of harvest',
    async day => {
      // Delivered but not checked in by the helper, so both barrels still lack a weight, and the
      // message counts them.
      const harvest = await day.deliver([50, 40])
      return () => harvest.checkIn()
    },
  ],
  [
    'an escalation by a driver, whom only the barrels admit',
    'driver',
    'Access to FarmHarvest:FarmHarvestEscalated denied for driver',
    async day => {
      // The barrels would accept a driver here and the harvest does not, so no barrel may remain
      // escalated.
      const harvest = await day.checkIn([50, 40])
      return () => harvest.getController().escalateAllBarrels([], 'smells')
    },
  ],
  [
    'an escalation without a reason',
    'hub-operator',
    'reason',
    async day => {
      const harvest = await day.checkIn([50, 40])
      // Blanks alone do not count as a reason, even when a defect is named.
      return () => harvest.getController().escalateAllBarrels(['damaged-barrel'], '  ')
    },
  ],
  [
    'all barrels split off',
    'hub-operator',
    'Cannot split all the barrels out of a farm harvest',
    async day => {
      const harvest = await day.checkIn([50, 40])
      // The ids cover both barrels, and a split has to leave at least one with the harvest.
      const ids = (await harvest.getBarrels()._unwrapOrThrow()).exportEntityIds()
      return () => harvest.getController().escalateSomeBarrels(FarmHarvestId.generate(), ids, [], 'smells')
    },
  ],
  [
    'a barrel split off under the id of another harvest',
    'hub-operator',
    'already exists',
    async day => {
      // The id belongs to a harvest of its own, while the barrel comes from a second one that is
      // properly checked in.
      const { id } = await day.collect([50])
      const harvest = await day.checkIn([50, 40])
      const [barrelId = ''] = (await harvest.getBarrels()._unwrapOrThrow()).exportEntityIds()
      return () => harvest.getController().passQualityControlAtFacilitySomeBarrels(id, [barrelId], 'good')
    },
  ],
  [
    'an escalation resolved by an operator',
    'hub-operator',
    'Access to Barrel:BarrelHarvestDeescalated denied for hub-operator',
    async day => {
      const harvest = await day.checkIn([50, 40])
      // The escalation itself has to succeed, so it is unwrapped here; only resolving it is under
      // test.
      await harvest.getController().escalateAllBarrels([], 'smells')._unwrapOrThrow()
      return () => harvest.getController().resolveEscalation({ grade: 'domestic' })
    },
  ],
  [
    'a barrel reset by an operator, whom only the harvest admits',
    'hub-operator',
    'Access to Barrel:BarrelHarvestRejectedAfterPickup denied for hub-operator',
    async day => {
      // The reverse of the driver's escalation: here the harvest would agree and the barrel
      // refuses.
      const harvest = await day.checkIn([50])
      const [barrel] = (await harvest.getBarrels()._unwrapOrThrow()).exportArray() as [Barrel]
      return () => resetBarrel(barrel, 'Barrel reset')
    },
  ],
  [
    'a filled barrel reset before it was collected',
    'hub-supervisor',
    'Entity of type FarmHarvest not found',
    async day => {
      // The barrel is filled but no harvest has been recorded for it, so the reset finds none to
      // work on.
      const [barrel] = (await day.fillBarrels(50)).exportArray() as [Barrel]
      return () => resetBarrel(barrel, 'Barrel reset')
    },
  ],
  [
    'unweighed barrels emptied',
    'hub-operator',
    'cannot detatch Farm Harvest wet weight is empty',
    async day => {
      const harvest = await day.deliver([50])
      return () => harvest.detachFromBarrels()
    },
  ],
]

it.each(refusals)('leaves no trace of %s', async (_, role, error, arrange) => {
  const day = new CollectionDay()
  const command = await arrange(day)
  // Signing in comes after the preparation, which may need other roles, and before the command,
  // which must run under this one.
  day.signIn(role)
  const refused = await leavingNoTrace(day, command)
  expect(refused._unsafeUnwrapErr().message).toContain(error)
})

// Nor must a dry run, whatever real entities it is given: barrels would join a harvest that was never made.

const dryRuns: [what: string, arrange: (day: CollectionDay) => Promise<() => ResultAsync<unknown>>][] = [
  [
    'collecting',
    async day => {
      const barrels = await day.fillBarrels(50)
      return () => FarmHarvest.pretend().collect(FarmHarvestId.generate(), barrels)
    },
  ],
  [
    'splitting',
    async day => {
      const harvest = await day.checkIn([50, 40])
      // One barrel of two, since splitting off all of them would be refused and would not reach
      // the end of the dry run.
      const barrels = (await harvest.getBarrels()._unwrapOrThrow()).take(1)
      return () => FarmHarvest.pretend().createFromSplitting(FarmHarvestId.generate(), harvest, barrels)
    },
  ],
  [
    'resetting a barrel',
    async day => {
      const [barrel] = (await (await day.checkIn([50, 40])).getBarrels()._unwrapOrThrow()).exportArray() as [Barrel]
      // This table has no column for the role, so the case signs in by itself. An operator would
      // be refused by the barrel.
      day.signIn('hub-supervisor')
      return () => resetBarrel(barrel.pretend(), 'Barrel reset')
    },
  ],
  [
    'signing',
    async day => {
      const harvests = FarmHarvestGrnCollection.new(day.farmerId, [await day.collect([50])])
      // The harvest is real and only the class is pretended, so the dry run has to extend to
      // entities that are handed in.
      return () => Grn.pretend().sign(GrnId.generate(), harvests, { ...price, signature })
    },
  ],
  [
    'delivering what a note covers',
    async day => {
      const grn = await day.sign(await day.collect([50]))
      const deliver = (harvest: FarmHarvest) => harvest.deliverToFacility()
      // Only the note is pretended. Its harvests must inherit that from `getFarmHarvests`, or this
      // would really deliver them.
      return () =>
        grn
          .pretend()
          .getFarmHarvests()
          .andThen(harvests => harvests.eachAsync(deliver))
    },
  ],
]

it.each(dryRuns)('leaves no trace of %s as a dry run', async (_, arrange) => {
  const day = new CollectionDay()
  const tried = await leavingNoTrace(day, await arrange(day))
  // A dry run that failed early would leave no trace either, so success is required to show that
  // it went all the way.
  expect(tried.isOk()).toBe(true)
})
