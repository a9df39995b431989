/*
 * Defines what can happen to a farm harvest: who may record each event, what must hold before it,
 * and which fields it writes. The validate functions mostly ask the harvest's own ensure methods,
 * and the apply functions then copy payload and metadata onto the harvest. The usual path runs
 * from collected through a signed GRN, delivery, check-in, quality control and fermentation to a
 * batch, with rejection and escalation branching off. Times and users come from the event's
 * metadata, not from the clock. Barrels aren't touched here; their events are recorded beside
 * these by the code that runs the step.
 */
import type { z } from 'zod'
import {
  type CDateTime,
  combine,
  dateTimeFromISO,
  ENTITY_ARCHIVED_EVENT,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EventTable,
  ensureThat,
  eventOf,
  FARM_HARVEST_GRADE_PREMIUM,
  ifDefined,
  USER_ROLE_SYSTEM,
} from '@/domain/kernel'
import * as roles from '../barrel/roles'
import {
  BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FACILITY,
  BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FARMER,
} from '../barrel/vocabulary'
import type { FarmHarvest } from './FarmHarvest'
import * as payloads from './payloads'
import {
  FARM_HARVEST_STATUS_AWAITING_CHECKIN as AWAITING_CHECKIN,
  FARM_HARVEST_STATUS_AWAITING_DELIVERY as AWAITING_DELIVERY,
  FARM_HARVEST_STATUS_AWAITING_FERMENTATION as AWAITING_FERMENTATION,
  FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL as AWAITING_QUALITY_CONTROL,
  FARM_HARVEST_STATUS_BATCH_ASSIGNED as BATCH_ASSIGNED,
  FARM_HARVEST_STATUS_COLLECTED as COLLECTED,
  FARM_HARVEST_STATUS_ESCALATED as ESCALATED,
  type FarmHarvestStatus,
  FARM_HARVEST_STATUS_READY_FOR_BATCH as READY_FOR_BATCH,
  FARM_HARVEST_STATUS_REJECTED as REJECTED,
} from './vocabulary'

const event = eventOf<FarmHarvest>()

export const farmHarvestEvents: EventTable<FarmHarvest> = {
  FarmHarvestCollected: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: roles.BarrelAllUserRoles,
    schema: payloads.FarmHarvestCollectedSchema,
    apply(harvest, { payload, metadata }) {
      const { occurredAt, initiatedBy } = metadata
      // Parsed before any field is written, so an unreadable date returns its error and leaves the
      // harvest as it was.
      const harvestDate = ifDefined(payload.harvestDate, dateTimeFromISO)
      if (harvestDate.isErr()) return harvestDate

      // A collected harvest is its own base. Splitting copies this ID on, so if A is split into B
      // and B into C, both B and C still point to A.
      harvest.baseFarmHarvestId = harvest.id
      harvest.farmerId = payload.farmerId
      harvest.farmerRepresentativeId = payload.farmerRepresentativeId
      harvest.plotId = payload.plotId
      // A pickup with 10 hours at the farmer sends a date 10 hours back, so fermentation has a
      // head start over collectedAt.
      harvest.harvestDate = harvestDate.value ?? occurredAt
      harvest.collectedAt = occurredAt
      harvest.collectedBy = initiatedBy
      harvest.grade = payload.grade ?? FARM_HARVEST_GRADE_PREMIUM
      harvest.note = ''
      changeStatus(harvest, COLLECTED, occurredAt)

      // Without a passed status the quality control fields stay unset, and check-in later reads
      // the missing qualityControlAt as work still to be done.
      if (!payload.qualityControlPassedStatus) return
      harvest.qualityControlStatus = payload.qualityControlPassedStatus
      harvest.qualityControlAt = occurredAt
      harvest.qualityControlBy = initiatedBy
      harvest.qualityControlLocation = BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FARMER
      harvest.note = payload.qualityControlNotes ?? ''
    },
  }),
  FarmHarvestCreated: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: roles.BarrelAllUserRoles,
    schema: payloads.FarmHarvestCreatedSchema,
    apply: (harvest, { payload }) => takeOver(harvest, payload),
  }),
  // The harvest's barrels are rejected in the same step, and their events say who may do that. It's rejected alone only
  // when none of them is left to it.
  FarmHarvestRejected: event({
    kind: ENTITY_CHANGED_EVENT,
    // Whatever others have marked it as: its cocoa is gone, unless a batch has it.
    needs: ['batchId'],
    allowRoles: roles.BarrelAllUserRoles,
    schema: payloads.FarmHarvestRejectedSchema,
    apply(harvest, { payload, metadata }) {
      harvest.rejectedAt = metadata.occurredAt
      harvest.rejectedBy = metadata.initiatedBy
      harvest.rejectionReason = payload.rejectionReason
      // A rejection that names no volume counts as 0 litres and overwrites any total kept before.
      harvest.agVolumeInLiters = payload.rejectedVolume ?? 0
      changeStatus(harvest, REJECTED, metadata.occurredAt)
    },
  }),

  // To the facility
  FarmHarvestGrnSigned: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    schema: payloads.FarmHarvestGrnSignedSchema,
    // The GRN can be signed once, and just for a harvest that is still at 'collected'; delivery
    // below then relies on the ID set here.
    validate: harvest => combine(harvest.ensureHasNoGrnAssigned(), harvest.ensureStatusIs(COLLECTED)),
    apply(harvest, { payload, metadata }) {
      harvest.grnId = payload.grnId
      changeStatus(harvest, AWAITING_DELIVERY, metadata.occurredAt)
    },
  }),
  FarmHarvestDeliveredToFacility: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    validate: harvest => combine(harvest.ensureHasGrnAssigned(), harvest.ensureStatusIs(AWAITING_DELIVERY)),
    apply(harvest, { metadata }) {
      harvest.deliveredToFacilityAt = metadata.occurredAt
      changeStatus(harvest, AWAITING_CHECKIN, metadata.occurredAt)
    },
  }),
  FarmHarvestCheckedIn: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubUserRoles,
    validate: harvest => harvest.ensureStatusIs(AWAITING_CHECKIN),
    apply(harvest, { metadata }) {
      harvest.checkedInAt = metadata.occurredAt
      harvest.checkedInBy = metadata.initiatedBy
      // Quality control done at the farmer isn't repeated: with qualityControlAt set, the harvest
      // goes straight to fermentation.
      const next = harvest.qualityControlAt ? AWAITING_FERMENTATION : AWAITING_QUALITY_CONTROL
      changeStatus(harvest, next, metadata.occurredAt)
    },
  }),

  // At the hub
  FarmHarvestQualityControlFinishedAtFacility: event<PayloadOf<'FarmHarvestQualityControlFinishedAtFacilitySchema'>>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelQualityControlUserRoles,
    validate: harvest => harvest.ensureStatusIs(AWAITING_QUALITY_CONTROL),
    apply(harvest, { payload, metadata }) {
      harvest.qualityControlAt = metadata.occurredAt
      harvest.qualityControlBy = metadata.initiatedBy
      harvest.qualityControlLocation = BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FACILITY
      harvest.qualityControlStatus = payload.status
      // A missing note keeps the one written at collection, but an empty string replaces it, since
      // ?? falls back on null and undefined alone.
      harvest.note = payload.note ?? harvest.note
      changeStatus(harvest, AWAITING_FERMENTATION, metadata.occurredAt)
    },
  }),
  FarmHarvestMarkedReadyForBatch: event({
    kind: ENTITY_CHANGED_EVENT,
    needs: [],
    allowRoles: roles.BarrelHubUserRoles,
    // Accepting a harvest that is already ready lets the mark be repeated without an error.
    validate: harvest => harvest.ensureStatusIs(AWAITING_FERMENTATION, READY_FOR_BATCH),
    apply(harvest, { metadata }) {
      // Returning here keeps the statusChangedAt of the first mark.
      if (harvest.status === READY_FOR_BATCH) return
      changeStatus(harvest, READY_FOR_BATCH, metadata.occurredAt)
    },
  }),
  FarmHarvestMarkedNotReadyForBatch: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubUserRoles,
    // The mark can be taken back only while fermentation is too short at the event's own time.
    // After that the harvest would count as ready with or without it. The time is asked about only
    // once the status has passed, because andThen skips it on an error.
    validate: (harvest, { metadata }) =>
      harvest
        .ensureStatusIs(READY_FOR_BATCH)
        .andThen(() => ensureThat(!harvest.didSpendEnoughTimeInFermentation(metadata.occurredAt))),
    apply: (harvest, { metadata }) => changeStatus(harvest, AWAITING_FERMENTATION, metadata.occurredAt),
  }),
  FarmHarvestPhUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubAndQualityControlUserRoles,
    schema: payloads.FarmHarvestPhUpdatedSchema,
    // A measurement isn't tied to a stage: the one bar here is rejection.
    validate: harvest => harvest.ensureIsNotRejected(),
    apply(harvest, { payload }) {
      harvest.ph = payload.ph
    },
  }),
  FarmHarvestBrixPctUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubAndQualityControlUserRoles,
    schema: payloads.FarmHarvestBrixPctUpdatedSchema,
    validate: harvest => harvest.ensureIsNotRejected(),
    apply(harvest, { payload }) {
      harvest.brixPct = payload.brixPct
    },
  }),
  FarmHarvestGradeChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelSupervisorRoles,
    schema: payloads.FarmHarvestGradeChangedSchema,
    apply(harvest, { payload }) {
      harvest.grade = payload.grade
    },
  }),
  FarmHarvestEscalated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubAndQualityControlUserRoles,
    schema: payloads.FarmHarvestEscalatedSchema,
    // Escalation is open from delivery until quality control ends. A harvest that is already
    // fermenting is refused.
    validate: harvest => harvest.ensureStatusIs(AWAITING_CHECKIN, AWAITING_QUALITY_CONTROL),
    apply(harvest, { payload, metadata }) {
      harvest.escalatedAt = metadata.occurredAt
      harvest.escalatedBy = metadata.initiatedBy
      harvest.escalationReason = payload.reason
      // Copied, so that the harvest and the payload don't share one array that either could
      // change.
      harvest.escalationTypes = [...payload.types]
      changeStatus(harvest, ESCALATED, metadata.occurredAt)
    },
  }),
  FarmHarvestEscalationResolved: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelSupervisorRoles,
    schema: payloads.FarmHarvestEscalationResolvedSchema,
    validate: harvest => harvest.ensureStatusIs(ESCALATED),
    apply(harvest, { payload, metadata }) {
      harvest.escalationResolvedAt = metadata.occurredAt
      harvest.escalationResolvedBy = metadata.initiatedBy
      harvest.note = payload.note ?? harvest.note
      harvest.grade = payload.grade ?? harvest.grade
      // Leads to fermentation from whichever stage the harvest was escalated, so check-in and
      // quality control fields may still be unset afterwards.
      changeStatus(harvest, AWAITING_FERMENTATION, metadata.occurredAt)
    },
  }),

  // Into a batch
  FarmHarvestBatchIdAssigned: event({
    kind: ENTITY_CHANGED_EVENT,
    needs: [],
    allowRoles: roles.BarrelHubAndManagementUserRoles,
    schema: payloads.FarmHarvestBatchIdAssignedSchema,
    // Readiness is judged at the time of the event, so one recorded late is measured by when it
    // happened.
    validate: (harvest, { metadata }) =>
      combine(harvest.ensureBatchNotAssigned(), harvest.ensureIsReadyForBatch(metadata.occurredAt, true)),
    apply(harvest, { payload, metadata }) {
      harvest.batchId = payload.batchId
      // The totals are stored on the harvest because its barrels are emptied and can no longer be
      // summed up.
      keepTotals(harvest, payload)
      changeStatus(harvest, BATCH_ASSIGNED, metadata.occurredAt)
    },
  }),
  FarmHarvestDetachedFromBarrels: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubAndManagementUserRoles,
    schema: payloads.FarmHarvestDetachedFromBarrelsSchema,
    // Detaching has to come before the batch ID is set; with a batch assigned this refuses.
    validate: harvest => harvest.ensureBatchNotAssigned(),
    apply: (harvest, { payload }) => keepTotals(harvest, payload),
  }),
  FarmHarvestNoteUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelAllUserRoles,
    schema: payloads.FarmHarvestNoteUpdatedSchema,
    apply(harvest, { payload }) {
      // Here a missing note clears the old one, unlike in quality control and escalation, where
      // it's kept.
      harvest.note = payload.note ?? ''
    },
  }),

  FarmHarvestArchived: event({ kind: ENTITY_ARCHIVED_EVENT, allowRoles: [USER_ROLE_SYSTEM], apply() {} }),
  FarmHarvestDeleted: event({
    kind: ENTITY_DELETED_EVENT,
    allowRoles: roles.BarrelManagementUserRoles,
    apply() {},
  }),
}

/**
 * The input side of a schema: what a caller hands in before parsing, with dates still as ISO
 * strings.
 */
type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

/**
 * Keeps the status and its time in step. Set the status through here in an event, or
 * statusChangedAt would go on telling the time of the previous one.
 */
function changeStatus(harvest: FarmHarvest, status: FarmHarvestStatus, at: CDateTime) {
  harvest.status = status
  harvest.statusChangedAt = at
}

/**
 * Serves batch assignment too, whose payload has the same three totals. All three are overwritten,
 * so a payload without agWeight clears an earlier weight.
 */
function keepTotals(harvest: FarmHarvest, totals: PayloadOf<'FarmHarvestDetachedFromBarrelsSchema'>) {
  harvest.agVolumeInLiters = totals.agVolumeInLiters
  harvest.agWeight = totals.agWeight
  harvest.agBarrelsHistory = totals.agBarrelsHistory
}

/** A new harvest takes the record as it stands, its status too. */
function takeOver(harvest: FarmHarvest, record: PayloadOf<'FarmHarvestCreatedSchema'>) {
  // Every date is parsed before anything is imported, so one bad date leaves the new harvest
  // untouched. The optional ones stay undefined when absent.
  const dates = combine(
    dateTimeFromISO(record.harvestDate),
    dateTimeFromISO(record.collectedAt),
    dateTimeFromISO(record.statusChangedAt),
    ifDefined(record.deliveredToFacilityAt, dateTimeFromISO),
    ifDefined(record.checkedInAt, dateTimeFromISO),
    ifDefined(record.qualityControlAt, dateTimeFromISO),
  )
  if (dates.isErr()) return dates
  // The names must follow the order of the combine call above, or dates would land in the wrong
  // fields.
  const [harvestDate, collectedAt, statusChangedAt, deliveredToFacilityAt, checkedInAt, qualityControlAt] = dates.value
  // The record is spread first, so that the parsed dates below replace its ISO strings. A record
  // without a base makes the new harvest its own.
  harvest.importEntityProps({
    ...record,
    baseFarmHarvestId: record.baseFarmHarvestId ?? harvest.id,
    harvestDate,
    collectedAt,
    statusChangedAt,
    deliveredToFacilityAt,
    checkedInAt,
    qualityControlAt,
  })
}
