import { z } from 'zod'
import {
  type EntityEvent,
  type EntityId,
  type EventContext,
  type FarmHarvestGrade,
  fullEntityContextOverrides,
  inDryRunOf,
  isDryRunClass,
  okAsync,
  type PassMember,
  type QueryOpts,
  type ResultAsync,
  recordTogether,
  ZodEntityId,
} from '@/domain/kernel'
import { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import {
  ensureAllBarrelsAreCheckedIn,
  ensureAllBarrelsAreEscalated,
  ensureAllBarrelsAreNotEscalated,
  ensureAllBarrelsPassedQualityControl,
} from './barrelChecks'
import { type CollectOptions, collect } from './collecting'
import { farmHarvestEvents } from './events'
import { FarmHarvestController } from './FarmHarvestController'
import { FarmHarvestState } from './FarmHarvestState'
import type { FarmHarvestId } from './ids'
import * as payloads from './payloads'
import { splitOff } from './splitting'
import { barrelsHistoryOf, deliverToFacility, detachFromBarrels, onGrnSigned } from './withBarrels'

type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

type Created = ResultAsync<[FarmHarvest, EntityEvent]>

/** The wet cocoa that one farmer delivered from one plot, in one barrel or several. */
export class FarmHarvest extends FarmHarvestState {
  _barrels?: FarmHarvestBarrelCollection = undefined
  _loadingBarrels?: ResultAsync<FarmHarvestBarrelCollection> = undefined

  override get _events() {
    return farmHarvestEvents
  }

  // Making a harvest

  /** Makes one harvest of barrels that a farmer filled, and takes them along unless the options say otherwise. */
  static collect(
    id: FarmHarvestId,
    barrels: FarmHarvestBarrelCollection,
    options: CollectOptions = {},
    context?: EventContext,
  ): Created {
    return recordTogether(on => collect(on(this), id, on(barrels), options, context))
  }

  static collectRejected(
    id: FarmHarvestId,
    barrels: FarmHarvestBarrelCollection,
    { rejectionReason, rejectedVolume, ...options }: PayloadOf<'FarmHarvestRejectedSchema'> & CollectOptions,
    context?: EventContext,
  ): Created {
    return this.collect(id, barrels, { ...options, rejected: { rejectionReason, rejectedVolume } }, context)
  }

  /** Ids that match no barrel are left out. */
  static collectByBarrelIds(
    id: FarmHarvestId,
    barrelIds: readonly EntityId[],
    options: PayloadOf<'FarmHarvestCollectedSchema'> & CollectOptions,
    context?: EventContext,
  ): Created {
    return new FarmHarvestBarrelCollection(options.farmerId, options.plotId)
      .load(barrelIds, fullEntityContextOverrides(context))
      .andThen(barrels => this.collect(id, barrels, options, context))
  }

  static create(id: FarmHarvestId, payload: PayloadOf<'FarmHarvestCreatedSchema'>, context?: EventContext): Created {
    return this.createWith(id, 'FarmHarvestCreated', payload, context)
  }

  /** Moves some barrels of a harvest into a new one, which shares its past. Off a dry-run copy it is a dry run. */
  static createFromSplitting(
    id: FarmHarvestId,
    source: FarmHarvest,
    barrels: FarmHarvestBarrelCollection,
    grade?: FarmHarvestGrade,
    context?: EventContext,
  ): Created {
    const from = isDryRunClass(this) ? source.pretend() : source
    return from.splitOff(id, barrels.exportEntityIds(), grade, context)
  }

  /** Moves some of its barrels into a new harvest, which shares its past. */
  splitOff(
    id: FarmHarvestId,
    barrelIds: readonly EntityId[],
    grade?: FarmHarvestGrade,
    context?: EventContext,
  ): Created {
    return recordTogether(on => splitOff(on(this), on(FarmHarvest), id, barrelIds, grade, context))
  }

  // Its barrels

  /** Loaded once; a dry-run copy gets dry-run copies. */
  getBarrels(options?: QueryOpts): ResultAsync<FarmHarvestBarrelCollection> {
    return this.ensureBatchNotAssigned().asyncAndThen(() => {
      this._barrels ??= inDryRunOf(this, new FarmHarvestBarrelCollection(this.farmerId, this.plotId))
      const barrels = this._barrels.useOpts(this.getRelQueryOpts(options))
      if (barrels.isLoaded()) return okAsync(barrels)
      // Two callers share one load: a second one would bring back barrels that were split off after the first.
      this._loadingBarrels ??= barrels.loadByHarvestId(this.id, this.getFullEntityIdContext()).andFinally(() => {
        this._loadingBarrels = undefined
      })
      return this._loadingBarrels
    })
  }

  /** Takes the barrels for the harvest's own without asking the store. */
  holdBarrels(barrels: FarmHarvestBarrelCollection): this {
    this._barrels = barrels
    return this
  }

  forgetBarrels() {
    this._barrels = undefined
  }

  override takeRelatedFrom(other: FarmHarvest, pass: PassMember) {
    this._barrels = other._barrels && pass(other._barrels)
  }

  buildBarrelsHistory() {
    return this.getBarrels().map(barrelsHistoryOf)
  }

  getBarrelsHistory(): ResultAsync<payloads.FarmHarvestBarrelHistoryItem[] | undefined> {
    return this.batchId ? okAsync(this.agBarrelsHistory) : this.buildBarrelsHistory()
  }

  getVolumeInLiters(): ResultAsync<number> {
    if (this.agVolumeInLiters !== undefined) return okAsync(this.agVolumeInLiters)
    return this.getBarrels().map(barrels => barrels.getTotalHarvestVolume())
  }

  /** In grams; absent for a harvest that went into its batch unweighed. */
  getWetWeight(): ResultAsync<number | undefined> {
    if (this.agWeight !== undefined || this.batchId) return okAsync(this.agWeight)
    return this.getBarrels().map(barrels => barrels.getTotalHarvestWetWeightInGrams())
  }

  override preload(options?: QueryOpts): ResultAsync<this> {
    return super.preload(options).andThrough(() => (this.batchId ? okAsync() : this.getBarrels()))
  }

  /** The hub's steps with all or some of the barrels. */
  getController() {
    return new FarmHarvestController(this)
  }

  // Its way

  harvestIncludedInSignedGrnWithId(payload: PayloadOf<'FarmHarvestGrnSignedSchema'>, context?: EventContext) {
    return this.recordThat('FarmHarvestGrnSigned', payload, context)
  }

  /** As the event says, and the barrels that are still at the farmer leave with the user. */
  onGrnSigned(grnId: EntityId, context?: EventContext) {
    return onGrnSigned(this, grnId, context)
  }

  deliverToFacility(context?: EventContext) {
    return deliverToFacility(this, context)
  }

  /** Once every barrel is weighed. */
  checkIn(context?: EventContext) {
    return ensureAllBarrelsAreCheckedIn(this).andThen(() => this.recordThat('FarmHarvestCheckedIn', {}, context))
  }

  /** Once every barrel passed. */
  passQualityControlAtFacility(
    payload: PayloadOf<'FarmHarvestQualityControlFinishedAtFacilitySchema'>,
    context?: EventContext,
  ) {
    return ensureAllBarrelsPassedQualityControl(this).andThen(() =>
      this.recordThat('FarmHarvestQualityControlFinishedAtFacility', payload, context),
    )
  }

  reject(payload: PayloadOf<'FarmHarvestRejectedSchema'>, context?: EventContext) {
    return this.recordThat('FarmHarvestRejected', payload, context)
  }

  /** Once every barrel is escalated. */
  markHarvestEscalated(payload: PayloadOf<'FarmHarvestEscalatedSchema'>, context?: EventContext) {
    return ensureAllBarrelsAreEscalated(this).andThen(() => this.recordThat('FarmHarvestEscalated', payload, context))
  }

  /** Once no barrel is escalated any more. */
  markHarvestEscalationResolved(payload: PayloadOf<'FarmHarvestEscalationResolvedSchema'>, context?: EventContext) {
    return ensureAllBarrelsAreNotEscalated(this).andThen(() =>
      this.recordThat('FarmHarvestEscalationResolved', payload, context),
    )
  }

  markReadyForBatch(context?: EventContext) {
    return this.recordThat('FarmHarvestMarkedReadyForBatch', {}, context)
  }

  markNotReadyForBatch(context?: EventContext) {
    return this.recordThat('FarmHarvestMarkedNotReadyForBatch', {}, context)
  }

  setPh(payload: PayloadOf<'FarmHarvestPhUpdatedSchema'>, context?: EventContext) {
    return this.recordThat('FarmHarvestPhUpdated', payload, context)
  }

  setBrixPct(payload: PayloadOf<'FarmHarvestBrixPctUpdatedSchema'>, context?: EventContext) {
    return this.recordThat('FarmHarvestBrixPctUpdated', payload, context)
  }

  changeGrade(payload: PayloadOf<'FarmHarvestGradeChangedSchema'>, context?: EventContext) {
    return this.recordThat('FarmHarvestGradeChanged', payload, context)
  }

  setNote(payload: PayloadOf<'FarmHarvestNoteUpdatedSchema'>, context?: EventContext) {
    return this.recordThat('FarmHarvestNoteUpdated', payload, context)
  }

  assignBatchId(payload: PayloadOf<'FarmHarvestBatchIdAssignedSchema'>, context?: EventContext) {
    return this.recordThat('FarmHarvestBatchIdAssigned', payload, context)
  }

  /** Empties the barrels; the harvest keeps what they held. */
  detachFromBarrels(context?: EventContext) {
    return detachFromBarrels(this, context)
  }

  archive(context?: EventContext) {
    return this.recordThat('FarmHarvestArchived', {}, context)
  }

  delete(context?: EventContext) {
    return this.recordThat('FarmHarvestDeleted', {}, context)
  }

  static {
    FarmHarvest.Command('FarmHarvestCollected', 'collectByBarrelIds', [
      z.array(ZodEntityId),
      payloads.FarmHarvestCollectedSchema,
    ])
    FarmHarvest.Command('FarmHarvestCreated', 'create')
    FarmHarvest.Command('FarmHarvestGrnSigned', 'harvestIncludedInSignedGrnWithId')
    FarmHarvest.Command('FarmHarvestDeliveredToFacility', 'deliverToFacility')
    FarmHarvest.Command('FarmHarvestCheckedIn', 'checkIn')
    FarmHarvest.Command('FarmHarvestQualityControlFinishedAtFacility', 'passQualityControlAtFacility', [
      payloads.FarmHarvestQualityControlFinishedAtFacilitySchema,
    ])
    FarmHarvest.Command('FarmHarvestRejected', 'reject')
    FarmHarvest.Command('FarmHarvestMarkedReadyForBatch', 'markReadyForBatch')
    FarmHarvest.Command('FarmHarvestMarkedNotReadyForBatch', 'markNotReadyForBatch')
    FarmHarvest.Command('FarmHarvestPhUpdated', 'setPh')
    FarmHarvest.Command('FarmHarvestBrixPctUpdated', 'setBrixPct')
    FarmHarvest.Command('FarmHarvestGradeChanged', 'changeGrade')
    FarmHarvest.Command('FarmHarvestNoteUpdated', 'setNote')
    FarmHarvest.Command('FarmHarvestEscalated', 'markHarvestEscalated')
    FarmHarvest.Command('FarmHarvestEscalationResolved', 'markHarvestEscalationResolved')
    FarmHarvest.Command('FarmHarvestBatchIdAssigned', 'assignBatchId')
    FarmHarvest.Command('FarmHarvestDeleted', 'delete')
  }
}
