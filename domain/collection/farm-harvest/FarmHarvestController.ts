import type { z } from 'zod'
import {
  asyncResult,
  type EntityId,
  type EventContext,
  entityManager,
  err,
  okAsync,
  type ResultAsync,
} from '@/domain/kernel'
import type { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import type { BarrelEscalationType, BarrelHarvestQualityControlPassedStatus } from '../barrel/vocabulary'
import type { FarmHarvest } from './FarmHarvest'
import { type FarmHarvestId, FullFarmHarvestId } from './ids'
import type { FarmHarvestEscalationResolvedSchema } from './payloads'
import { putBack, takeOut } from './splitting'
import {
  FARM_HARVEST_STATUS_AWAITING_CHECKIN,
  FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL,
  FARM_HARVEST_STATUS_ESCALATED,
  type FarmHarvestStatus,
} from './vocabulary'

type PassedStatus = BarrelHarvestQualityControlPassedStatus
type Resolution = z.input<typeof FarmHarvestEscalationResolvedSchema>

/** What the hub does with barrels and then with their harvest. */
interface HubStep {
  from: FarmHarvestStatus[]
  onBarrels(barrels: FarmHarvestBarrelCollection): ResultAsync<unknown>
  onHarvest(harvest: FarmHarvest): ResultAsync<unknown>
}

/**
 * The hub's steps with a harvest. One that concerns some of the barrels splits them off into a new harvest, takes that
 * one on, and leaves the rest as it was. Each step runs on throwaway copies first, to its end: what is refused records
 * nothing.
 */
export class FarmHarvestController {
  constructor(readonly farmHarvest: FarmHarvest) {}

  passQualityControlAtFacilityAllBarrels(status: PassedStatus, note?: string, context?: EventContext) {
    return this.withAllBarrels(passQualityControl(status, note, context))
  }

  passQualityControlAtFacilitySomeBarrels(
    newId: FarmHarvestId,
    barrelIds: readonly EntityId[],
    status: PassedStatus,
    note?: string,
    context?: EventContext,
  ) {
    return this.withSomeBarrels(newId, barrelIds, passQualityControl(status, note, context), context)
  }

  escalateAllBarrels(types: BarrelEscalationType[], reason: string, context?: EventContext) {
    return this.withAllBarrels(escalate(types, reason, context))
  }

  escalateSomeBarrels(
    newId: FarmHarvestId,
    barrelIds: readonly EntityId[],
    types: BarrelEscalationType[],
    reason: string,
    context?: EventContext,
  ) {
    return this.withSomeBarrels(newId, barrelIds, escalate(types, reason, context), context)
  }

  resolveEscalation(resolution: Resolution, context?: EventContext) {
    return this.withAllBarrels(resolve(resolution, context))
  }

  resolveEscalationSomeBarrels(
    newId: FarmHarvestId,
    barrelIds: readonly EntityId[],
    resolution: Resolution,
    context?: EventContext,
  ) {
    return this.withSomeBarrels(newId, barrelIds, resolve(resolution, context), context)
  }

  private withAllBarrels(step: HubStep): ResultAsync<void> {
    const { farmHarvest } = this
    const run = (harvest: FarmHarvest) =>
      harvest
        .getBarrels()
        .andThen(barrels => step.onBarrels(barrels))
        .andThen(() => step.onHarvest(harvest))

    return farmHarvest
      .ensureStatusIs(...step.from)
      .asyncAndThen(() => farmHarvest.throwawayCopyWithBarrels())
      .andThen(run)
      .andThen(() => run(farmHarvest))
      .map(() => undefined)
  }

  private withSomeBarrels(
    newId: FarmHarvestId,
    barrelIds: readonly EntityId[],
    step: HubStep,
    context?: EventContext,
  ): ResultAsync<FarmHarvest> {
    const { farmHarvest } = this
    const moveOn = (source: FarmHarvest, barrels: FarmHarvestBarrelCollection) =>
      source
        .splitOff(newId, barrels, undefined, context)
        .andThen(([harvest]) => step.onHarvest(harvest).map(() => harvest))

    return asyncResult(async () => {
      const barrels = await farmHarvest.ensureStatusIs(...step.from).asyncAndThen(() => farmHarvest.getBarrels())
      if (barrels.isErr()) return err(barrels.error)
      const copies = barrels.value.throwawayCopies().withIds(barrelIds)
      if (copies.isErr()) return err(copies.error)
      const admitted = await step.onBarrels(copies.value)
      if (admitted.isErr()) return err(admitted.error)

      const taken = await takeOut(farmHarvest, barrelIds)
      if (taken.isErr()) return err(taken.error)
      const done = await moveOn(farmHarvest.throwawayCopy(), copies.value)
        .andThen(() => ensureIsFree(newId, farmHarvest))
        .andThen(() => step.onBarrels(taken.value))
        .andThen(() => moveOn(farmHarvest, taken.value))
      if (done.isErr()) await putBack(farmHarvest, taken.value)
      return done
    })
  }
}

/** A dry run does not ask whether the id of the new harvest is taken. */
function ensureIsFree(newId: FarmHarvestId, source: FarmHarvest): ResultAsync<void> {
  if (source.isPretend()) return okAsync()
  return entityManager().entityFactory.ensureIsUnique(FullFarmHarvestId(newId, source.getFullEntityIdContext()))
}

const passQualityControl = (status: PassedStatus, note?: string, context?: EventContext): HubStep => ({
  from: [FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL],
  onBarrels: barrels => barrels.passQualityControlAtFacilityAll(status, note, context),
  onHarvest: harvest => harvest.passQualityControlAtFacility({ status, note }, context),
})

const escalate = (types: BarrelEscalationType[], reason: string, context?: EventContext): HubStep => ({
  from: [FARM_HARVEST_STATUS_AWAITING_CHECKIN, FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL],
  onBarrels: barrels => barrels.escalateAll(types, reason, context),
  onHarvest: harvest => harvest.markHarvestEscalated({ types, reason }, context),
})

const resolve = (resolution: Resolution, context?: EventContext): HubStep => ({
  from: [FARM_HARVEST_STATUS_ESCALATED],
  onBarrels: barrels => barrels.deescalateAll(context),
  onHarvest: harvest => harvest.markHarvestEscalationResolved(resolution, context),
})
