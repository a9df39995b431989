import type { z } from 'zod'
import {
  asyncResult,
  type EntityEvent,
  type EntityId,
  type EventContext,
  err,
  type FarmHarvestGrade,
  InvalidArgument,
  type ResultAsync,
} from '@/domain/kernel'
import { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import type { FarmHarvest } from './FarmHarvest'
import type { FarmHarvestId } from './ids'
import type { FarmHarvestCreatedSchema } from './payloads'

// Some barrels of a harvest go their own way, as a new harvest with the same past.

/**
 * Takes barrels out of those that the harvest holds in memory. They leave in the moment of the check, so that splits
 * which run side by side never empty the harvest.
 */
export function takeOut(source: FarmHarvest, ids: readonly EntityId[]): ResultAsync<FarmHarvestBarrelCollection> {
  return asyncResult(async () => {
    if (ids.length === 0) return err(new InvalidArgument('barrelCollection is empty'))
    const barrels = await source.getBarrels()
    if (barrels.isErr()) return barrels
    const held = barrels.value
    const taken = held.withIds(ids)
    if (taken.isErr()) return taken
    if (taken.value.length === held.length) {
      return err(new InvalidArgument('Cannot split all the barrels out of a farm harvest'))
    }
    held.unsetUnsafe(ids)
    return taken
  })
}

/** After a failed split: what still belongs to the harvest is held by it again. */
export function putBack(source: FarmHarvest, taken: FarmHarvestBarrelCollection): ResultAsync<unknown> {
  return source
    .getBarrels()
    .map(held => held.setEntitiesFromArray(taken.find(({ farmHarvestId }) => farmHarvestId === source.id)))
}

/** Moves barrels that were taken out of a harvest into a new one. */
export function splitOff(
  FarmHarvests: typeof FarmHarvest,
  id: FarmHarvestId,
  source: FarmHarvest,
  barrels: FarmHarvestBarrelCollection,
  grade?: FarmHarvestGrade,
  context?: EventContext,
): ResultAsync<[FarmHarvest, EntityEvent]> {
  const moveInto = (moved: FarmHarvestBarrelCollection) =>
    moved.eachAsync(barrel => barrel.updateFarmHarvestIdOnFarmHarvestSplitting({ farmHarvestId: id }, context))

  return asyncResult(async () => {
    const rehearsed = await moveInto(barrels.throwawayCopies())
    if (rehearsed.isErr()) return err(rehearsed.error)
    const past = exportSplitProps(source)
    const created = await FarmHarvests.create(id, { ...past, grade: grade ?? past.grade }, context)
    if (created.isErr()) return created
    const moved = await moveInto(barrels)
    if (moved.isErr()) return err(moved.error)
    const [harvest] = created.value
    harvest.holdBarrels(FarmHarvestBarrelCollection.new(source.farmerId, source.plotId, barrels.exportArray()))
    return created
  })
}

/** What a split-off harvest shares with its source. Volumes and weights move with the barrels. */
export function exportSplitProps(source: FarmHarvest): z.input<typeof FarmHarvestCreatedSchema> {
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
