/*
 * The fixed words for a barrel's contents, place, tag, weighing, quality control and escalation.
 * Each group has constants, mostly gathered in a readonly list from which the union type is
 * derived, so a value added to the list reaches the type as well. The lists also exist at run
 * time, where the payload schemas build their enums from them.
 */
import {
  CDuration,
  RFID_TAG_STATUS_FAILED,
  RFID_TAG_STATUS_OK,
  RFID_TAG_STATUS_PENDING,
  RfidTagStatuses,
} from '@/domain/kernel'

export const BARREL_CONTENTS_STATUS_EMPTY = 'empty'
/** Emptied, but not cleaned yet. */
export const BARREL_CONTENTS_STATUS_DIRTY = 'dirty'
export const BARREL_CONTENTS_STATUS_FILLED = 'filled'
/**
 * Without "as const" the elements would widen to string, and the type below would admit any text.
 */
export const BarrelContentsStatuses = [
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_FILLED,
] as const
export type BarrelContentsStatus = (typeof BarrelContentsStatuses)[number]

/** A barrel that has been dirty for this long may no longer be handed to a farmer. */
export const BarrelDirtyTimeout = CDuration.fromObject({ hours: 8 })

export const BARREL_LOCATION_STATUS_AVAILABLE = 'available'
export const BARREL_LOCATION_STATUS_AWAITING_CHECKIN = 'awaiting-checkin'
export const BARREL_LOCATION_STATUS_AWAITING_CLEANING = 'awaiting-cleaning'
/** At a farmer or in somebody's car. */
export const BARREL_LOCATION_STATUS_OUTSIDE = 'outside'
export const BARREL_LOCATION_STATUS_AWAITING_FERMENTATION = 'awaiting-fermentation'
export const BARREL_LOCATION_STATUS_AWAITING_QUALITY_CONTROL = 'awaiting-quality-control'
/**
 * Kept apart from the full list so that moveToFacility can demand one of these and the compiler
 * refuses 'outside'.
 */
export const BarrelLocationStatusesAtFacility = [
  BARREL_LOCATION_STATUS_AVAILABLE,
  BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
  BARREL_LOCATION_STATUS_AWAITING_CLEANING,
  BARREL_LOCATION_STATUS_AWAITING_FERMENTATION,
  BARREL_LOCATION_STATUS_AWAITING_QUALITY_CONTROL,
] as const
/**
 * Extends the facility list, so a status added there is admitted here without a second edit.
 */
export const BarrelLocationStatuses = [...BarrelLocationStatusesAtFacility, BARREL_LOCATION_STATUS_OUTSIDE] as const
export type BarrelLocationStatusAtFacility = (typeof BarrelLocationStatusesAtFacility)[number]
export type BarrelLocationStatus = (typeof BarrelLocationStatuses)[number]

/**
 * The tag statuses are the kernel's own values under barrel names, so the two can't drift apart.
 */
export const BARREL_RFID_TAG_STATUS_OK = RFID_TAG_STATUS_OK
export const BARREL_RFID_TAG_STATUS_FAILED = RFID_TAG_STATUS_FAILED
export const BARREL_RFID_TAG_STATUS_PENDING = RFID_TAG_STATUS_PENDING
export const BarrelRfidTagStatuses = RfidTagStatuses
export type BarrelRfidTagStatus = (typeof BarrelRfidTagStatuses)[number]

/** The statuses that a rule can ask for. */
export const BarrelStatusMismatchFields = ['locationStatus', 'contentsStatus', 'rfidTagStatus'] as const
/**
 * Adding a field name to the list widens this type, and with it the keys that
 * ExpectedBarrelStatuses accepts.
 */
export type BarrelStatusField = (typeof BarrelStatusMismatchFields)[number]
/**
 * Must have a property for each name in BarrelStatusMismatchFields: the mapped type below looks
 * its values up here, and a missing one fails to compile. All are optional, which is why that type
 * strips undefined from the values.
 */
export interface BarrelStatuses {
  locationStatus?: BarrelLocationStatus
  contentsStatus?: BarrelContentsStatus
  rfidTagStatus?: BarrelRfidTagStatus
}
/** The admitted values of each status that matters. */
export type ExpectedBarrelStatuses = { [F in BarrelStatusField]?: readonly NonNullable<BarrelStatuses[F]>[] }

/**
 * The harvest alone, without the barrel.
 */
export const BARREL_HARVEST_WEIGHT_TYPE_NET = 'net'
/** Barrel and harvest together. */
export const BARREL_HARVEST_WEIGHT_TYPE_GROSS = 'gross'

export const BARREL_HARVEST_QUALITY_CONTROL_STATUS_GOOD = 'good'
export const BARREL_HARVEST_QUALITY_CONTROL_STATUS_FAIR = 'fair'
export const BARREL_HARVEST_QUALITY_CONTROL_STATUS_REJECTED = 'rejected'
/**
 * The passing results form a list of their own, which the payload schemas use to keep a rejection
 * out of a "passed" event.
 */
export const BarrelHarvestStatusQualityControlPassedStatuses = [
  BARREL_HARVEST_QUALITY_CONTROL_STATUS_GOOD,
  BARREL_HARVEST_QUALITY_CONTROL_STATUS_FAIR,
] as const
export const BarrelHarvestStatusQualityControlStatuses = [
  ...BarrelHarvestStatusQualityControlPassedStatuses,
  BARREL_HARVEST_QUALITY_CONTROL_STATUS_REJECTED,
] as const
/**
 * passQualityControl takes this narrower type, so 'rejected' can't be written as a pass.
 */
export type BarrelHarvestQualityControlPassedStatus = (typeof BarrelHarvestStatusQualityControlPassedStatuses)[number]
export type BarrelHarvestQualityControlStatus = (typeof BarrelHarvestStatusQualityControlStatuses)[number]

/**
 * Tells where the control took place; it is stored with the result in the harvest's quality.
 */
export const BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FARMER = 'farmer'
export const BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FACILITY = 'facility'
export const BarrelHarvestQualityControlLocations = [
  BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FARMER,
  BARREL_HARVEST_QUALITY_CONTROL_LOCATION_FACILITY,
] as const
export type BarrelHarvestQualityControlLocation = (typeof BarrelHarvestQualityControlLocations)[number]

export const BARREL_ESCALATION_TYPE_DAMAGED_BARREL = 'damaged-barrel'
export const BARREL_ESCALATION_TYPE_LOW_HARVEST_QUALITY = 'low-harvest-quality'
/**
 * An escalation may name several of these, or none, since its payload holds an array.
 */
export const BarrelEscalationTypes = [
  BARREL_ESCALATION_TYPE_DAMAGED_BARREL,
  BARREL_ESCALATION_TYPE_LOW_HARVEST_QUALITY,
] as const
export type BarrelEscalationType = (typeof BarrelEscalationTypes)[number]
