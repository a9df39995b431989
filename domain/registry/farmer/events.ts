/*
 * Defines what can happen to a farmer: for each event, who may record it, the shape of its
 * payload, the condition on the farmer's state and the change it makes. Conditions are put
 * together from the ensure methods of the farmer, and changes write to its fields directly or
 * through its helpers. An apply that has to build a value returns the failed Result before it
 * assigns, so a bad value leaves the farmer untouched. Times come from the event's metadata and
 * not from the clock, so applying the same event again gives the same state.
 */
import {
  combine,
  dateTimeFromISO,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EventTable,
  eventOf,
  ifDefined,
  phoneNumber,
  RFID_TAG_STATUS_FAILED,
  RFID_TAG_STATUS_OK,
  USER_ROLE_ACCOUNTANT,
  USER_ROLE_DRIVER,
  USER_ROLE_FARMER_RELATIONS,
  USER_ROLE_FIELD_AGENT,
  USER_ROLE_WAREHOUSE_OPERATOR,
  userRoles,
} from '@/domain/kernel'
import type { Farmer } from './Farmer'
import { FullName } from './FullName'
import { NationalId } from './NationalId'
import {
  FarmerBirthDateUpdatedSchema,
  FarmerBlockedSchema,
  FarmerContractSignedSchema,
  FarmerDeactivatedSchema,
  FarmerNameUpdatedSchema,
  FarmerNationalIdUpdatedSchema,
  FarmerNotesUpdatedSchema,
  FarmerOnboardedSchema,
  FarmerPaymentMethodChangedSchema,
  FarmerPhoneNumberChangedSchema,
  FarmerPhotoUpdatedSchema,
  FarmerRegisteredSchema,
} from './payloads'
import { confirmedPaymentMethod, paymentMethod } from './paymentMethod'
import { applyRegistration } from './registration'
import {
  FARMER_STATUS_ACTIVE,
  FARMER_STATUS_BLOCKED,
  FARMER_STATUS_INACTIVE,
  FARMER_STATUS_PENDING,
  FARMER_TYPE_FARMER,
} from './vocabulary'

const managers = userRoles(USER_ROLE_FIELD_AGENT, USER_ROLE_FARMER_RELATIONS)
/**
 * Accountants may change and confirm payment methods, but get no other farmer event.
 */
const payers = userRoles(managers, USER_ROLE_ACCOUNTANT)

const event = eventOf<Farmer>()

/**
 * Shared by the updated and the removed event below, which therefore have the same roles, payload
 * and effect.
 */
const photoUpdated = event({
  kind: ENTITY_CHANGED_EVENT,
  allowRoles: managers,
  schema: FarmerPhotoUpdatedSchema,
  validate: farmer => farmer.ensureIsNotBlocked(),
  apply: (farmer, { payload }) => {
    // A payload without photoId clears the photo, which is how a removal works.
    farmer.photoId = payload.photoId
  },
})

/**
 * The keys are the event names, and stored events refer to them, so renaming one would leave its
 * stored events without a definition.
 */
export const farmerEvents: EventTable<Farmer> = {
  FarmerRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: managers,
    schema: FarmerRegisteredSchema,
    // Passes on the Result, so a registration with a wrong value fails instead of giving a
    // half-filled farmer.
    apply: (farmer, { payload, metadata }) => applyRegistration(farmer, payload, metadata.occurredAt),
  }),
  FarmerPhoneNumberChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    schema: FarmerPhoneNumberChangedSchema,
    validate: farmer => farmer.ensureIsNotBlocked(),
    apply: (farmer, { payload, metadata: { occurredAt } }) => {
      const phone = phoneNumber(payload.phoneNumber)
      if (phone.isErr()) return phone
      // The old confirmation is not carried over: the new number is confirmed only when the
      // payload says so, and then as of the event's time.
      farmer.phoneNumber = payload.confirmed ? phone.value.confirm(occurredAt) : phone.value
      // Must come after the assignment, since the check reads the new number. An active grower
      // given an unconfirmed number becomes inactive here, with that as the reason.
      farmer.deactivateOnActiveConditionsMismatch(occurredAt)
    },
  }),
  FarmerPhoneNumberConfirmed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    validate: farmer => farmer.ensureIsNotBlocked(),
    // Confirming can only help the activation conditions, so no mismatch check is needed. An
    // inactive farmer is not made active by it; that takes FarmerActivated.
    apply: (farmer, { metadata }) => {
      farmer.phoneNumber = farmer.phoneNumber.confirm(metadata.occurredAt)
    },
  }),
  FarmerBirthDateUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    schema: FarmerBirthDateUpdatedSchema,
    apply: (farmer, { payload }) => {
      // A payload without a date gives undefined, which clears the stored one.
      const birthDate = ifDefined(payload.birthDate, dateTimeFromISO)
      if (birthDate.isErr()) return birthDate
      farmer.birthDate = birthDate.value
    },
  }),
  FarmerPaymentMethodChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: payers,
    schema: FarmerPaymentMethodChangedSchema,
    validate: farmer => combine(farmer.ensureIsNotBlocked(), farmer.ensureTypeIs(FARMER_TYPE_FARMER)),
    apply: (farmer, { payload, metadata: { occurredAt } }) => {
      const method = paymentMethod(farmer, payload, occurredAt)
      if (method.isErr()) return method
      // Undefined when the payload is empty. The check on the next line then finds no method and
      // deactivates an active grower.
      farmer.paymentMethod = method.value
      farmer.deactivateOnActiveConditionsMismatch(occurredAt)
    },
  }),
  FarmerPaymentMethodConfirmed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: payers,
    // The last condition makes sure there is a method to confirm, which confirmedPaymentMethod
    // needs.
    validate: farmer =>
      combine(
        farmer.ensureIsNotBlocked(),
        farmer.ensureTypeIs(FARMER_TYPE_FARMER),
        farmer.ensurePaymentMethodIsConfigured(),
      ),
    apply: (farmer, { metadata }) => {
      const method = confirmedPaymentMethod(farmer, metadata.occurredAt)
      if (method.isErr()) return method
      farmer.paymentMethod = method.value
    },
  }),
  FarmerNameUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    schema: FarmerNameUpdatedSchema,
    apply: (farmer, { payload }) => {
      const name = FullName.construct(payload.name)
      if (name.isErr()) return name
      farmer.name = name.value
    },
  }),
  FarmerOnboarded: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    schema: FarmerOnboardedSchema,
    // Type is checked on its own because ensureCanActivate succeeds for a representative, who
    // would otherwise be onboarded too.
    validate: farmer =>
      combine(
        farmer.ensureStatusIs(FARMER_STATUS_PENDING),
        farmer.ensureTypeIs(FARMER_TYPE_FARMER),
        farmer.ensureCanActivate(),
      ),
    apply: (farmer, { payload, metadata }) => {
      // This time outlives later status changes and is what statusWhenUnblocked and contract
      // signing look at.
      farmer.onboardedAt = metadata.occurredAt
      farmer.status = FARMER_STATUS_ACTIVE
      // Absent or empty notes keep the existing ones, unlike FarmerNotesUpdated, where absent
      // notes clear them.
      farmer.notes = payload.notes || farmer.notes
    },
  }),
  FarmerContractSigned: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    schema: FarmerContractSignedSchema,
    validate: farmer => farmer.ensureCanSignContract(),
    apply: (farmer, { payload, metadata }) => {
      farmer.contractSignedAt = metadata.occurredAt
      farmer.notes = payload.notes || farmer.notes
    },
  }),
  FarmerActivated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    // The conditions are checked again because phone or payment data may have changed while the
    // farmer was inactive.
    validate: farmer => combine(farmer.ensureStatusIs(FARMER_STATUS_INACTIVE), farmer.ensureCanActivate()),
    apply: farmer => {
      farmer.status = FARMER_STATUS_ACTIVE
      farmer.deactivatedAt = undefined
      farmer.deactivationReason = undefined
    },
  }),
  FarmerDeactivated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    schema: FarmerDeactivatedSchema,
    validate: farmer => farmer.ensureStatusIs(FARMER_STATUS_ACTIVE),
    // A deactivation without a reason is stored with an empty one.
    apply: (farmer, { payload, metadata }) => farmer.deactivateAt(metadata.occurredAt, payload.reason ?? ''),
  }),
  FarmerBlocked: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    schema: FarmerBlockedSchema,
    // Lists each status except blocked, so a second block cannot overwrite the reason and time of
    // the first.
    validate: farmer => farmer.ensureStatusIs(FARMER_STATUS_PENDING, FARMER_STATUS_ACTIVE, FARMER_STATUS_INACTIVE),
    apply: (farmer, { payload, metadata }) => {
      farmer.status = FARMER_STATUS_BLOCKED
      farmer.deactivatedAt = metadata.occurredAt
      farmer.blockReason = payload.reason
    },
  }),
  FarmerUnblocked: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    validate: farmer => farmer.ensureStatusIs(FARMER_STATUS_BLOCKED),
    apply: farmer => {
      // May give pending, active or inactive, depending on onboarding and on the conditions as
      // they are now.
      farmer.status = farmer.statusWhenUnblocked()
      farmer.deactivatedAt = undefined
      farmer.blockReason = undefined
    },
  }),
  FarmerNotesUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    schema: FarmerNotesUpdatedSchema,
    apply: (farmer, { payload }) => {
      farmer.notes = payload.notes ?? ''
    },
  }),
  FarmerPhotoUpdated: photoUpdated,
  // Nothing here records it, but stored and exchanged events may hold it.
  FarmerPhotoRemoved: photoUpdated,
  FarmerNationalIdUpdated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: managers,
    schema: FarmerNationalIdUpdatedSchema,
    validate: farmer => farmer.ensureIsNotBlocked(),
    apply: (farmer, { payload }) => {
      // An absent ID clears the stored one; one that is present must pass NationalId's own check.
      const nationalId = ifDefined(payload.nationalId, NationalId.fromString)
      if (nationalId.isErr()) return nationalId
      farmer.nationalId = nationalId.value
    },
  }),
  FarmerRfidTagDamaged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: userRoles(USER_ROLE_DRIVER, managers),
    // A pending tag has not been written yet and so cannot be damaged. Reporting a failed tag
    // again is accepted and changes nothing.
    validate: farmer => farmer.ensureRfidTagStatusIn([RFID_TAG_STATUS_OK, RFID_TAG_STATUS_FAILED]),
    apply: farmer => farmer.setRfidTagStatus(RFID_TAG_STATUS_FAILED),
  }),
  FarmerRfidTagWritten: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: userRoles(managers, USER_ROLE_WAREHOUSE_OPERATOR),
    // Has no condition on the tag's status, so it serves the first writing as well as the
    // rewriting of a failed tag.
    apply: farmer => farmer.setRfidTagStatus(RFID_TAG_STATUS_OK),
  }),
  FarmerDeleted: event({
    kind: ENTITY_DELETED_EVENT,
    allowRoles: managers,
    // No field changes; the event's kind alone expresses the deletion.
    apply: () => {},
  }),
}
