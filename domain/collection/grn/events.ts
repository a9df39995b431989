/*
 * Sets the rules for each event of a note: who may record it, what its payload looks like, which
 * state it needs and what it changes. `validate` compares the event with the note's present state,
 * and `apply` writes the fields. The payment events form a small state machine on `grn.payment`,
 * where the check before each step keeps a note from being paid twice.
 */
import {
  ENTITY_ARCHIVED_EVENT,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  type EventTable,
  entityManager,
  err,
  eventOf,
  ok,
  USER_ROLE_ACCOUNTANT,
  USER_ROLE_DRIVER,
  USER_ROLE_FARMER_RELATIONS,
  USER_ROLE_FIELD_AGENT,
  USER_ROLE_SYSTEM,
} from '@/domain/kernel'
import { GrnWithoutSignatureRequiresManualNumber, GrnWithSignatureCannotHaveManualNumber } from './errors'
import type { Grn } from './Grn'
import {
  GrnPaymentFailedSchema,
  GrnPaymentInitiatedSchema,
  GrnPaymentSucceededSchema,
  GrnSignedSchema,
} from './payloads'
import {
  GRN_PAYMENT_STATUS_FAILED,
  GRN_PAYMENT_STATUS_PENDING,
  GRN_PAYMENT_STATUS_SUCCESS,
  GRN_PAYMENT_STATUS_UNPAID,
} from './vocabulary'

const event = eventOf<Grn>()

export const grnEvents: EventTable<Grn> = {
  GrnSigned: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: [USER_ROLE_DRIVER, USER_ROLE_FIELD_AGENT, USER_ROLE_FARMER_RELATIONS],
    schema: GrnSignedSchema,
    // An empty signature is none.
    validate(grn, { payload: { signature, manualNumber } }) {
      if (!signature && !manualNumber) return err(new GrnWithoutSignatureRequiresManualNumber(grn.id))
      // Together with the line above this leaves exactly one of the two, on which `isManualGrn`
      // relies.
      if (signature && manualNumber) return err(new GrnWithSignatureCannotHaveManualNumber(grn.id, manualNumber))
      return ok()
    },
    apply(grn, { payload, metadata }) {
      // The price is converted first, because it is the step that can fail: on an error no field
      // of the note has been touched yet.
      const price = entityManager()
        .getFacility(grn.facilityId)
        .andThen(facility => facility.money.fromFloat(payload.pricePerDryKg))
      if (price.isErr()) return price
      grn.farmerId = payload.farmerId
      grn.farmerRepresentativeId = payload.farmerRepresentativeId
      grn.pricePerDryKg = price.value
      // Stores an empty signature as `undefined`, so that later readers need to know just one form
      // of "none".
      grn.signature = payload.signature || undefined
      grn.manualNumber = payload.manualNumber
      grn.signedAt = metadata.occurredAt
      grn.isPaid = false
    },
  }),
  GrnPaymentInitiated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: [USER_ROLE_ACCOUNTANT],
    schema: GrnPaymentInitiatedSchema,
    // Pending is excluded so that two payments cannot run side by side, and success so that a paid
    // note is not paid again.
    validate: grn => grn.ensurePaymentStatus([GRN_PAYMENT_STATUS_UNPAID, GRN_PAYMENT_STATUS_FAILED]),
    apply(grn, { payload, metadata }) {
      // The method is kept apart from whatever else the payment method carries, which becomes the
      // credentials.
      const { method, ...credentials } = payload.paymentMethod
      grn.payment = {
        method,
        credentials,
        status: GRN_PAYMENT_STATUS_PENDING,
        statusUpdatedAt: metadata.occurredAt,
        statusUpdatedBy: metadata.initiatedBy,
        statusDescription: payload.statusDescription,
      }
    },
  }),
  GrnPaymentSucceeded: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: [USER_ROLE_ACCOUNTANT],
    schema: GrnPaymentSucceededSchema,
    validate: grn => grn.ensurePaymentStatus([GRN_PAYMENT_STATUS_PENDING]),
    apply: (grn, { payload, metadata }) =>
      grn.updatePaymentStatus(GRN_PAYMENT_STATUS_SUCCESS, payload.statusDescription, metadata).andTee(() => {
        // `andTee` runs only on success, so the note is not marked as paid if there was no payment
        // to update.
        grn.isPaid = true
      }),
  }),
  GrnPaymentFailed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: [USER_ROLE_ACCOUNTANT],
    schema: GrnPaymentFailedSchema,
    // A payment that succeeded cannot be marked as failed afterwards, so `isPaid` needs no
    // resetting here.
    validate: grn => grn.ensurePaymentStatus([GRN_PAYMENT_STATUS_PENDING]),
    apply: (grn, { payload, metadata }) =>
      grn.updatePaymentStatus(GRN_PAYMENT_STATUS_FAILED, payload.statusDescription, metadata),
  }),
  GrnArchived: event({ kind: ENTITY_ARCHIVED_EVENT, allowRoles: [USER_ROLE_SYSTEM], apply() {} }),
}
