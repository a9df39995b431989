/*
 * Checks quality decisions from the form values to the harvests that end up stored. A harvest is
 * checked in with given litres, finishQualityControl runs on it, and everyHarvest reads all
 * harvests back as short lines to compare. The last test needs no storage, as it covers decisionOf
 * alone.
 */
import { expect, it } from 'vitest'
import { FarmHarvest } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager } from '@/domain/kernel'
import {
  countBarrelsByStatus,
  decisionOf,
  finishQualityControl,
  NO_CHOICE,
  type QualityChoice,
  type QualityDecision,
} from './qualityDecision'

const good: QualityDecision = { status: 'good', note: '', escalationTypes: [] }
const fair: QualityDecision = { status: 'fair', note: 'Some white beans', escalationTypes: [] }
const bad: QualityDecision = { status: 'rejected', note: 'Smells of smoke', escalationTypes: ['low-harvest-quality'] }

/**
 * Each number becomes one barrel, so the litres also serve as names for the barrels in the
 * expected lines.
 */
const harvestWith = async (...litres: number[]) => {
  const harvest = await new CollectionDay().checkIn(litres)
  const barrelIds = (await harvest.getBarrels()._unwrapOrThrow()).exportEntityIds()
  return {
    harvest,
    // Marks the first barrels in the order of the collection: a count of 2 out of 10, 20 and 30
    // takes those of 10 and 20 litres.
    mark: (count: number, decision: QualityDecision) => ({ barrelIds: barrelIds.slice(0, count), decision }),
  }
}

/** Each harvest by the litres in its barrels. */
const everyHarvest = async () => {
  // Reads without a filter, so that a harvest split off by a decision is found along with the one
  // it came from.
  const harvests = await entityManager().findMany<FarmHarvest>(FarmHarvest, {})._unwrapOrThrow()
  const lines = harvests.map(async harvest => {
    const barrels = await harvest.getBarrels()._unwrapOrThrow()
    const { status, qualityControlStatus, escalationTypes, escalationReason } = harvest
    const litres = barrels.exportArray().map(barrel => barrel.harvest?.volumeInLiters)
    return [litres.join('+'), status, qualityControlStatus ?? escalationTypes, escalationReason]
      .filter(Boolean)
      .join(' ')
  })
  // Sorted as text, so the expected lines do not depend on the order in which harvests are found.
  return (await Promise.all(lines)).sort()
}

// Each row holds a name, the number of marked barrels, the main and the separate decision, the
// counts above zero and the expected harvests. Marked barrels split off even when both decisions
// are equal, but marking all of them leaves one harvest with the separate decision.
it.each([
  ['one outcome for all', 0, good, good, { good: 3 }, ['10+20+30 awaiting-fermentation good']],
  [
    'an outcome for some of them',
    2,
    good,
    bad,
    { good: 1, rejected: 2 },
    ['10+20 escalated low-harvest-quality Smells of smoke', '30 awaiting-fermentation good'],
  ],
  [
    'the same outcome twice',
    1,
    good,
    good,
    { good: 3 },
    ['10 awaiting-fermentation good', '20+30 awaiting-fermentation good'],
  ],
  ['each of them marked', 3, good, fair, { fair: 3 }, ['10+20+30 awaiting-fermentation fair']],
])('records %s', async (_, count, main, separate, counts, harvests) => {
  const { harvest, mark } = await harvestWith(10, 20, 30)
  const decisions = { main, marked: count > 0 ? mark(count, separate) : undefined }
  expect(countBarrelsByStatus(3, decisions)).toEqual({ good: 0, fair: 0, rejected: 0, ...counts })
  await finishQualityControl(harvest, decisions)._unwrapOrThrow()
  expect(await everyHarvest()).toEqual(harvests)
})

it('records neither part when one is refused, and takes the same decisions again', async () => {
  const { harvest, mark } = await harvestWith(10, 20)
  const marked = mark(1, fair)
  // An escalation with an empty note is refused. The decision for the marked barrel is valid, so
  // this shows that it is not recorded on its own.
  const refused = finishQualityControl(harvest, { main: { ...bad, note: '' }, marked })
  expect((await refused).isErr()).toBe(true)
  expect(await everyHarvest()).toEqual(['10+20 awaiting-quality-control'])
  // Uses the same harvest object and marks again, so the refused attempt must not have changed
  // them.
  await finishQualityControl(harvest, { main: bad, marked })._unwrapOrThrow()
  expect(await everyHarvest()).toHaveLength(2)
})

it('asks for a reason before an escalation, and for nothing else', () => {
  const choose = (choice: Partial<QualityChoice>) => decisionOf({ ...NO_CHOICE, ...choice })
  expect(choose({ note: 'Wet' })).toBeUndefined()
  expect(choose({ status: 'fair' })).toEqual({ ...fair, note: '' })
  expect(choose({ status: 'rejected', isQualitySelected: true, note: '  ' })).toBeUndefined()
  // The note comes back trimmed, and the types follow the fixed order of the code, not the order
  // of the ticks here.
  expect(choose({ status: 'rejected', isDamageSelected: true, isQualitySelected: true, note: ' Leaks ' })).toEqual({
    status: 'rejected',
    note: 'Leaks',
    escalationTypes: ['low-harvest-quality', 'damaged-barrel'],
  })
})
