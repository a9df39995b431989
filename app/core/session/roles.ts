import {
  USER_ROLE_DRIVER,
  USER_ROLE_FIELD_AGENT,
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  type UserRole,
} from '@/domain/kernel'

/** The roles that work with farmers, and those that work at the hub. Each group has its own screens. */
export const FIELD_USER_ROLES: readonly UserRole[] = [USER_ROLE_FIELD_AGENT, USER_ROLE_DRIVER]
export const HUB_USER_ROLES: readonly UserRole[] = [USER_ROLE_HUB_OPERATOR, USER_ROLE_HUB_SUPERVISOR]
const SUPPORTED_USER_ROLES: readonly UserRole[] = [...FIELD_USER_ROLES, ...HUB_USER_ROLES]

export const isSupportedRole = (role: string | null | undefined): role is UserRole =>
  SUPPORTED_USER_ROLES.includes(role as UserRole)

export const supportedRoles = (roles: readonly string[] | undefined): UserRole[] =>
  (roles ?? []).filter(isSupportedRole)

export const firstSupportedRole = (roles: readonly string[] | undefined): UserRole | undefined =>
  supportedRoles(roles)[0]

/** "hub-operator" reads "Hub Operator". */
export const formatRoleName = (role: string | null | undefined): string =>
  (role ?? '')
    .trim()
    .split('-')
    .filter(Boolean)
    .map(word => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ')
