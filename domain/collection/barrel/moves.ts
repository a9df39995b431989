/*
 * Changes a barrel in place: its location, its contents status and the harvest it carries. The
 * three exported moves differ in target and status and share one private function, which stamps
 * time and user from the event. Contents and harvest have separate functions, so an event that
 * empties a barrel must combine them.
 */
import type { CDateTime, EntityEventMetadata, EntityId } from '@/domain/kernel'
import type { Barrel } from './Barrel'
import { BARREL_LOCATION_TYPE_TRANSIT, BarrelLocation } from './BarrelLocation'
import type { BarrelHarvest } from './contents'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_LOCATION_STATUS_OUTSIDE,
  type BarrelContentsStatus,
  type BarrelHarvestQualityControlLocation,
  type BarrelHarvestQualityControlPassedStatus,
  type BarrelLocationStatus,
  type BarrelLocationStatusAtFacility,
} from './vocabulary'

// How events move a barrel and change what is in it. Only the effects of the event table call these.

export function moveIntoTransit(barrel: Barrel, by: EntityEventMetadata) {
  move(barrel, BarrelLocation.transit(by.initiatedBy), BARREL_LOCATION_STATUS_OUTSIDE, by)
}

export function moveToFarmer(barrel: Barrel, farmerId: EntityId, by: EntityEventMetadata) {
  move(barrel, BarrelLocation.farmer(farmerId), BARREL_LOCATION_STATUS_OUTSIDE, by)
}

/**
 * The status type leaves out 'outside', so a barrel at a facility can't be marked as being on the
 * road.
 */
export function moveToFacility(barrel: Barrel, status: BarrelLocationStatusAtFacility, by: EntityEventMetadata) {
  move(barrel, barrel.currentFacilityLocation(), status, by)
}

function move(barrel: Barrel, to: BarrelLocation, status: BarrelLocationStatus, by: EntityEventMetadata) {
  // Read before the location is overwritten below, or the old place would be lost.
  const isInTransit = BarrelLocation.is(BARREL_LOCATION_TYPE_TRANSIT, barrel.location)
  // A barrel that changes cars keeps the place that it came from.
  if (barrel.location && BarrelLocation.is(BARREL_LOCATION_TYPE_TRANSIT, to) && !isInTransit) {
    // From farmer to car A to car B, all three pick-up fields stay as they were set on entering
    // car A, while the change stamps below move on to car B.
    barrel.pickedUpFrom = { ...barrel.location }
    barrel.pickedUpAt = by.occurredAt
    barrel.pickedUpBy = by.initiatedBy
  }
  barrel.location = to
  barrel.locationStatus = status
  barrel.locationChangedAt = by.occurredAt
  barrel.locationChangedBy = by.initiatedBy
}

/** A barrel that stays dirty keeps the time since which it is. */
export function changeContents(barrel: Barrel, status: BarrelContentsStatus, at: CDateTime) {
  // Dirty at 8:00 and dirty again at 10:00 leaves dirtySince at 8:00.
  if (barrel.contentsStatus === status) return
  barrel.contentsStatus = status
  barrel.dirtySince = status === BARREL_CONTENTS_STATUS_DIRTY ? at : undefined
}

export function changeHarvest(barrel: Barrel, changes: Partial<BarrelHarvest>) {
  // Without a harvest this does nothing and reports nothing. The merge is shallow: a nested object
  // such as quality is replaced whole.
  if (barrel.harvest) barrel.harvest = { ...barrel.harvest, ...changes }
}

export function passQualityControl(
  barrel: Barrel,
  qualityControlLocation: BarrelHarvestQualityControlLocation,
  { status, note = '' }: { status: BarrelHarvestQualityControlPassedStatus; note?: string },
  { initiatedBy }: EntityEventMetadata,
) {
  changeHarvest(barrel, { quality: { qualityControlLocation, status, verifiedBy: initiatedBy, note } })
}

/**
 * Leaves contentsStatus alone; the caller sets that with changeContents.
 */
export function removeHarvest(barrel: Barrel) {
  barrel.harvest = undefined
  barrel.farmHarvestId = undefined
}
