/*
 * Declares what can happen to a barrel as a table from event name to rule set: who may cause it,
 * what its payload looks like, what must hold before, and what it changes. The validate functions
 * only question the barrel and combine the answers, while the apply functions change it, largely
 * through the helpers in moves. Contents status, location status and location together steer the
 * cycle. A barrel leaves the facility empty, is filled at a farmer, returns to be checked in,
 * controlled and extracted, and is available again after cleaning. Each step relies on the
 * statuses that an earlier one left.
 */
import {
  combine,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EntityId,
  type EventTable,
  err,
  eventOf,
  ok,
  type Result,
} from '@/domain/kernel'
import type { Barrel } from './Barrel'
import { BARREL_LOCATION_TYPE_FARMER, BarrelLocation } from './BarrelLocation'
import { BarrelWithHarvestCheckedIn } from './checkInWeight'
import { BarrelHarvestIdAlreadyAssigned } from './errors'
import {
  changeContents,
  changeHarvest,
  moveIntoTransit,
  moveToFacility,
  moveToFarmer,
  passQualityControl,
  removeHarvest,
} from './moves'
import * as payloads from './payloads'
import * as roles from './roles'
import {
  BARREL_LOCATION_STATUS_AVAILABLE as AVAILABLE,
  BARREL_LOCATION_STATUS_AWAITING_CHECKIN as AWAITING_CHECKIN,
  BARREL_LOCATION_STATUS_AWAITING_CLEANING as AWAITING_CLEANING,
  BARREL_LOCATION_STATUS_AWAITING_FERMENTATION as AWAITING_FERMENTATION,
  BARREL_LOCATION_STATUS_AWAITING_QUALITY_CONTROL as AWAITING_QUALITY_CONTROL,
  BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FACILITY,
  BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FARMER,
  BARREL_CONTENTS_STATUS_DIRTY as DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY as EMPTY,
  BARREL_CONTENTS_STATUS_FILLED as FILLED,
  BARREL_RFID_TAG_STATUS_FAILED as TAG_FAILED,
  BARREL_RFID_TAG_STATUS_OK as TAG_OK,
  BARREL_RFID_TAG_STATUS_PENDING as TAG_PENDING,
} from './vocabulary'

/**
 * Binds the entity type once, so that entries can take their payload type from their schema. An
 * entry without a schema that reads a payload states the type itself, as BarrelResetToEmpty does,
 * and that type exists at compile time only.
 */
const event = eventOf<Barrel>()

export const barrelEvents: EventTable<Barrel> = {
  // Registration and tag
  BarrelRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: roles.BarrelManagementUserRoles,
    schema: payloads.BarrelRegisteredSchema,
    apply(barrel, { payload, metadata }) {
      barrel.barrelType = payload.barrelType
      barrel.labelNumber = payload.labelNumber
      // A barrel registered without a ready tag stays pending until BarrelRfidTagWritten. Until
      // then it cannot leave the facility, since BarrelPickedUpFromPickupZone asks for a tag that
      // is OK.
      barrel.rfidTagStatus = payload.isRfidTagReady ? TAG_OK : TAG_PENDING
      changeContents(barrel, EMPTY, metadata.occurredAt)
      moveToFacility(barrel, AVAILABLE, metadata)
    },
  }),
  BarrelResetToEmpty: event<{ force?: boolean }>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelAdminUserRoles,
    // Force skips only this check. The harvest is removed in either case, so a forced reset
    // discards the cocoa recorded in the barrel.
    validate: (barrel, { payload }) => (payload.force ? ok() : barrel.ensureHasNoHarvest()),
    apply(barrel, { metadata }) {
      removeHarvest(barrel)
      changeContents(barrel, EMPTY, metadata.occurredAt)
      moveToFacility(barrel, AVAILABLE, metadata)
      // The traces of the last pickup go too, so that the reset barrel does not seem to be still
      // on that trip.
      barrel.pickedUpFrom = undefined
      barrel.pickedUpAt = undefined
    },
  }),
  BarrelRfidTagWritten: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelManagementUserRoles,
    apply(barrel) {
      // Accepts any earlier tag status, so writing a tag also brings a failed one back into use.
      barrel.rfidTagStatus = TAG_OK
    },
  }),
  BarrelRfidTagDamaged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelAllUserRoles,
    // A tag still pending cannot be reported as damaged. One that has already failed can, and the
    // repeated report leaves its status as it was.
    validate: barrel => barrel.ensureStatusIs({ rfidTagStatus: [TAG_OK, TAG_FAILED] }),
    apply(barrel) {
      barrel.rfidTagStatus = TAG_FAILED
    },
  }),
  BarrelDamaged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelAllUserRoles,
    schema: payloads.BarrelDamagedSchema,
    apply(barrel, { payload, metadata }) {
      // The location is copied, so the record keeps the place of the damage when the barrel moves
      // on. A new report replaces the old one, including its time.
      barrel.damageStatus = {
        damageLocation: { ...barrel.location },
        damagedSince: metadata.occurredAt,
        damageDescription: payload.damageDescription ?? '',
      }
    },
  }),
  BarrelDamageFixed: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubAndManagementUserRoles,
    apply(barrel) {
      barrel.damageStatus = undefined
    },
  }),
  BarrelLabelNumberChanged: event<{ labelNumber: string }>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelAdminUserRoles,
    apply(barrel, { payload }) {
      barrel.labelNumber = payload.labelNumber
    },
  }),

  // On the road without harvest
  BarrelPickedUpFromPickupZone: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    // Going out is stricter than coming back: the tag must work and the barrel must be undamaged,
    // empty and available. BarrelPickedUpFromFarmer asks for neither tag nor damage status, so a
    // barrel that broke at the farmer can still be fetched.
    validate: barrel =>
      combine(
        barrel.ensureLocationIs(barrel.currentFacilityLocation()),
        barrel.ensureStatusIs({ locationStatus: [AVAILABLE], contentsStatus: [EMPTY], rfidTagStatus: [TAG_OK] }),
        barrel.ensureIsNotDamaged(),
        barrel.ensureHasNoHarvest(),
        barrel.ensureIsNotEscalated(),
      ),
    apply: (barrel, { metadata }) => moveIntoTransit(barrel, metadata),
  }),
  BarrelHandedToFarmer: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    schema: payloads.BarrelHandedToFarmerSchema,
    // A transit location belongs to a user, so only the one who carries the barrel can hand it
    // over. The status check gets the time of the event rather than the current time, which
    // matters when an event is recorded late.
    validate: (barrel, { metadata }) =>
      combine(
        barrel.ensureLocationIs(BarrelLocation.transit(metadata.initiatedBy)),
        barrel.ensureCanBeHandedToFarmerWithCurrentStatus(metadata.occurredAt),
        barrel.ensureHasNoHarvest(),
      ),
    apply: (barrel, { payload, metadata }) => moveToFarmer(barrel, payload.farmerId, metadata),
  }),
  BarrelPickedUpFromFarmer: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    schema: payloads.BarrelPickedUpFromFarmerSchema,
    validate: (barrel, { payload }) =>
      combine(
        barrel.ensureLocationIs(BarrelLocation.farmer(payload.farmerId)),
        // An empty barrel may come back dirty, a dirty one never clean.
        barrel.ensureStatusIs({ contentsStatus: payload.contentsStatus === DIRTY ? [EMPTY, DIRTY] : [EMPTY] }),
      ),
    apply(barrel, { payload, metadata }) {
      changeContents(barrel, payload.contentsStatus, metadata.occurredAt)
      moveIntoTransit(barrel, metadata)
    },
  }),
  BarrelDeliveredToFacility: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    // The carrier delivers the barrel whatever its contents. The check-in then splits the paths:
    // BarrelWithoutHarvestCheckedIn takes empty and dirty barrels, BarrelWithHarvestCheckedIn
    // filled ones.
    validate: (barrel, { metadata }) => barrel.ensureLocationIs(BarrelLocation.transit(metadata.initiatedBy)),
    apply: (barrel, { metadata }) => moveToFacility(barrel, AWAITING_CHECKIN, metadata),
  }),

  // The harvest at the farmer
  BarrelFilledHarvestIdAssigned: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    schema: payloads.BarrelFilledHarvestIdAssignedSchema,
    // The ID can be assigned once. A second assignment is refused even when it repeats the same
    // ID, unlike at the collection below.
    validate: (barrel, { payload }) =>
      combine(
        ensureFilledAtFarmer(barrel, payload.farmerId),
        barrel.farmHarvestId ? err(new BarrelHarvestIdAlreadyAssigned(barrel.id, barrel.farmHarvestId)) : ok(),
      ),
    apply(barrel, { payload }) {
      barrel.farmHarvestId = payload.farmHarvestId
    },
  }),
  BarrelFilledCollectedFromFarmer: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    schema: payloads.BarrelFilledCollectedFromFarmerSchema,
    // A barrel with no harvest ID yet, or with the same one, passes. One that holds A accepts A
    // and refuses B.
    validate: (barrel, { payload }) =>
      combine(
        ensureFilledAtFarmer(barrel, payload.farmerId),
        barrel.farmHarvestId && barrel.farmHarvestId !== payload.farmHarvestId
          ? err(new BarrelHarvestIdAlreadyAssigned(barrel.id, barrel.farmHarvestId, payload.farmHarvestId))
          : ok(),
      ),
    apply(barrel, { payload, metadata }) {
      // Fills in the ID only if BarrelFilledHarvestIdAssigned has not done so before.
      barrel.farmHarvestId ??= payload.farmHarvestId
      moveIntoTransit(barrel, metadata)
    },
  }),
  BarrelFilledWithHarvest: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    schema: payloads.BarrelFilledWithHarvestSchema,
    // A dirty barrel may be filled as well as an empty one, but not one that still has a harvest
    // on record.
    validate: (barrel, { payload }) =>
      combine(
        barrel.ensureStatusIs({ contentsStatus: [EMPTY, DIRTY] }),
        barrel.ensureLocationIs(BarrelLocation.farmer(payload.farmerId)),
        barrel.ensureHasNoHarvest(),
        barrel.ensureHarvestVolumeIsInRange(payload.volumeInLiters),
      ),
    apply(barrel, { payload, metadata }) {
      // Starts a fresh harvest, so weight, check-in, quality and escalation are absent until later
      // events set them. Without a volume the barrel counts as full: one of 60 litres gets 60,
      // while a payload of 45 gives 45.
      barrel.harvest = {
        pickedUpBy: metadata.initiatedBy,
        farmerId: payload.farmerId,
        plotId: payload.plotId,
        volumeInLiters: payload.volumeInLiters ?? barrel.getVolumeInLitres(),
      }
      changeContents(barrel, FILLED, metadata.occurredAt)
    },
  }),
  BarrelFarmHarvestIdChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubAndQualityControlUserRoles,
    schema: payloads.BarrelFarmHarvestIdChangedSchema,
    // Replaces the ID without comparing it to the old one, so this is the way to change an ID that
    // the assignment and collection events would refuse to overwrite.
    validate: barrel => barrel.ensureHasHarvest(),
    apply(barrel, { payload }) {
      barrel.farmHarvestId = payload.farmHarvestId
    },
  }),
  BarrelHarvestVolumeEstimated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    schema: payloads.BarrelHarvestVolumeEstimatedSchema,
    // The farmer comes from the harvest itself, not from the payload. The location is looked at
    // only if there is a harvest, so a barrel without one reports the missing harvest and no
    // misleading location error.
    validate: (barrel, { payload }) =>
      combine(
        barrel.ensureStatusIs({ contentsStatus: [FILLED] }),
        barrel.ensureHasHarvest().andThen(({ farmerId }) => barrel.ensureLocationIs(BarrelLocation.farmer(farmerId))),
        barrel.ensureHarvestVolumeIsInRange(payload.volumeInLiters),
      ),
    apply: (barrel, { payload }) => changeHarvest(barrel, { volumeInLiters: payload.volumeInLiters }),
  }),
  BarrelHarvestVolumeEstimationCorrected: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldUserRoles,
    schema: payloads.BarrelHarvestVolumeEstimationCorrectedSchema,
    // Makes the same change as BarrelHarvestVolumeEstimated but does not ask for the location, so
    // the volume can still be corrected after the barrel has left the farmer.
    validate: (barrel, { payload }) =>
      combine(
        barrel.ensureStatusIs({ contentsStatus: [FILLED] }),
        barrel.ensureHasHarvest(),
        barrel.ensureHarvestVolumeIsInRange(payload.volumeInLiters),
      ),
    apply: (barrel, { payload }) => changeHarvest(barrel, { volumeInLiters: payload.volumeInLiters }),
  }),

  // Quality
  BarrelHarvestRejectedAtFarmer: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelQualityControlUserRoles,
    schema: payloads.BarrelHarvestRejectedAtFarmerSchema,
    validate: (barrel, { payload }) => ensureFilledAtFarmer(barrel, payload.farmerId),
    // The refused cocoa is taken off the record, but the barrel has held it: it leaves as dirty,
    // not as empty.
    apply(barrel, { metadata }) {
      removeHarvest(barrel)
      changeContents(barrel, DIRTY, metadata.occurredAt)
      moveIntoTransit(barrel, metadata)
    },
  }),
  BarrelHarvestRejectedAfterPickup: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelAdminUserRoles,
    schema: payloads.BarrelHarvestRejectedAfterPickupSchema,
    validate: barrel => combine(barrel.ensureStatusIs({ contentsStatus: [FILLED] }), barrel.ensureHarvestCollected()),
    apply(barrel, { metadata }) {
      removeHarvest(barrel)
      changeContents(barrel, DIRTY, metadata.occurredAt)
      // A barrel that is elsewhere stays where it is. Only one whose location is still a farmer is
      // put into transit, as after a rejection at the farmer.
      if (BarrelLocation.is(BARREL_LOCATION_TYPE_FARMER, barrel.location)) moveIntoTransit(barrel, metadata)
    },
  }),
  BarrelHarvestQualityControlPassedAtFarmer: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelQualityControlUserRoles,
    schema: payloads.BarrelHarvestQualityControlPassedAtFarmerSchema,
    // The location status is left alone here. The result takes effect at check-in, where a harvest
    // that already has its quality skips the control at the facility.
    validate: (barrel, { payload }) =>
      combine(ensureFilledAtFarmer(barrel, payload.farmerId), barrel.ensureQualityControlNeeded()),
    apply: (barrel, { payload, metadata }) =>
      passQualityControl(barrel, BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FARMER, payload, metadata),
  }),
  BarrelHarvestQualityControlPassedAtFacility: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelQualityControlUserRoles,
    schema: payloads.BarrelHarvestQualityControlPassedAtFacilitySchema,
    // The harvest must have been collected and weighed first. The location status asked for is the
    // one that BarrelWithHarvestCheckedIn sets when no quality is on record.
    validate: barrel =>
      combine(
        barrel.ensureLocationIs(barrel.currentFacilityLocation()),
        barrel.ensureStatusIs({ contentsStatus: [FILLED], locationStatus: [AWAITING_QUALITY_CONTROL] }),
        barrel.ensureHarvestCollected(),
        barrel.ensureHarvestWeighed(),
        barrel.ensureQualityControlNeeded(),
      ),
    apply(barrel, { payload, metadata }) {
      passQualityControl(barrel, BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FACILITY, payload, metadata)
      barrel.locationStatus = AWAITING_FERMENTATION
    },
  }),
  BarrelHarvestEscalated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelFieldAndHubUserRoles,
    schema: payloads.BarrelHarvestEscalatedSchema,
    // One escalation can be open at a time. It has to be ended by BarrelHarvestDeescalated before
    // the harvest can be escalated again.
    validate: barrel =>
      combine(
        barrel.ensureStatusIs({ contentsStatus: [FILLED] }),
        barrel.ensureHasHarvest(),
        barrel.ensureIsNotEscalated(),
      ),
    apply(barrel, { payload, metadata }) {
      // The types and the location are copied, so later changes to the payload's list or to the
      // barrel's place do not reach the record.
      changeHarvest(barrel, {
        escalationStatus: {
          escalatedAt: metadata.occurredAt,
          escalatedBy: metadata.initiatedBy,
          escalationTypes: [...payload.types],
          escalationLocation: { ...barrel.location },
          reason: payload.reason,
        },
      })
    },
  }),
  BarrelHarvestDeescalated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelSupervisorRoles,
    validate: barrel =>
      combine(
        barrel.ensureStatusIs({ contentsStatus: [FILLED] }),
        barrel.ensureHasHarvest(),
        barrel.ensureIsEscalated(),
      ),
    apply(barrel) {
      // The key is passed with an explicit undefined to clear the escalation, while the other
      // harvest fields are not mentioned.
      changeHarvest(barrel, { escalationStatus: undefined })
      barrel.locationStatus = AWAITING_FERMENTATION
    },
  }),

  // At the facility
  BarrelWithoutHarvestCheckedIn: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubUserRoles,
    schema: payloads.BarrelWithoutHarvestCheckedInSchema,
    validate: barrel =>
      combine(
        barrel.ensureLocationIs(barrel.currentFacilityLocation()),
        barrel.ensureStatusIs({ contentsStatus: [EMPTY, DIRTY], locationStatus: [AWAITING_CHECKIN] }),
      ),
    apply(barrel, { payload, metadata }) {
      // The contents must change before the next line, which chooses the location status from
      // them. Without a contents status in the payload the present one stands: a dirty barrel then
      // awaits cleaning and an empty one is available.
      changeContents(barrel, payload.contentsStatus ?? barrel.contentsStatus, metadata.occurredAt)
      barrel.locationStatus = barrel.contentsStatus === DIRTY ? AWAITING_CLEANING : AVAILABLE
    },
  }),
  BarrelWithHarvestCheckedIn: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubUserRoles,
    schema: payloads.BarrelWithHarvestCheckedInSchema,
    // The net weight is calculated here only for its error, so that an impossible weighing is
    // refused along with the other broken rules. Its value is not used.
    validate: (barrel, { payload }) =>
      combine(
        barrel.ensureLocationIs(barrel.currentFacilityLocation()),
        barrel.ensureStatusIs({ contentsStatus: [FILLED], locationStatus: [AWAITING_CHECKIN] }),
        barrel.ensureHarvestCollected(),
        BarrelWithHarvestCheckedIn.calcNetWeight(barrel, payload),
      ),
    apply(barrel, { payload, metadata }) {
      // Calculated again because validate hands no value on. The error branch returns the failure
      // as the result of apply, and it also lets TypeScript accept netWeight.value below.
      const netWeight = BarrelWithHarvestCheckedIn.calcNetWeight(barrel, payload)
      if (netWeight.isErr()) return netWeight
      changeHarvest(barrel, {
        weightInGrams: netWeight.value,
        checkedInAt: metadata.occurredAt,
        checkedInBy: metadata.initiatedBy,
      })
      // A harvest that passed its control at the farmer goes straight on to wait for fermentation.
      // Any other waits for BarrelHarvestQualityControlPassedAtFacility.
      barrel.locationStatus = barrel.harvest?.quality ? AWAITING_FERMENTATION : AWAITING_QUALITY_CONTROL
    },
  }),
  BarrelCleanedAtFacility: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: roles.BarrelHubUserRoles,
    // The status asked for is left by an extraction or by the check-in of a dirty barrel.
    validate: barrel =>
      combine(
        barrel.ensureLocationIs(barrel.currentFacilityLocation()),
        barrel.ensureStatusIs({ contentsStatus: [DIRTY], locationStatus: [AWAITING_CLEANING] }),
      ),
    apply(barrel, { metadata }) {
      removeHarvest(barrel)
      changeContents(barrel, EMPTY, metadata.occurredAt)
      barrel.locationStatus = AVAILABLE
    },
  }),
  BarrelHarvestExtracted: event({
    kind: ENTITY_CHANGED_EVENT,
    // Whatever others have said of the cocoa that came with this pickup: it is in the tumbler.
    needs: ['pickedUpAt'],
    allowRoles: roles.BarrelHubUserRoles,
    // The location status is not asked for, because the cocoa is out of the barrel whichever step
    // it was waiting for.
    validate: barrel =>
      combine(
        barrel.ensureLocationIs(barrel.currentFacilityLocation()),
        barrel.ensureHasHarvest(),
        barrel.ensureStatusIs({ contentsStatus: [FILLED] }),
      ),
    apply(barrel, { metadata }) {
      removeHarvest(barrel)
      changeContents(barrel, DIRTY, metadata.occurredAt)
      // Leads to BarrelCleanedAtFacility, which accepts only dirty barrels with this location
      // status.
      barrel.locationStatus = AWAITING_CLEANING
    },
  }),
  BarrelDeleted: event({
    kind: ENTITY_DELETED_EVENT,
    allowRoles: roles.BarrelManagementUserRoles,
    // No field changes: the deletion is expressed by the event kind alone.
    apply() {},
  }),
}

/**
 * Shared by the events that act on a full barrel standing at a farmer. The farmer is matched
 * twice, against the location and against the harvest, so a barrel at this farmer with another
 * farmer's cocoa is refused. The plot is not compared. Callers use only success or failure, hence
 * the unknown value.
 */
function ensureFilledAtFarmer(barrel: Barrel, farmerId: EntityId): Result<unknown> {
  return combine(
    barrel.ensureStatusIs({ contentsStatus: [FILLED] }),
    barrel.ensureLocationIs(BarrelLocation.farmer(farmerId)),
    barrel.ensureHasHarvestFrom(farmerId),
  )
}
