/*
 * Tests `checkInHarvest` together with `tryWeighing`, from delivered barrels to the recorded
 * harvest. `weigh` plays the part of the screen: it works on copies and collects a map of
 * weighings, which the check-in then applies to the real barrels. One test goes through the ways
 * doubts split a harvest, the other through the refusals and what they leave behind.
 */
import { beforeEach, expect, it } from 'vitest'
import type { BarrelWetWeightResult } from '@/app/components/barrels/wet-weight'
import { Barrel, type FarmHarvest } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager } from '@/domain/kernel'
import { checkInHarvest, type Weighing } from './checkInHarvest'
import { tryWeighing } from './tryWeighing'

/**
 * Built anew before each test, so that no delivery is carried over.
 */
let day: CollectionDay
beforeEach(() => {
  day = new CollectionDay()
})

type Doubts = BarrelWetWeightResult['escalate']
const damaged: Doubts = { damagedBarrel: true, weightMismatch: false }
const both: Doubts = { damagedBarrel: true, weightMismatch: true }
const noted: Doubts = { ...both, qualityNotes: 'Smells of smoke' }

const barrelsOf = async (harvest: FarmHarvest) => (await harvest.getBarrels()._unwrapOrThrow()).exportArray()

/** Weighs them as the screen does, on copies. */
const weigh = async (barrels: Barrel[], doubts: Doubts[]) => {
  // The escalation is read back from the copy, so the reasons the tests expect are those that
  // `tryWeighing` chose. Each gross weight differs by one gram, which shows up any mix-up between
  // barrels.
  const weighings = new Map<string, Weighing>()
  for (const [index, barrel] of barrels.entries()) {
    const copy = barrel.pretend()
    const totalWeightInGrams = 30_000 + index
    await tryWeighing(copy, { totalWeightInGrams, escalate: doubts[index] })._unwrapOrThrow()
    weighings.set(barrel.id, { totalWeightInGrams, escalation: copy.harvest?.escalationStatus })
  }
  return weighings
}

// The last column holds the reasons of the barrels that got a harvest of their own. With three
// doubts, two are split off and the third stays, so 'Smells of smoke' is not among them. A single
// doubtful barrel has nothing to be split from.
it.each<[string, Doubts[], harvest: string, apart: (string | undefined)[]]>([
  ['no doubt', [undefined, undefined, undefined], 'awaiting-quality-control', []],
  ['a doubt about one barrel', [undefined, noted, undefined], 'awaiting-quality-control', ['Smells of smoke']],
  ['doubts about all', [damaged, both, noted], 'escalated', ['Damaged barrel', 'Weight mismatch']],
  ['a doubt about the only one', [damaged], 'escalated', []],
])('checks a harvest in with %s', async (_, doubts, status, reasonsApart) => {
  const harvest = await day.deliver(doubts.map(() => 40))
  day.signIn('hub-operator')
  const barrels = await barrelsOf(harvest)
  await checkInHarvest(harvest, barrels.length, await weigh(barrels, doubts))._unwrapOrThrow()

  // Net weights follow the gross ones: 30,000 g becomes 27,250 g, so 2,750 g are taken off for
  // each barrel. The last line shows that no two separated barrels share a harvest.
  expect(harvest.status).toBe(status)
  expect(barrels.map(barrel => barrel.harvest?.weightInGrams)).toEqual(barrels.map((_, index) => 27_250 + index))
  const apart = barrels.filter(({ farmHarvestId }) => farmHarvestId !== harvest.id)
  expect(apart.map(barrel => barrel.harvest?.escalationStatus?.reason)).toEqual(reasonsApart)
  expect(new Set(apart.map(({ farmHarvestId }) => farmHarvestId)).size).toBe(apart.length)
})

// Each refusal breaks one condition: the expected count, the ids in the map, or the weight of one
// entry. `without` copies the map, so the full weighings still serve for the successful check-in
// at the end.
it('records nothing when a barrel is missing, unknown or not weighed', async () => {
  const harvest = await day.deliver([40, 40])
  day.signIn('hub-operator')
  const barrels = await barrelsOf(harvest)
  const [first, last] = barrels.map(({ id }) => id) as [string, string]
  const weighings = await weigh(barrels, [damaged, undefined])
  const without = (id: string) => new Map([...weighings].filter(([other]) => other !== id))
  const refusal = async (count: number, given: typeof weighings) =>
    (await checkInHarvest(harvest, count, given))._unsafeUnwrapErr().message

  expect(await refusal(1, weighings)).toBe('Barrels count mismatch')
  expect(await refusal(2, without(first))).toBe('Barrel ID mismatch')
  expect(await refusal(2, new Map(weighings).set(last, {}))).toBe(`No weight entered for barrel ${last}`)
  // The missing weight is noticed inside the loop that checks barrels in, so two barrels still
  // waiting means that nothing was kept from the refused attempts.
  expect(await entityManager().count(Barrel, { locationStatus: 'awaiting-checkin' })._unwrapOrThrow()).toBe(2)
  await checkInHarvest(harvest, 2, weighings)._unwrapOrThrow()
  // A colleague has weighed them, too, and comes second.
  expect(await refusal(2, weighings)).toBe('the harvest is checked in already')
})
