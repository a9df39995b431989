/*
 * Declares which events a shipment can record, who may record them, what payload they take and how
 * they change its fields. The apply functions only write state; whether a shipment is empty or its
 * bags may leave is checked beforehand by the methods of Shipment. Times come from the metadata of
 * the event and not from the clock, so applying an event again gives the same state.
 */
import {
  ENTITY_ARCHIVED_EVENT,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  type EventTable,
  eventOf,
  USER_ROLE_SYSTEM,
} from '@/domain/kernel'
import * as payloads from './payloads'
import type { Shipment } from './Shipment'
import {
  SHIPMENT_STATUS_CANCELLED,
  SHIPMENT_STATUS_PREPARING,
  SHIPMENT_STATUS_SHIPPED,
  ShipmentHubAndManagementUserRoles,
  ShipmentManagementUserRoles,
} from './vocabulary'

const event = eventOf<Shipment>()

export const shipmentEvents: EventTable<Shipment> = {
  ShipmentRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: ShipmentHubAndManagementUserRoles,
    schema: payloads.ShipmentRegisteredSchema,
    apply(shipment, { payload, metadata }) {
      shipment.title = payload.title
      shipment.grade = payload.grade
      // Notes are optional at registration but a plain string on the shipment, so a missing value
      // becomes an empty text.
      shipment.notes = payload.notes ?? ''
      shipment.createdAt = metadata.occurredAt
      shipment.status = SHIPMENT_STATUS_PREPARING
    },
  }),
  ShipmentNotesUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: ShipmentHubAndManagementUserRoles,
    schema: payloads.ShipmentNotesUpdatedSchema,
    apply(shipment, { payload }) {
      shipment.notes = payload.notes
    },
  }),
  ShipmentShipped: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: ShipmentHubAndManagementUserRoles,
    schema: payloads.ShipmentShippedSchema,
    apply(shipment, { payload, metadata }) {
      shipment.status = SHIPMENT_STATUS_SHIPPED
      shipment.shippedAt = metadata.occurredAt
      // Only missing notes keep the old ones. An empty text is not nullish and therefore clears
      // them.
      shipment.notes = payload.notes ?? shipment.notes
    },
  }),
  ShipmentCancelled: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: ShipmentManagementUserRoles,
    schema: payloads.ShipmentCancelledSchema,
    // Nothing here looks at the bags or at the former status, so recording this event directly
    // skips the emptiness check in cancel.
    apply(shipment, { payload, metadata }) {
      shipment.status = SHIPMENT_STATUS_CANCELLED
      shipment.cancelledAt = metadata.occurredAt
      shipment.notes = payload.notes ?? shipment.notes
    },
  }),
  ShipmentArchived: event({ kind: ENTITY_ARCHIVED_EVENT, allowRoles: [USER_ROLE_SYSTEM], apply() {} }),
}
