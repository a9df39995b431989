/*
 * Offers the steps of a batch as methods that record events, and loads what belongs to it. State
 * and event rules come from BatchState and batchEvents; steps that also touch tumblers, tables or
 * bags start at the controller, which calls back into the plain methods here. Four collections are
 * kept on the batch and filled on demand, so code that adds to one must drop it before loading
 * again. Comments, metrics and collections made here follow the batch into a dry run.
 */
import type { z } from 'zod'
import { FARM_HARVEST_STATUS_BATCH_ASSIGNED, type FarmHarvest, FarmHarvestCollection } from '@/domain/collection'
import {
  combineAsync,
  type Entity,
  type EntityEvent,
  type EntityQuery,
  type EventContext,
  ensureNoneHas,
  err,
  inDryRunOf,
  loadRelated,
  ok,
  okAsync,
  type QueryOpts,
  type Result,
  type ResultAsync,
  RuntimeError,
  recordTogether,
  ZodEntityId,
} from '@/domain/kernel'
import { BatchComment } from '../batch-comment/BatchComment'
import { BatchCommentCollection } from '../batch-comment/BatchCommentCollection'
import type { BatchCommentId } from '../batch-comment/vocabulary'
import { BatchMetric } from '../batch-metric/BatchMetric'
import { BatchMetricCollection } from '../batch-metric/BatchMetricCollection'
import type { BatchMetricItem } from '../batch-metric/payloads'
import type { BatchMetricId } from '../batch-metric/vocabulary'
import { JuteBagHarvestCollection } from '../jute-bag-harvest/JuteBagHarvestCollection'
import { findSharesOfBatch } from '../jute-bag-harvest/sharesInBag'
import { BatchController } from './BatchController'
import { BatchState } from './BatchState'
import { batchEvents } from './events'
import * as payloads from './payloads'
import type { BatchId } from './vocabulary'

/**
 * The input side of each schema: what a caller passes in, before parsing has changed it.
 */
type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

/** The wet cocoa of one grade that went into a tumbler together, until it lies in jute bags. */
export class Batch extends BatchState {
  /**
   * These four stay undefined until first asked for. An existing collection may still be loading,
   * so the getters ask isLoaded() too.
   */
  _farmHarvests?: FarmHarvestCollection = undefined
  _juteBagHarvests?: JuteBagHarvestCollection = undefined
  _comments?: BatchCommentCollection = undefined
  _metrics?: BatchMetricCollection = undefined

  override get _events() {
    return batchEvents
  }

  static create(
    id: BatchId,
    payload: PayloadOf<'BatchCreatedSchema'>,
    context?: EventContext,
  ): ResultAsync<[Batch, EntityEvent]> {
    // The label is checked first, so a number already in use fails before a created event is
    // recorded.
    return Batch.ensureBatchLabelNumberIsAvailable(payload.labelNumber, context).andThen(() =>
      this.createWith(id, 'BatchCreated', payload, context),
    )
  }

  static ensureBatchLabelNumberIsAvailable(labelNumber: string, context?: EventContext): ResultAsync<void> {
    return ensureNoneHas(Batch, { labelNumber }, `Batch label number ${labelNumber} already exists`, context)
  }

  /** The steps that a batch takes together with tumblers, tables and bags. */
  getController(): BatchController {
    // A new controller on each call, so two callers share the batch but not the controller.
    return new BatchController(this)
  }

  // Only the controller takes the first three: it frees and fills what the batch leaves and enters.

  moveToDrying(payload: PayloadOf<'BatchMovedToDryingSchema'>, context?: EventContext) {
    return this.recordThat('BatchMovedToDrying', payload, context)
  }

  moveToBagging(context?: EventContext) {
    return this.recordThat('BatchMovedToBagging', {}, context)
  }

  finishBagging(payload: PayloadOf<'BatchBaggedSchema'>, context?: EventContext) {
    return this.recordThat('BatchBagged', payload, context)
  }

  prerecordBaggedTotals(payload: PayloadOf<'BatchBaggedTotalsPrerecordedSchema'>, context?: EventContext) {
    return this.recordThat('BatchBaggedTotalsPrerecorded', payload, context)
  }

  downgrade(context?: EventContext) {
    return this.recordThat('BatchDowngraded', {}, context)
  }

  updateBatchCreationHistory(payload: PayloadOf<'BatchCreationHistoryUpdatedSchema'>, context?: EventContext) {
    return this.recordThat('BatchCreationHistoryUpdated', payload, context)
  }

  /** The measurement stays on record even when the batch refuses to take it over as its latest. */
  recordBatchMetric(
    id: BatchMetricId,
    metric: BatchMetricItem,
    context?: EventContext,
  ): ResultAsync<BatchMetricCollection> {
    // The update is wrapped with map, not andThen, so its refusal is a value inside a success and
    // doesn't undo the recorded measurement. The first andThen afterwards unwraps that value: the
    // caller then sees the refusal as an error, and the metrics are loaded only if the batch
    // accepted the update.
    return recordTogether(on => {
      // The location is read from this batch, the one taking part in the joint recording, so both
      // writes rest on the same state.
      const batch = on(this)
      return on(BatchMetric)
        .record(id, { metric, batchId: this.id, location: batch.location }, context)
        .map(() => batch.recordThat('BatchMetricUpdated', metric, context))
    })
      .andThen(updated => updated)
      .andThen(() => this.loadMetrics())
  }

  postComment(id: BatchCommentId, text: string, context?: EventContext): ResultAsync<BatchCommentCollection> {
    return inDryRunOf(this, BatchComment)
      .post(id, { text, batchId: this.id, location: this.location }, context)
      .andThen(() => {
        // A collection loads once, so the old one has to go or the new comment would be missing
        // from the result.
        this._comments = undefined
        return this.loadComments()
      })
  }

  /** The batch with all that was said and measured of it. */
  archiveAll(context?: EventContext): ResultAsync<unknown> {
    // What is already archived is skipped, so a repeated call doesn't record a second archived
    // event for it.
    const archive = <E extends Entity & { archive(context?: EventContext): ResultAsync<unknown> }>(entity: E) =>
      entity.archivedAt ? okAsync() : entity.archive(context)
    // Comments, metrics and the batch are archived in one joint recording; they are loaded through
    // the batch that takes part in it.
    return recordTogether(on => {
      const batch = on(this)
      return combineAsync(batch.loadComments(), batch.loadMetrics()).andThen(([comments, metrics]) =>
        combineAsync(comments.eachAsync(archive), metrics.eachAsync(archive), archive(batch)),
      )
    })
  }

  archive(context?: EventContext) {
    return this.recordThat('BatchArchived', {}, context)
  }

  // What belongs to it: each is loaded once

  override preload(options?: QueryOpts): ResultAsync<this> {
    // andThrough hands on the batch itself and drops the loaded collections, but a failed load
    // still fails the whole.
    return super
      .preload(options)
      .andThrough(() =>
        combineAsync(this.loadFarmHarvests(), this.loadJuteBagHarvests(), this.loadComments(), this.loadMetrics()),
      )
  }

  loadFarmHarvests(options?: QueryOpts): ResultAsync<FarmHarvestCollection> {
    // The collection is stored before it is filled, so a second caller gets the same one instead
    // of starting another.
    this._farmHarvests ??= inDryRunOf(this, new FarmHarvestCollection())
    // The batch id alone is not enough: harvests that carry it in another status are left out.
    const assigned: EntityQuery<FarmHarvest> = { batchId: this.id, status: FARM_HARVEST_STATUS_BATCH_ASSIGNED }
    return loadRelated(this, this._farmHarvests, assigned, options)
  }

  loadJuteBagHarvests(options?: QueryOpts): ResultAsync<JuteBagHarvestCollection> {
    this._juteBagHarvests ??= inDryRunOf(this, new JuteBagHarvestCollection())
    // Shares are found by a query of their own, not by a plain batch id filter like comments and
    // metrics.
    return this._juteBagHarvests.loadOnce(this, opts => findSharesOfBatch(this, opts), options)
  }

  loadComments(options?: QueryOpts): ResultAsync<BatchCommentCollection> {
    this._comments ??= inDryRunOf(this, new BatchCommentCollection())
    return loadRelated(this, this._comments, { batchId: this.id }, options)
  }

  loadMetrics(options?: QueryOpts): ResultAsync<BatchMetricCollection> {
    this._metrics ??= inDryRunOf(this, new BatchMetricCollection())
    return loadRelated(this, this._metrics, { batchId: this.id }, options)
  }

  getFarmHarvests(): Result<FarmHarvestCollection> {
    return ensureLoaded(this._farmHarvests, 'Farm harvests')
  }

  getJuteBagHarvests(): Result<JuteBagHarvestCollection> {
    return ensureLoaded(this._juteBagHarvests, 'Jute bag harvests')
  }

  getComments(): Result<BatchCommentCollection> {
    return ensureLoaded(this._comments, 'Comments')
  }

  getMetrics(): Result<BatchMetricCollection> {
    return ensureLoaded(this._metrics, 'Metrics')
  }

  /** A step may have added to them. */
  override takeRelatedFrom() {
    this._comments = undefined
    this._metrics = undefined
  }

  /**
   * Separate from takeRelatedFrom, which leaves harvests and shares in place. After this the next
   * load builds a new collection, and until then getJuteBagHarvests fails.
   */
  forgetJuteBagHarvests() {
    this._juteBagHarvests = undefined
  }

  /**
   * Correcting the creation history and archiving are not commands here; they are reached through
   * their methods alone.
   */
  static {
    Batch.Command('BatchCreated', 'create', [payloads.BatchCreatedSchema])
    Batch.Command('BatchMovedToDrying', 'moveToDrying', [payloads.BatchMovedToDryingSchema])
    Batch.Command('BatchMovedToBagging', 'moveToBagging')
    Batch.Command('BatchBaggedTotalsPrerecorded', 'prerecordBaggedTotals', [
      payloads.BatchBaggedTotalsPrerecordedSchema,
    ])
    Batch.Command('BatchBagged', 'finishBagging', [payloads.BatchBaggedSchema])
    Batch.Command('BatchDowngraded', 'downgrade')
    // This command runs recordBatchMetric and so creates the measurement too. That method takes an
    // id before the metric, hence two schemas in that order.
    Batch.Command('BatchMetricUpdated', 'recordBatchMetric', [ZodEntityId, payloads.BatchMetricUpdatedSchema])
  }
}

/**
 * Missing and not yet loaded give the same error, while a loaded but empty collection is a
 * success.
 */
function ensureLoaded<Members extends { isLoaded(): boolean }>(
  members: Members | undefined,
  what: string,
): Result<Members> {
  return members?.isLoaded() ? ok(members) : err(new RuntimeError(`${what} not loaded`))
}
