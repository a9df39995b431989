/*
 * Decides what each tumbler event demands and does: the roles allowed, the payload schema, a
 * validate step against the current state and an apply step that writes the fields. Where an event
 * from equipmentEvents is adapted, it is spread first, so that the tumbler's own schema and rules
 * override it. Filling and freeing change batchId and status together, while enabling and
 * disabling demand an empty tumbler.
 */
import {
  type CDateTime,
  combine,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EventTable,
  eventOf,
  RFID_TAG_STATUS_OK,
  RFID_TAG_STATUS_PENDING,
} from '@/domain/kernel'
import { equipmentEvents } from '../equipmentEvents'
import * as payloads from './payloads'
import * as roles from './roles'
import type { Tumbler } from './Tumbler'
import {
  TUMBLER_STATUS_AVAILABLE as AVAILABLE,
  TUMBLER_STATUS_BUSY as BUSY,
  type TumblerStatus,
  TUMBLER_STATUS_UNAVAILABLE as UNAVAILABLE,
} from './vocabulary'

const event = eventOf<Tumbler>()
const shared = equipmentEvents(roles.TumblerManagementUserRoles)

export const tumblerEvents: EventTable<Tumbler> = {
  TumblerRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: roles.TumblerAdminUserRoles,
    schema: payloads.TumblerRegisteredSchema,
    // Missing flags count as false: without isAvailable the tumbler starts unavailable, and
    // without isRfidTagReady its tag is pending.
    apply(tumbler, { payload, metadata }) {
      tumbler.labelNumber = payload.labelNumber
      tumbler.volumeInLitres = payload.volumeInLitres
      tumbler.rfidTagStatus = payload.isRfidTagReady ? RFID_TAG_STATUS_OK : RFID_TAG_STATUS_PENDING
      tumbler.notes = ''
      changeStatus(tumbler, payload.isAvailable ? AVAILABLE : UNAVAILABLE, metadata.occurredAt)
    },
  }),
  TumblerRfidTagDamaged: shared.rfidTagDamaged,
  TumblerRfidTagWritten: shared.rfidTagWritten,

  // The batch in it
  TumblerFilled: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.TumblerHubUserRoles,
    schema: payloads.TumblerFilledSchema,
    // Apply overwrites batchId without a check of its own, so a second batch is kept out here.
    validate: tumbler => tumbler.ensureIsReadyForBatch(),
    apply(tumbler, { payload, metadata }) {
      tumbler.batchId = payload.batchId
      changeStatus(tumbler, BUSY, metadata.occurredAt)
    },
  }),
  TumblerFreed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.TumblerHubUserRoles,
    schema: payloads.TumblerFreedSchema,
    // The caller has to name the batch inside; the id of another batch is refused even though the
    // tumbler is busy.
    validate: (tumbler, { payload }) => combine(tumbler.ensureStatusIs(BUSY), tumbler.ensureHasBatch(payload.batchId)),
    apply(tumbler, { metadata }) {
      tumbler.batchId = undefined
      changeStatus(tumbler, AVAILABLE, metadata.occurredAt)
    },
  }),

  // In and out of service
  TumblerEnabled: {
    ...shared.enabled,
    schema: payloads.TumblerEnabledSchema,
    validate: tumbler => combine(tumbler.ensureStatusIs(UNAVAILABLE), tumbler.ensureHasNoBatch()),
  },
  TumblerDisabled: {
    ...shared.disabled,
    schema: payloads.TumblerDisabledSchema,
    // A busy tumbler can't be disabled; it has to be freed first.
    validate: tumbler => combine(tumbler.ensureStatusIs(AVAILABLE), tumbler.ensureHasNoBatch()),
  },

  TumblerNotesUpdated: { ...shared.notesUpdated, schema: payloads.TumblerNoteUpdatedSchema },
  TumblerLabelChanged: { ...shared.labelChanged, schema: payloads.TumblerLabelChangedSchema },
  TumblerDeleted: event({ kind: ENTITY_DELETED_EVENT, allowRoles: roles.TumblerAdminUserRoles, apply() {} }),
}

/**
 * Keeps status and time in step. The time is the event's own, not the clock's, so an event dated
 * by its context keeps that date.
 */
function changeStatus(tumbler: Tumbler, status: TumblerStatus, at: CDateTime) {
  tumbler.status = status
  tumbler.statusChangedAt = at
}
