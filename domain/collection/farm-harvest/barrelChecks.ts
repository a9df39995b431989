/*
 * Asks the barrels of a harvest whether it may go on, and on success hands them back so that the
 * caller need not fetch them again. The checks for check-in and quality control collect the
 * failing barrels into one error about the harvest; the others pass on the error of the barrel
 * itself.
 */
import { combine, type EntityId, err, ok, type Result, type ResultAsync } from '@/domain/kernel'
import type { Barrel } from '../barrel/Barrel'
import type { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import { FarmHarvestNotAllBarrelsCheckedIn, FarmHarvestNotAllBarrelsPassedQualityControl } from './errors'
import type { FarmHarvest } from './FarmHarvest'

// What must hold of every barrel of a harvest before the harvest itself takes a step.

export const ensureAllBarrelsAreCheckedIn = (harvest: FarmHarvest) =>
  ensureAllBarrelsSatisfy(harvest, barrel => barrel.ensureHarvestWeighed(), FarmHarvestNotAllBarrelsCheckedIn)

export const ensureAllBarrelsPassedQualityControl = (harvest: FarmHarvest) =>
  ensureAllBarrelsSatisfy(
    harvest,
    barrel => barrel.ensureQualityControlPassed(),
    FarmHarvestNotAllBarrelsPassedQualityControl,
  )

/**
 * andThrough drops what the check returns and keeps the barrels as the result.
 */
export const ensureAllBarrelsAreEscalated = (harvest: FarmHarvest) =>
  harvest.getBarrels().andThrough(barrels => barrels.each(barrel => barrel.ensureIsEscalated()))

export const ensureAllBarrelsAreNotEscalated = (harvest: FarmHarvest) =>
  harvest.getBarrels().andThrough(barrels => barrels.each(barrel => barrel.ensureIsNotEscalated()))

/**
 * A barrel must meet both conditions: an escalated one fails, and so does one with no harvest in
 * it.
 */
export const ensureBarrelsOkForBatch = (harvest: FarmHarvest) =>
  harvest
    .getBarrels()
    .andThrough(barrels => barrels.each(barrel => combine(barrel.ensureIsNotEscalated(), barrel.ensureHasHarvest())))

/** Names all the barrels that fail, not only the first: somebody has to go and find them. */
function ensureAllBarrelsSatisfy(
  harvest: FarmHarvest,
  check: (barrel: Barrel) => Result<unknown>,
  BrokenRule: new (farmHarvestId: EntityId, barrelIds: EntityId[]) => Error,
): ResultAsync<FarmHarvestBarrelCollection> {
  return harvest.getBarrels().andThen(barrels => {
    // If B and C of three barrels fail, the error carries the ids of both. A harvest without
    // barrels has none that fail, and passes.
    const failing = barrels.find(barrel => check(barrel).isErr()).map(({ id }) => id)
    return failing.length > 0 ? err(new BrokenRule(harvest.id, failing)) : ok(barrels)
  })
}
