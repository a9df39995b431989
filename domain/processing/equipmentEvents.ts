import {
  type CDateTime,
  ENTITY_CHANGED_EVENT,
  type Entity,
  eventOf,
  type Result,
  RFID_TAG_STATUS_FAILED,
  RFID_TAG_STATUS_OK,
  type RfidTagStatus,
  type UserRole,
} from '@/domain/kernel'

/** What tumblers and drying tables have in common: they stand in the hub, have a number and a tag, and can be closed. */
interface Equipment extends Entity {
  labelNumber: string
  rfidTagStatus: RfidTagStatus
  notes: string
  status: string
  statusChangedAt: CDateTime
  ensureRfidTagStatusIn(statuses: readonly RfidTagStatus[]): Result<RfidTagStatus>
}

type WithNotes = { notes?: string }

const event = eventOf<Equipment>()

/** The events that both have under names of their own. Each adds its schemas and its rules. */
export const equipmentEvents = (allowRoles: readonly UserRole[]) => {
  const change = { kind: ENTITY_CHANGED_EVENT, allowRoles } as const
  const statusChange = (status: 'available' | 'unavailable') =>
    event<WithNotes>({
      ...change,
      apply(equipment, { payload, metadata }) {
        equipment.notes = payload.notes ?? equipment.notes
        equipment.status = status
        equipment.statusChangedAt = metadata.occurredAt
      },
    })

  return {
    enabled: statusChange('available'),
    disabled: statusChange('unavailable'),
    notesUpdated: event<WithNotes>({
      ...change,
      apply(equipment, { payload }) {
        equipment.notes = payload.notes ?? ''
      },
    }),
    labelChanged: event<{ labelNumber: string }>({
      ...change,
      apply(equipment, { payload }) {
        equipment.labelNumber = payload.labelNumber
      },
    }),
    rfidTagDamaged: event({
      ...change,
      validate: equipment => equipment.ensureRfidTagStatusIn([RFID_TAG_STATUS_OK, RFID_TAG_STATUS_FAILED]),
      apply(equipment) {
        equipment.rfidTagStatus = RFID_TAG_STATUS_FAILED
      },
    }),
    rfidTagWritten: event({
      ...change,
      apply(equipment) {
        equipment.rfidTagStatus = RFID_TAG_STATUS_OK
      },
    }),
  }
}
