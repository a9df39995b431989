/*
 * Takes a harvest through quality control, escalation and resolution at the hub, for all of its
 * barrels or for some. Each public method builds a HubStep with one of the functions at the end
 * and hands it to withAllBarrels or withSomeBarrels. Those check the harvest's status, then act on
 * the barrels and then on the harvest, within one recordTogether. An error at any stage skips the
 * stages after it.
 */
import type { z } from 'zod'
import { type EntityId, type EventContext, type ResultAsync, recordTogether } from '@/domain/kernel'
import type { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import type { BarrelEscalationType, BarrelHarvestQualityControlPassedStatus } from '../barrel/vocabulary'
import type { FarmHarvest } from './FarmHarvest'
import type { FarmHarvestId } from './ids'
import type { FarmHarvestEscalationResolvedSchema } from './payloads'
import {
  FARM_HARVEST_STATUS_AWAITING_CHECKIN,
  FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL,
  FARM_HARVEST_STATUS_ESCALATED,
  type FarmHarvestStatus,
} from './vocabulary'

type PassedStatus = BarrelHarvestQualityControlPassedStatus
/**
 * The shape that goes into the schema, before any defaults or conversions it may apply.
 */
type Resolution = z.input<typeof FarmHarvestEscalationResolvedSchema>

/** What the hub does with barrels and then with their harvest. */
interface HubStep {
  /**
   * The statuses in which the step may start, checked before any barrel is touched. For some of
   * the barrels it is the source harvest that must be in one of them, not the new one.
   */
  from: FarmHarvestStatus[]
  onBarrels(barrels: FarmHarvestBarrelCollection): ResultAsync<unknown>
  onHarvest(harvest: FarmHarvest): ResultAsync<unknown>
}

/**
 * The hub's steps with a harvest. One that concerns some of the barrels splits them off into a new harvest, takes that
 * one on, and leaves the rest as it was.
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
    // The context is passed twice: once for what the step does to barrels and harvest, once for
    // the split between the two.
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

  /**
   * The barrels go first, so the harvest changes its status only when the whole set of barrels has
   * taken the step. The result carries no value, as the caller already holds the harvest.
   */
  private withAllBarrels(step: HubStep): ResultAsync<void> {
    return recordTogether(on => {
      // From here on the work goes through the harvest that `on` returns, and the barrels are
      // fetched from it too.
      const harvest = on(this.farmHarvest)
      return harvest
        .ensureStatusIs(...step.from)
        .asyncAndThen(() => harvest.getBarrels())
        .andThen(barrels => step.onBarrels(barrels))
        .andThen(() => step.onHarvest(harvest))
        .map(() => undefined)
    })
  }

  /**
   * Take a harvest with barrels A, B and C, and barrelIds [B]. B takes the step while it still
   * belongs to the source, splitOff then moves it to newId, and onHarvest runs on the new harvest
   * alone. The source keeps A and C and its status. The result is the new harvest.
   */
  private withSomeBarrels(
    newId: FarmHarvestId,
    barrelIds: readonly EntityId[],
    step: HubStep,
    context?: EventContext,
  ): ResultAsync<FarmHarvest> {
    return recordTogether(on => {
      const source = on(this.farmHarvest)
      return source
        .ensureStatusIs(...step.from)
        .asyncAndThen(() => source.getBarrels())
        .andThen(barrels => barrels.withIds(barrelIds))
        .andThen(barrels => step.onBarrels(barrels))
        .andThen(() => source.splitOff(newId, barrelIds, undefined, context))
        .andThrough(([harvest]) => step.onHarvest(harvest))
        .map(([harvest]) => harvest)
    })
  }
}

/**
 * Barrels and harvest get the same status and note, so that the two records agree.
 */
const passQualityControl = (status: PassedStatus, note?: string, context?: EventContext): HubStep => ({
  from: [FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL],
  onBarrels: barrels => barrels.passQualityControlAtFacilityAll(status, note, context),
  onHarvest: harvest => harvest.passQualityControlAtFacility({ status, note }, context),
})

/**
 * Escalation is possible before check-in as well as before quality control, unlike passing quality
 * control, which needs the check-in to be over.
 */
const escalate = (types: BarrelEscalationType[], reason: string, context?: EventContext): HubStep => ({
  from: [FARM_HARVEST_STATUS_AWAITING_CHECKIN, FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL],
  onBarrels: barrels => barrels.escalateAll(types, reason, context),
  onHarvest: harvest => harvest.markHarvestEscalated({ types, reason }, context),
})

/**
 * The resolution is recorded on the harvest only; the barrels just lose their escalation. A barrel
 * that is not escalated is left out instead of failing the step, so the harvest can still be
 * resolved.
 */
const resolve = (resolution: Resolution, context?: EventContext): HubStep => ({
  from: [FARM_HARVEST_STATUS_ESCALATED],
  // Of a barrel that a colleague weighed at the same time, the escalation may not have come.
  onBarrels: barrels => barrels.filter(barrel => barrel.ensureIsEscalated().isOk()).deescalateAll(context),
  onHarvest: harvest => harvest.markHarvestEscalationResolved(resolution, context),
})
