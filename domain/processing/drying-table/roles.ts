/*
 * Sorts user roles into three groups: those who register and delete tables, those who handle the
 * batches on them, and both together for upkeep.
 */
import {
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
  userRoles,
} from '@/domain/kernel'

export const DryingTableAdminUserRoles = userRoles(USER_ROLE_WAREHOUSE_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const DryingTableHubUserRoles = userRoles(USER_ROLE_HUB_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const DryingTableManagementUserRoles = userRoles(USER_ROLE_WAREHOUSE_OPERATOR, DryingTableHubUserRoles)
