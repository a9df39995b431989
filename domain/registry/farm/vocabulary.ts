/*
 * Fixes the type name, ids, land rights and roles that the other farm modules share.
 */
import { EntityId, FullEntityId, USER_ROLE_FARMER_RELATIONS, USER_ROLE_FIELD_AGENT, userRoles } from '@/domain/kernel'

export const E_FARM = 'Farm'
export type FarmId = EntityId
export const FarmId = EntityId()
export const FullFarmId = FullEntityId(E_FARM)

export const FARM_LAND_RIGHT_LEASE = 'lease'
export const FARM_LAND_RIGHT_OWNER = 'owner'
/**
 * The literal types kept by as const feed both FarmLandRight and the zod enum in payloads.
 */
export const FarmLandRights = [FARM_LAND_RIGHT_LEASE, FARM_LAND_RIGHT_OWNER] as const
export type FarmLandRight = (typeof FarmLandRights)[number]

export const FarmManagementUserRoles = userRoles(USER_ROLE_FIELD_AGENT, USER_ROLE_FARMER_RELATIONS)
