/*
 * Groups the roles that may act on tumblers; the hub supervisor is in every set.
 */
import {
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
  userRoles,
} from '@/domain/kernel'

export const TumblerAdminUserRoles = userRoles(USER_ROLE_WAREHOUSE_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const TumblerHubUserRoles = userRoles(USER_ROLE_HUB_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
/**
 * Nests the hub set, giving all three roles.
 */
export const TumblerManagementUserRoles = userRoles(USER_ROLE_WAREHOUSE_OPERATOR, TumblerHubUserRoles)
