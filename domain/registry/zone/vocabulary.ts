/*
 * Names the zone entity, its ids and the roles that may cause its events. `ZoneId` is both a type
 * and a value.
 */
import {
  EntityId,
  FullEntityId,
  USER_ROLE_ADMIN,
  USER_ROLE_FARMER_RELATIONS,
  USER_ROLE_SUPERADMIN,
  userRoles,
} from '@/domain/kernel'

export const E_ZONE = 'Zone'
export type ZoneId = EntityId
export const ZoneId = EntityId()
export const FullZoneId = FullEntityId(E_ZONE)

export const ZoneManagementUserRoles = userRoles(USER_ROLE_SUPERADMIN, USER_ROLE_ADMIN, USER_ROLE_FARMER_RELATIONS)
