import {
  type CDateTime,
  combine,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EventTable,
  eventOf,
  RFID_TAG_STATUS_FAILED,
  RFID_TAG_STATUS_OK,
  RFID_TAG_STATUS_PENDING,
} from '@/domain/kernel'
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

export const tumblerEvents: EventTable<Tumbler> = {
  TumblerRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: roles.TumblerAdminUserRoles,
    schema: payloads.TumblerRegisteredSchema,
    apply(tumbler, { payload, metadata }) {
      tumbler.labelNumber = payload.labelNumber
      tumbler.volumeInLitres = payload.volumeInLitres
      tumbler.rfidTagStatus = payload.isRfidTagReady ? RFID_TAG_STATUS_OK : RFID_TAG_STATUS_PENDING
      tumbler.notes = ''
      changeStatus(tumbler, payload.isAvailable ? AVAILABLE : UNAVAILABLE, metadata.occurredAt)
    },
  }),
  TumblerRfidTagDamaged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.TumblerManagementUserRoles,
    validate: tumbler => tumbler.ensureRfidTagStatusIn([RFID_TAG_STATUS_OK, RFID_TAG_STATUS_FAILED]),
    apply(tumbler) {
      tumbler.rfidTagStatus = RFID_TAG_STATUS_FAILED
    },
  }),
  TumblerRfidTagWritten: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.TumblerManagementUserRoles,
    apply(tumbler) {
      tumbler.rfidTagStatus = RFID_TAG_STATUS_OK
    },
  }),

  // The batch in it
  TumblerFilled: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.TumblerHubUserRoles,
    schema: payloads.TumblerFilledSchema,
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
    validate: (tumbler, { payload }) => combine(tumbler.ensureStatusIs(BUSY), tumbler.ensureHasBatch(payload.batchId)),
    apply(tumbler, { metadata }) {
      tumbler.batchId = undefined
      changeStatus(tumbler, AVAILABLE, metadata.occurredAt)
    },
  }),

  // In and out of service
  TumblerEnabled: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.TumblerManagementUserRoles,
    schema: payloads.TumblerEnabledSchema,
    validate: tumbler => combine(tumbler.ensureStatusIs(UNAVAILABLE), tumbler.ensureHasNoBatch()),
    apply(tumbler, { payload, metadata }) {
      tumbler.notes = payload.notes ?? tumbler.notes
      changeStatus(tumbler, AVAILABLE, metadata.occurredAt)
    },
  }),
  TumblerDisabled: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.TumblerManagementUserRoles,
    schema: payloads.TumblerDisabledSchema,
    validate: tumbler => combine(tumbler.ensureStatusIs(AVAILABLE), tumbler.ensureHasNoBatch()),
    apply(tumbler, { payload, metadata }) {
      tumbler.notes = payload.notes ?? tumbler.notes
      changeStatus(tumbler, UNAVAILABLE, metadata.occurredAt)
    },
  }),

  TumblerNotesUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.TumblerManagementUserRoles,
    schema: payloads.TumblerNoteUpdatedSchema,
    apply(tumbler, { payload }) {
      tumbler.notes = payload.notes ?? ''
    },
  }),
  TumblerLabelChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.TumblerManagementUserRoles,
    schema: payloads.TumblerLabelChangedSchema,
    apply(tumbler, { payload }) {
      tumbler.labelNumber = payload.labelNumber
    },
  }),
  TumblerDeleted: event({ kind: ENTITY_DELETED_EVENT, allowRoles: roles.TumblerAdminUserRoles, apply() {} }),
}

function changeStatus(tumbler: Tumbler, status: TumblerStatus, at: CDateTime) {
  tumbler.status = status
  tumbler.statusChangedAt = at
}
