/*
 * Names the village entity, its ids and the roles that may cause its events. `VillageId` is both a
 * type and a value.
 */
import {
  EntityId,
  FullEntityId,
  USER_ROLE_ADMIN,
  USER_ROLE_FARMER_RELATIONS,
  USER_ROLE_SUPERADMIN,
  userRoles,
} from '@/domain/kernel'

export const E_VILLAGE = 'Village'
export type VillageId = EntityId
export const VillageId = EntityId()
export const FullVillageId = FullEntityId(E_VILLAGE)

export const VillageManagementUserRoles = userRoles(USER_ROLE_SUPERADMIN, USER_ROLE_ADMIN, USER_ROLE_FARMER_RELATIONS)
