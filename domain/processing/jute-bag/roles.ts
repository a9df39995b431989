import {
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
  userRoles,
} from '@/domain/kernel'

// Jute bags and the shares in them have the same roles.

export const JuteBagHubUserRoles = userRoles(USER_ROLE_HUB_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const JuteBagHubAndManagementUserRoles = userRoles(JuteBagHubUserRoles, USER_ROLE_WAREHOUSE_OPERATOR)
