/*
 * Splits a farm harvest in two by moving some of its barrels to a newly created harvest. The
 * chosen barrels leave the source's in-memory collection, the new harvest is created from the
 * source's exported past, and each moved barrel records its new harvest ID. The new harvest is
 * then handed its barrels, so both sides hold the right ones within the same step.
 */
import type { z } from 'zod'
import {
  asyncResult,
  type EntityEvent,
  type EntityId,
  type EventContext,
  err,
  type FarmHarvestGrade,
  InvalidArgument,
  inDryRunOf,
  ok,
  type ResultAsync,
} from '@/domain/kernel'
import { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import type { FarmHarvest } from './FarmHarvest'
import type { FarmHarvestId } from './ids'
import type { FarmHarvestCreatedSchema } from './payloads'

/** Moves some barrels of a harvest into a new one with the same past. Called within a step that both harvests take part in. */
export function splitOff(
  source: FarmHarvest,
  FarmHarvests: typeof FarmHarvest,
  id: FarmHarvestId,
  barrelIds: readonly EntityId[],
  grade?: FarmHarvestGrade,
  context?: EventContext,
): ResultAsync<[FarmHarvest, EntityEvent]> {
  return asyncResult(async () => {
    const taken = await takeOut(source, barrelIds)
    if (taken.isErr()) return err(taken.error)
    const barrels = taken.value
    const past = exportSplitProps(source)
    // The new harvest starts at the source's status and dates; only the grade can be set
    // differently.
    const created = await FarmHarvests.create(id, { ...past, grade: grade ?? past.grade }, context)
    if (created.isErr()) return created
    // The barrels are pointed to the new harvest after its creation has succeeded, so a refused
    // creation records nothing on them.
    const moved = await barrels.eachAsync(barrel =>
      barrel.updateFarmHarvestIdOnFarmHarvestSplitting({ farmHarvestId: id }, context),
    )
    if (moved.isErr()) return err(moved.error)
    const [harvest] = created.value
    const { farmerId, plotId } = source
    // Gives the new harvest its barrels in memory, so that a caller can go on with it at once, as
    // resetBarrel does when it rejects the harvest it has just split off.
    harvest.holdBarrels(inDryRunOf(source, FarmHarvestBarrelCollection.new(farmerId, plotId, barrels.exportArray())))
    return created
  })
}

/** Takes barrels out of those that the harvest holds in memory. One at least must stay. */
function takeOut(source: FarmHarvest, ids: readonly EntityId[]): ResultAsync<FarmHarvestBarrelCollection> {
  return source.getBarrels().andThen(held => {
    if (ids.length === 0) return err(new InvalidArgument('barrelCollection is empty'))
    return held.withIds(ids).andThen(taken => {
      // With three barrels held, one or two can be taken, but asking for all three is refused, as
      // the source would be left with none.
      if (taken.length === held.length) {
        return err(new InvalidArgument('Cannot split all the barrels out of a farm harvest'))
      }
      // Runs after the checks, so a refused request leaves the held collection unchanged.
      held.unsetUnsafe(ids)
      return ok(taken)
    })
  })
}

/** What a split-off harvest shares with its source. Volumes and weights move with the barrels. */
export function exportSplitProps(source: FarmHarvest): z.input<typeof FarmHarvestCreatedSchema> {
  // Dates go out as ISO strings because the creation event parses them again. A key added here
  // must also be in FarmHarvestCreatedSchema, which refuses unknown ones.
  return {
    baseFarmHarvestId: source.baseFarmHarvestId,
    farmerId: source.farmerId,
    farmerRepresentativeId: source.farmerRepresentativeId,
    plotId: source.plotId,
    harvestDate: source.harvestDate.toISO(),
    collectedAt: source.collectedAt.toISO(),
    collectedBy: source.collectedBy,
    grade: source.grade,
    deliveredToFacilityAt: source.deliveredToFacilityAt?.toISO(),
    checkedInAt: source.checkedInAt?.toISO(),
    checkedInBy: source.checkedInBy,
    qualityControlStatus: source.qualityControlStatus,
    qualityControlAt: source.qualityControlAt?.toISO(),
    qualityControlBy: source.qualityControlBy,
    qualityControlLocation: source.qualityControlLocation,
    status: source.status,
    statusChangedAt: source.statusChangedAt.toISO(),
    grnId: source.grnId,
    batchId: source.batchId,
    ph: source.ph,
    brixPct: source.brixPct,
    note: source.note,
  }
}
