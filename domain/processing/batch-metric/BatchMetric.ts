/*
 * Keeps a single measurement of a batch as an entity built from one created event. Recording
 * checks the payload against its schema, then copies batch, location and value from it, and takes
 * person and time from the event metadata. The event table has no event for changing or deleting;
 * the only other one archives the measurement and is left to the system role.
 */
import type { z } from 'zod'
import {
  type CDateTime,
  clone,
  ENTITY_ARCHIVED_EVENT,
  ENTITY_CREATED_EVENT,
  Entity,
  type EntityEvent,
  type EntityId,
  type EventContext,
  type EventTable,
  eventOf,
  type ResultAsync,
  USER_ROLE_SYSTEM,
  type UserId,
} from '@/domain/kernel'
import type { BatchLocation } from '../batch/BatchLocation'
import { type BatchMetricItem, BatchMetricRecordedSchema } from './payloads'
import { type BatchMetricId, BatchMetricUserRoles } from './vocabulary'

const event = eventOf<BatchMetric>()

const batchMetricEvents: EventTable<BatchMetric> = {
  BatchMetricRecorded: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: BatchMetricUserRoles,
    schema: BatchMetricRecordedSchema,
    // Location and metric are cloned, so a later change to the caller's objects can't reach into
    // the record.
    apply(metric, { payload, metadata }) {
      metric.batchId = payload.batchId
      metric.location = clone(payload.location)
      metric.metric = clone(payload.metric)
      metric.recordedBy = metadata.initiatedBy
      metric.recordedAt = metadata.occurredAt
    },
  }),
  BatchMetricArchived: event({ kind: ENTITY_ARCHIVED_EVENT, allowRoles: [USER_ROLE_SYSTEM], apply() {} }),
}

// The created event sets such a field before anybody else sees the metric.
const fromRecording = undefined as never

/** One measurement of a batch. It is never changed: a later one stands beside it. */
export class BatchMetric extends Entity {
  batchId: EntityId = fromRecording
  /** Where the batch was when it was measured. */
  location: BatchLocation = fromRecording
  /**
   * Type and value stay together in one object, because the type decides which values are valid.
   */
  metric: BatchMetricItem = fromRecording
  recordedBy: UserId = fromRecording
  recordedAt: CDateTime = fromRecording

  override get _events() {
    return batchMetricEvents
  }

  static record(
    id: BatchMetricId,
    payload: z.input<typeof BatchMetricRecordedSchema>,
    context?: EventContext,
  ): ResultAsync<[BatchMetric, EntityEvent]> {
    return this.createWith(id, 'BatchMetricRecorded', payload, context)
  }

  archive(context?: EventContext) {
    return this.recordThat('BatchMetricArchived', {}, context)
  }

  /**
   * Archiving gets no command here; Batch calls the method when it archives what belongs to it.
   */
  static {
    BatchMetric.Command('BatchMetricRecorded', 'record')
  }
}
