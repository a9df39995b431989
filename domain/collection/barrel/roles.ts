/*
 * Groups the user roles of the kernel into named sets by kind of work, first from single roles and
 * then by joining those sets.
 */
import {
  USER_ROLE_DRIVER,
  USER_ROLE_FIELD_AGENT,
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
  userRoles,
} from '@/domain/kernel'

// Who does which kind of work. Barrels and farm harvests share these sets.

export const BarrelManagementUserRoles = userRoles(
  USER_ROLE_WAREHOUSE_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_HUB_OPERATOR,
)
/**
 * Management without the hub operator.
 */
export const BarrelAdminUserRoles = userRoles(USER_ROLE_WAREHOUSE_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const BarrelFieldUserRoles = userRoles(USER_ROLE_FIELD_AGENT, USER_ROLE_DRIVER)
export const BarrelHubUserRoles = userRoles(USER_ROLE_HUB_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const BarrelQualityControlUserRoles = userRoles(
  USER_ROLE_FIELD_AGENT,
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
)
export const BarrelSupervisorRoles = userRoles(USER_ROLE_HUB_SUPERVISOR)

/**
 * Joined sets follow the sets they are made of, so a role added above reaches them too. They must
 * stay below those sets, because a const can't be read before its line has run.
 */
export const BarrelHubAndManagementUserRoles = userRoles(BarrelManagementUserRoles, BarrelHubUserRoles)
export const BarrelFieldAndHubUserRoles = userRoles(BarrelFieldUserRoles, BarrelHubUserRoles)
/**
 * The sets overlap: both hub roles are in each.
 */
export const BarrelHubAndQualityControlUserRoles = userRoles(BarrelHubUserRoles, BarrelQualityControlUserRoles)
export const BarrelAllUserRoles = userRoles(BarrelFieldUserRoles, BarrelHubUserRoles, BarrelManagementUserRoles)
