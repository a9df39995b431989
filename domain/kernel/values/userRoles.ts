/** The handset's own automatic work; the role check of events always admits it. */
export const USER_ROLE_SYSTEM = 'system'
export const USER_ROLE_SUPERADMIN = 'superadmin'
export const USER_ROLE_ADMIN = 'admin'
export const USER_ROLE_WAREHOUSE_OPERATOR = 'warehouse-operator'
export const USER_ROLE_FIELD_AGENT = 'field-agent'
export const USER_ROLE_DRIVER = 'driver'
export const USER_ROLE_HUB_OPERATOR = 'hub-operator'
export const USER_ROLE_HUB_SUPERVISOR = 'hub-supervisor'
export const USER_ROLE_ACCOUNTANT = 'accountant'
export const USER_ROLE_FARMER_RELATIONS = 'farmer-relations'
export const USER_ROLE_ANALYST = 'analyst'

/** The roles that people have. */
export const RealUserRoles = [
  USER_ROLE_SUPERADMIN,
  USER_ROLE_ADMIN,
  USER_ROLE_WAREHOUSE_OPERATOR,
  USER_ROLE_FIELD_AGENT,
  USER_ROLE_DRIVER,
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_ACCOUNTANT,
  USER_ROLE_FARMER_RELATIONS,
  USER_ROLE_ANALYST,
] as const

export const UserRoles = [USER_ROLE_SYSTEM, ...RealUserRoles] as const

export type UserRole = (typeof UserRoles)[number]

/** The roles that each role stands above. */
export const UserRoleHierarchy: ReadonlyMap<UserRole, ReadonlySet<UserRole>> = new Map<UserRole, ReadonlySet<UserRole>>(
  [
    [USER_ROLE_SUPERADMIN, new Set([USER_ROLE_ADMIN])],
    [USER_ROLE_HUB_SUPERVISOR, new Set([USER_ROLE_HUB_OPERATOR])],
    [USER_ROLE_FIELD_AGENT, new Set([USER_ROLE_DRIVER])],
  ],
)

type RoleOrRoles = UserRole | readonly UserRole[]

/** One list of the distinct roles, in the order in which they are first named. */
export function userRoles(...roles: RoleOrRoles[]): UserRole[] {
  return [...new Set(roles.flat() as UserRole[])]
}

export function userRolesMinus(roles: readonly UserRole[], ...without: RoleOrRoles[]): UserRole[] {
  const removed = userRoles(...without)
  return roles.filter(role => !removed.includes(role))
}

export function userRolesExcept(...without: RoleOrRoles[]): UserRole[] {
  return userRolesMinus(RealUserRoles, ...without)
}
