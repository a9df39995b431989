import { EntityId } from './entityId'

/** The tenant and the facility that an entity belongs to. */
export interface FullEntityIdContext {
  tenantId: EntityId
  facilityId: EntityId
}

export interface FullEntityId extends FullEntityIdContext {
  entityType: string
  entityId: EntityId
}

/** Makes the full ids of one entity type. */
export function FullEntityId(entityType: string) {
  return (entityId: EntityId, { tenantId, facilityId }: FullEntityIdContext): FullEntityId => ({
    entityType,
    entityId,
    tenantId,
    facilityId,
  })
}

// What the handset names but never records events of.
export const E_REGION = 'Region'
export const E_FACILITY = 'Facility'
export const E_TENANT = 'Tenant'
export const E_USER = 'User'

export type RegionId = EntityId
export const RegionId = EntityId()
export type FacilityId = EntityId
export const FacilityId = EntityId()
export type TenantId = EntityId
export const TenantId = EntityId()
export type UserId = EntityId
export const UserId = EntityId()
