import type { EntityId } from '@/domain/kernel'

export const BARREL_LOCATION_TYPE_FACILITY = 'facility'
export const BARREL_LOCATION_TYPE_FARMER = 'farmer'
export const BARREL_LOCATION_TYPE_TRANSIT = 'transit'
export const BarrelLocationTypes = [
  BARREL_LOCATION_TYPE_FACILITY,
  BARREL_LOCATION_TYPE_FARMER,
  BARREL_LOCATION_TYPE_TRANSIT,
] as const
export type BarrelLocationType = (typeof BarrelLocationTypes)[number]

/** Where a barrel is: the facility, the farmer, or the user who carries it. A plain record, as queries compare it. */
export interface BarrelLocation {
  type: BarrelLocationType
  id: EntityId
}

const locationOf = (type: BarrelLocationType, id: EntityId): BarrelLocation => ({ type, id })

export const BarrelLocation = Object.assign(locationOf, {
  facility: (facilityId: EntityId) => locationOf(BARREL_LOCATION_TYPE_FACILITY, facilityId),
  farmer: (farmerId: EntityId) => locationOf(BARREL_LOCATION_TYPE_FARMER, farmerId),
  transit: (userId: EntityId) => locationOf(BARREL_LOCATION_TYPE_TRANSIT, userId),
  is: (type: BarrelLocationType, location?: BarrelLocation) => location?.type === type,
})
