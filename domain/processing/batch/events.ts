/*
 * Defines what can happen to a batch: for each event, who may record it, which rule it must meet
 * and which fields it changes. The rules are mostly the batch's own ensure methods, which the
 * controller also asks beforehand, so both follow the same conditions. Each move demands the
 * location before it, which keeps a batch on the path from tumbler through drying table and
 * bagging to bagged. Moves go through changeLocation, which also writes the history; only the
 * creation correction sets the location directly.
 */
import type { z } from 'zod'
import {
  combine,
  dateTimeFromISO,
  ENTITY_ARCHIVED_EVENT,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  type EntityEventMetadata,
  type EventTable,
  eventOf,
  FARM_HARVEST_GRADE_DOMESTIC,
  FARM_HARVEST_GRADE_PREMIUM,
  USER_ROLE_SYSTEM,
} from '@/domain/kernel'
import type { Batch } from './Batch'
import {
  BATCH_LOCATION_TYPE_BAGGING,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
  BatchLocation,
} from './BatchLocation'
import * as payloads from './payloads'
import { BatchHubUserRoles, BatchSupervisorUserRoles } from './vocabulary'

/**
 * Takes the schema's input side, so payloads are typed as they are before parsing.
 */
type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

const event = eventOf<Batch>()

export const batchEvents: EventTable<Batch> = {
  BatchCreated: event<PayloadOf<'BatchCreatedSchema'>>({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: BatchHubUserRoles,
    apply(batch, { payload, metadata }) {
      batch.grade = payload.grade
      batch.labelNumber = payload.labelNumber
      batch.volumeInLiters = payload.volumeInLiters
      batch.wetWeight = payload.wetWeight
      batch.locationHistory = []
      // A new batch has no location yet, so this sets the first one and leaves the history empty.
      changeLocation(batch, BatchLocation.tumbler(payload.tumblerId), metadata)
    },
  }),
  BatchMetricUpdated: event<PayloadOf<'BatchMetricUpdatedSchema'>>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: BatchHubUserRoles,
    apply(batch, { payload: { type, value }, metadata }) {
      const latest = { value, recordedAt: metadata.occurredAt, recordedBy: metadata.initiatedBy }
      // A new object that replaces only this type's entry; the measurements of other types stay.
      batch.currentMetrics = { ...batch.currentMetrics, [type]: latest }
    },
  }),

  // Its way
  BatchMovedToDrying: event<PayloadOf<'BatchMovedToDryingSchema'>>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: BatchHubUserRoles,
    // Demands at least one table and no table named twice, besides a batch that is still in the
    // tumbler.
    validate: (batch, { payload }) => batch.ensureCanMoveToDrying(payload.dryingTableIds),
    apply: (batch, { payload, metadata }) =>
      changeLocation(batch, BatchLocation.dryingTable(payload.dryingTableIds), metadata),
  }),
  BatchMovedToBagging: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: BatchHubUserRoles,
    validate: batch => batch.ensureCanMoveToBagging(),
    apply: (batch, { metadata }) => changeLocation(batch, BatchLocation.bagging(), metadata),
  }),
  BatchBaggedTotalsPrerecorded: event<PayloadOf<'BatchBaggedTotalsPrerecordedSchema'>>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: BatchHubUserRoles,
    validate: batch => batch.ensureLocationTypeIs(BATCH_LOCATION_TYPE_BAGGING),
    apply(batch, { payload }) {
      // Spreading undefined gives an empty object, so the first note works without a special case.
      // A weight missing from the payload keeps its earlier value: noting 120 for foreign matter
      // and later 80 for defective beans leaves both. A noted 0 counts as a value and replaces the
      // earlier one.
      const { foreignMatterWeightInGrams, defectiveBeansWeightInGrams } = { ...batch.baggedPreTotals }
      batch.baggedPreTotals = {
        foreignMatterWeightInGrams: payload.foreignMatterWeightInGrams ?? foreignMatterWeightInGrams,
        defectiveBeansWeightInGrams: payload.defectiveBeansWeightInGrams ?? defectiveBeansWeightInGrams,
      }
    },
  }),
  BatchBagged: event<PayloadOf<'BatchBaggedSchema'>>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: BatchHubUserRoles,
    validate: batch => batch.ensureLocationTypeIs(BATCH_LOCATION_TYPE_BAGGING),
    apply(batch, { payload, metadata }) {
      const { totalDryWeightInGrams, foreignMatterWeightInGrams, defectiveBeansWeightInGrams } = payload
      batch.baggedTotals = { totalDryWeightInGrams, foreignMatterWeightInGrams, defectiveBeansWeightInGrams }
      // The final totals take the place of the notes.
      batch.baggedPreTotals = undefined
      changeLocation(batch, BatchLocation.bagged(), metadata)
    },
  }),

  // Corrections
  BatchDowngraded: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: BatchSupervisorUserRoles,
    // A second downgrade is refused, as the grade is then no longer premium.
    validate: batch =>
      combine(
        batch.ensureLocationTypeIs(BATCH_LOCATION_TYPE_TUMBLER, BATCH_LOCATION_TYPE_DRYING_TABLE),
        batch.ensureGradeIs(FARM_HARVEST_GRADE_PREMIUM),
      ),
    apply(batch) {
      batch.grade = FARM_HARVEST_GRADE_DOMESTIC
    },
  }),
  BatchCreationHistoryUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: [USER_ROLE_SYSTEM],
    schema: payloads.BatchCreationHistoryUpdatedSchema,
    apply(batch, { payload }) {
      const since = dateTimeFromISO(payload.inTumblerSince)
      // Returns before any field is touched, so an unreadable date leaves the batch as it was.
      if (since.isErr()) return since
      // Holds only the tumbler and the start. Spread over a past entry, it leaves who started the
      // stay, and when and by whom it ended, unchanged.
      const stay = { location: BatchLocation.tumbler(payload.tumblerId), startedAt: since.value }
      // A batch is in a tumbler once: either still or in its past.
      batch.locationHistory = batch.locationHistory.map(entry =>
        entry.location.type === BATCH_LOCATION_TYPE_TUMBLER ? { ...entry, ...stay } : entry,
      )
      // Set directly, because changeLocation would add the corrected stay to the history as if the
      // batch had moved.
      if (batch.location.type === BATCH_LOCATION_TYPE_TUMBLER) {
        batch.location = stay.location
        batch.locationChangedAt = stay.startedAt
      }
      batch.labelNumber = payload.labelNumber
    },
  }),

  BatchArchived: event({ kind: ENTITY_ARCHIVED_EVENT, allowRoles: [USER_ROLE_SYSTEM], apply() {} }),
}

function changeLocation(batch: Batch, location: BatchLocation, { occurredAt, initiatedBy }: EntityEventMetadata) {
  if (batch.location) {
    // Read before the fields below are overwritten. A batch put in a tumbler on 1 May and moved to
    // drying on 6 May gets a past tumbler stay from 1 to 6 May, and its current location starts on
    // 6 May.
    const left = {
      location: batch.location,
      startedAt: batch.locationChangedAt,
      startedBy: batch.locationChangedBy,
      endedAt: occurredAt,
      endedBy: initiatedBy,
    }
    batch.locationHistory = [...batch.locationHistory, left]
  }
  batch.location = location
  batch.locationChangedAt = occurredAt
  batch.locationChangedBy = initiatedBy
}
