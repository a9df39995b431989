/*
 * Defines the identity, the types and the user roles of jute bag storages as plain constants. The
 * list of types is the source of the union type, and further lists sort the same types by what
 * they allow.
 */
import {
  EntityId,
  FullEntityId,
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
  userRoles,
} from '@/domain/kernel'

export const E_JUTE_BAGS_STORAGE = 'JuteBagsStorage'
export type JuteBagsStorageId = EntityId
export const JuteBagsStorageId = EntityId()
export const FullJuteBagsStorageId = FullEntityId(E_JUTE_BAGS_STORAGE)

export const JUTE_BAGS_STORAGE_TYPE_COCOON = 'cocoon'
export const JUTE_BAGS_STORAGE_TYPE_PALLET = 'pallet'
export const JUTE_BAGS_STORAGE_TYPE_GRID_CELL = 'grid-cell'
/**
 * "as const" keeps the literal values; without it the union below would widen to string.
 */
export const JuteBagsStorageTypes = [
  JUTE_BAGS_STORAGE_TYPE_COCOON,
  JUTE_BAGS_STORAGE_TYPE_PALLET,
  JUTE_BAGS_STORAGE_TYPE_GRID_CELL,
] as const
export type JuteBagsStorageType = (typeof JuteBagsStorageTypes)[number]

/**
 * This list and the next split the types between them, but the compiler does not check that. A new
 * type has to be entered by hand, or it counts as having no limit.
 */
export const JuteBagsStorageTypesWithLimitedCapacity: readonly JuteBagsStorageType[] = [JUTE_BAGS_STORAGE_TYPE_COCOON]
export const JuteBagsStorageTypesWithUnlimitedCapacity: readonly JuteBagsStorageType[] = [
  JUTE_BAGS_STORAGE_TYPE_PALLET,
  JUTE_BAGS_STORAGE_TYPE_GRID_CELL,
]
export const JuteBagsStorageTypesAllowingUnsealedBags: readonly JuteBagsStorageType[] = [
  JUTE_BAGS_STORAGE_TYPE_GRID_CELL,
]

export const juteBagsStorageTypeHasCapacityLimit = (type: JuteBagsStorageType): boolean =>
  JuteBagsStorageTypesWithLimitedCapacity.includes(type)

export const JuteBagsStorageManagementUserRoles = userRoles(USER_ROLE_WAREHOUSE_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const JuteBagsStorageHubUserRoles = userRoles(USER_ROLE_HUB_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const JuteBagsStorageHubAndManagementUserRoles = userRoles(
  JuteBagsStorageHubUserRoles,
  JuteBagsStorageManagementUserRoles,
)
