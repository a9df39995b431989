/*
 * Sets the rules for the life of a jute bag: who may cause an event, when it is refused and what
 * it changes. Checks live in the validate steps, while the apply steps write fields without
 * checking again. A bag goes from bagging to sealed, into a shipment and out with it; unsealing
 * and removal from the shipment lead one step back. A damaged bag can be discarded while it is
 * bagging or sealed. Status changes go through changeStatus, which also notes when and by whom.
 */
import type { z } from 'zod'
import {
  combine,
  ENTITY_ARCHIVED_EVENT,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  type EntityEventMetadata,
  type EventTable,
  eventOf,
  ifDefined,
  USER_ROLE_SYSTEM,
} from '@/domain/kernel'
import type { JuteBag } from './JuteBag'
import { JUTE_BAG_TYPE_DEFAULT } from './juteBagType'
import * as payloads from './payloads'
import { JuteBagHubAndManagementUserRoles, JuteBagHubUserRoles } from './roles'
import {
  JUTE_BAG_STATUS_ADDED_TO_SHIPMENT as ADDED_TO_SHIPMENT,
  JUTE_BAG_STATUS_BAGGING as BAGGING,
  JUTE_BAG_STATUS_DISCARDED as DISCARDED,
  JUTE_BAG_CONTENTS_STATUS_EMPTY as EMPTY,
  JUTE_BAG_CONTENTS_STATUS_FULL as FULL,
  type JuteBagStatus,
  JUTE_BAG_CONTENTS_STATUS_PARTIALLY_FILLED as PARTIALLY_FILLED,
  JUTE_BAG_STATUS_SEALED as SEALED,
  JUTE_BAG_STATUS_SHIPPED as SHIPPED,
} from './vocabulary'

/**
 * Takes the input side of a schema, before defaults and transforms, so optional fields stay
 * optional for the apply steps.
 */
type PayloadOf<Schema extends keyof typeof payloads> = z.input<(typeof payloads)[Schema]>

const event = eventOf<JuteBag>()

export const juteBagEvents: EventTable<JuteBag> = {
  JuteBagRegistered: event<PayloadOf<'JuteBagRegisteredSchema'>>({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: JuteBagHubAndManagementUserRoles,
    apply(bag, { payload, metadata }) {
      // The refinement in JuteBagRegisteredSchema falls back to the same default. Change both
      // together, or a label is checked against one type and stored under another.
      bag.juteBagType = payload.juteBagType ?? JUTE_BAG_TYPE_DEFAULT
      bag.labelNumber = payload.labelNumber
      bag.batchIds = []
      bag.contentsStatus = EMPTY
      bag.isDamaged = false
      changeStatus(bag, BAGGING, metadata)
    },
  }),

  // What is in it
  JuteBagContentsAdded: event<PayloadOf<'JuteBagContentsAddedSchema'>>({
    kind: ENTITY_CHANGED_EVENT,
    needs: [],
    allowRoles: JuteBagHubUserRoles,
    validate: (bag, { payload }) => bag.ensureCanAddContents(payload.grade, payload.batchId),
    apply(bag, { payload }) {
      bag.grade = payload.grade
      // Appending keeps the order of filling, and findJuteBagDryingTable relies on it: it traces
      // the last id.
      bag.batchIds = [...bag.batchIds, payload.batchId]
      // Fullness is what the caller says, not a sum of weights; a missing isFullNow counts as not
      // full.
      bag.contentsStatus = payload.isFullNow ? FULL : PARTIALLY_FILLED
      bag.forgetJuteBagHarvests()
    },
  }),
  JuteBagContentsRemoved: event<PayloadOf<'JuteBagContentsRemovedSchema'>>({
    kind: ENTITY_CHANGED_EVENT,
    needs: ['status'],
    allowRoles: JuteBagHubUserRoles,
    validate: (bag, { payload }) => ifDefined(payload.batchId, batchId => bag.ensureContainsBatch(batchId)),
    apply(bag, { payload }) {
      // Takes out each occurrence of the id: a, b, a without a leaves b. With no batch given the
      // list becomes empty.
      bag.batchIds = payload.batchId ? bag.batchIds.filter(id => id !== payload.batchId) : []
      // The grade belongs to the contents, so it goes with the last batch and the next filling may
      // set another. While other batches remain, grade and contents status stay.
      if (bag.batchIds.length === 0) {
        bag.contentsStatus = EMPTY
        bag.grade = undefined
      }
      bag.forgetJuteBagHarvests()
    },
  }),
  JuteBagSealed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubUserRoles,
    schema: payloads.JuteBagSealedSchema,
    validate: bag =>
      combine(
        bag.ensureStatusIs(BAGGING),
        bag.ensureContentsStatusIs(PARTIALLY_FILLED, FULL),
        bag.ensureIsNotDamaged(),
      ),
    apply(bag, { payload, metadata }) {
      bag.totalWeightInGrams = payload.totalWeightInGrams
      // A sealed bag counts as full even if it was sealed partially filled.
      bag.contentsStatus = FULL
      changeStatus(bag, SEALED, metadata)
    },
  }),
  JuteBagUnsealed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubUserRoles,
    validate: bag => bag.ensureStatusIs(SEALED),
    apply(bag, { metadata }) {
      // The weight held for the sealed contents only, which may change from now on. Whether the
      // bag was full before sealing is not kept, so it reopens as partially filled.
      bag.totalWeightInGrams = undefined
      bag.contentsStatus = PARTIALLY_FILLED
      changeStatus(bag, BAGGING, metadata)
    },
  }),

  // Where it is
  JuteBagMovedToStorage: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubAndManagementUserRoles,
    schema: payloads.JuteBagMovedToStorageSchema,
    // Open bags pass here too; whether a given place takes them is decided by
    // ensureCanAcceptJuteBag of the storage.
    validate: bag => bag.ensureStatusIs(BAGGING, SEALED),
    apply(bag, { payload }) {
      bag.storageId = payload.juteBagsStorageId
    },
  }),
  JuteBagMovedFromStorage: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubAndManagementUserRoles,
    validate: bag => bag.ensureStatusIs(BAGGING, SEALED),
    apply(bag) {
      bag.storageId = undefined
    },
  }),
  JuteBagAddedToShipment: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubAndManagementUserRoles,
    schema: payloads.JuteBagAddedToShipmentSchema,
    validate: bag => combine(bag.ensureStatusIs(SEALED), bag.ensureIsNotDamaged()),
    apply(bag, { payload, metadata }) {
      // The storage id stays, so the bag is still found in its storage until it is shipped.
      bag.shipmentId = payload.shipmentId
      changeStatus(bag, ADDED_TO_SHIPMENT, metadata)
    },
  }),
  JuteBagRemovedFromShipment: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubAndManagementUserRoles,
    schema: payloads.JuteBagRemovedFromShipmentSchema,
    // The payload must name the shipment the bag is in, so a request meant for another shipment
    // cannot pull it out.
    validate: (bag, { payload }) =>
      combine(bag.ensureStatusIs(ADDED_TO_SHIPMENT), bag.ensureShipmentIdIs(payload.shipmentId)),
    apply(bag, { metadata }) {
      bag.shipmentId = undefined
      changeStatus(bag, SEALED, metadata)
    },
  }),
  JuteBagShipped: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubAndManagementUserRoles,
    schema: payloads.JuteBagShippedSchema,
    validate: (bag, { payload }) =>
      combine(
        bag.ensureStatusIs(ADDED_TO_SHIPMENT),
        bag.ensureShipmentIdIs(payload.shipmentId),
        bag.ensureIsNotDamaged(),
      ),
    apply(bag, { metadata }) {
      bag.storageId = undefined
      changeStatus(bag, SHIPPED, metadata)
    },
  }),

  // Damage
  JuteBagDamaged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubAndManagementUserRoles,
    schema: payloads.JuteBagDamagedSchema,
    // Once in a shipment, a bag must be removed from it before damage can be recorded.
    validate: bag => bag.ensureStatusIs(BAGGING, SEALED),
    apply(bag, { payload, metadata }) {
      bag.isDamaged = true
      bag.damagedAt = metadata.occurredAt
      bag.damagedReportedBy = metadata.initiatedBy
      bag.damageDescription = payload.damageDescription
    },
  }),
  JuteBagDamageFixed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubAndManagementUserRoles,
    validate: bag => combine(bag.ensureIsDamaged(), bag.ensureStatusIs(BAGGING, SEALED)),
    apply(bag) {
      // Only the flag is cleared: time, reporter and description of the last damage remain.
      bag.isDamaged = false
    },
  }),
  JuteBagDamagedDiscarded: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: JuteBagHubAndManagementUserRoles,
    validate: bag => combine(bag.ensureIsDamaged(), bag.ensureStatusIs(BAGGING, SEALED)),
    apply(bag, { metadata }) {
      bag.storageId = undefined
      bag.shipmentId = undefined
      changeStatus(bag, DISCARDED, metadata)
    },
  }),

  JuteBagArchived: event({ kind: ENTITY_ARCHIVED_EVENT, allowRoles: [USER_ROLE_SYSTEM], apply() {} }),
}

/**
 * Keeps status, time and initiator in step. The time comes from the event and not from the clock,
 * so applying the same event again gives the same state.
 */
function changeStatus(bag: JuteBag, status: JuteBagStatus, { occurredAt, initiatedBy }: EntityEventMetadata) {
  bag.status = status
  bag.statusChangedAt = occurredAt
  bag.statusChangedBy = initiatedBy
}
