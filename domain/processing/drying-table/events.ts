/*
 * Defines, for each event of a drying table, who may record it, what its payload looks like, which
 * rule must hold and how it changes the table. Filling, resizing and freeing all end in
 * `changeSections`, which stores the new sections and works out the status from the space left.
 * Registering sets the status directly, and enabling and disabling take it from the shared
 * equipment events, because being out of service can't be read from free space.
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
import type { DryingTable, DryingTableSection } from './DryingTable'
import * as payloads from './payloads'
import * as roles from './roles'
import { dryingTableSectionSizeAdd } from './sectionSizes'
import {
  DRYING_TABLE_STATUS_AVAILABLE as AVAILABLE,
  DRYING_TABLE_STATUS_BUSY as BUSY,
  type DryingTableStatus,
  DRYING_TABLE_STATUS_PARTIALLY_AVAILABLE as PARTIALLY_AVAILABLE,
  DRYING_TABLE_STATUS_UNAVAILABLE as UNAVAILABLE,
} from './vocabulary'

const event = eventOf<DryingTable>()
/**
 * These roles go with all the events taken from `shared`. The spreads further down add a schema or
 * a rule but leave the roles as they are.
 */
const shared = equipmentEvents(roles.DryingTableManagementUserRoles)

export const dryingTableEvents: EventTable<DryingTable> = {
  DryingTableRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: roles.DryingTableAdminUserRoles,
    schema: payloads.DryingTableRegisteredSchema,
    apply(table, { payload, metadata }) {
      // A new table starts with an empty list, so that later events can search and extend it
      // without a check.
      table.busySections = []
      table.labelNumber = payload.labelNumber
      table.greenhouseNumber = payload.greenhouseNumber
      // Both flags are optional, and leaving one out counts as no: the tag is then pending and the
      // table unavailable.
      table.rfidTagStatus = payload.isRfidTagReady ? RFID_TAG_STATUS_OK : RFID_TAG_STATUS_PENDING
      table.notes = ''
      changeStatus(table, payload.isAvailable ? AVAILABLE : UNAVAILABLE, metadata.occurredAt)
    },
  }),
  DryingTableRfidTagDamaged: shared.rfidTagDamaged,
  DryingTableRfidTagWritten: shared.rfidTagWritten,

  // The batches on it
  DryingTableFilled: event({
    kind: ENTITY_CHANGED_EVENT,
    needs: [],
    allowRoles: roles.DryingTableHubUserRoles,
    schema: payloads.DryingTableFilledSchema,
    // The rule gets the size but not the batch, so a batch that already lies here is no reason to
    // refuse. `apply` enlarges its section instead.
    validate: (table, { payload }) => table.ensureIsAvailableForBatch(payload.sectionSizeType),
    apply(table, { payload: { batchId, sectionSizeType }, metadata }) {
      const section = table.findSectionByBatchId(batchId)
      // A batch keeps a single section per table. If it has '1/4' and '1/2' is added, the section
      // becomes '3/4'; a batch new to the table gets a section at the end of the list.
      const sections = section
        ? resize(table, section, dryingTableSectionSizeAdd(section.sizeType, sectionSizeType))
        : [...table.busySections, { sizeType: sectionSizeType, batchId }]
      changeSections(table, sections, metadata.occurredAt)
    },
  }),
  DryingTableSectionSizeChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    needs: [],
    allowRoles: roles.DryingTableHubUserRoles,
    schema: payloads.DryingTableSectionSizeChangedSchema,
    validate: (table, { payload }) =>
      combine(
        table.ensureStatusIs(AVAILABLE, PARTIALLY_AVAILABLE, BUSY),
        table.ensureCanChangeSectionSize(payload.batchId, payload.sectionSizeType),
      ),
    // The new size replaces the old one here, while filling adds to it. The section found is
    // handed on as it is, because `resize` recognises it by identity.
    apply: (table, { payload, metadata }) =>
      table
        .ensureContainsBatch(payload.batchId)
        .map(section => changeSections(table, resize(table, section, payload.sectionSizeType), metadata.occurredAt)),
  }),
  DryingTableFreed: event({
    kind: ENTITY_CHANGED_EVENT,
    needs: [],
    allowRoles: roles.DryingTableHubUserRoles,
    schema: payloads.DryingTableFreedSchema,
    validate: (table, { payload }) =>
      combine(table.ensureStatusIs(PARTIALLY_AVAILABLE, BUSY), table.ensureContainsBatch(payload.batchId)),
    apply(table, { payload, metadata }) {
      // The filter makes a new list and leaves the other batches in their order. When the last
      // batch goes, the table becomes available again.
      const others = table.busySections.filter(({ batchId }) => batchId !== payload.batchId)
      changeSections(table, others, metadata.occurredAt)
    },
  }),

  // In and out of service
  DryingTableEnabled: {
    ...shared.enabled,
    schema: payloads.DryingTableEnabledSchema,
    validate: table => table.ensureStatusIs(UNAVAILABLE),
  },
  DryingTableDisabled: {
    ...shared.disabled,
    schema: payloads.DryingTableDisabledSchema,
    // Only an available table can be closed, so one with batches on it has to be freed first.
    validate: table => table.ensureStatusIs(AVAILABLE),
  },

  DryingTableNotesUpdated: { ...shared.notesUpdated, schema: payloads.DryingTableNoteUpdatedSchema },
  DryingTableLabelChanged: { ...shared.labelChanged, schema: payloads.DryingTableLabelChangedSchema },
  DryingTableDeleted: event({ kind: ENTITY_DELETED_EVENT, allowRoles: roles.DryingTableAdminUserRoles, apply() {} }),
}

/**
 * Status and time are set together, so that the time tells when the status was last set, even if
 * it was set to the same value.
 */
function changeStatus(table: DryingTable, status: DryingTableStatus, at: CDateTime) {
  table.status = status
  table.statusChangedAt = at
}

function changeSections(table: DryingTable, sections: DryingTableSection[], at: CDateTime) {
  // The sections must be in place before the free size is asked for, or the status would follow
  // from the old ones.
  table.busySections = sections
  changeStatus(table, statusByFreeSize(table.getFreeSize()), at)
}

/**
 * Both ends are compared exactly, and everything between is partially available, such as 0.625
 * once '3/8' is taken. Unavailable never comes out of here.
 */
function statusByFreeSize(size: number): DryingTableStatus {
  if (size === 1) return AVAILABLE
  return size === 0 ? BUSY : PARTIALLY_AVAILABLE
}

/**
 * Only the very object passed as `resized` is replaced, by a changed copy; an equal copy of it
 * would match nothing and leave the sizes as they were.
 */
const resize = (table: DryingTable, resized: DryingTableSection, sizeType: DryingTableSection['sizeType']) =>
  table.busySections.map(section => (section === resized ? { ...section, sizeType } : section))
