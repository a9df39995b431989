/*
 * Names the batch entity, its ids and two role sets: operators and supervisors together, and
 * supervisors alone.
 */
import { EntityId, FullEntityId, USER_ROLE_HUB_OPERATOR, USER_ROLE_HUB_SUPERVISOR, userRoles } from '@/domain/kernel'

export const E_BATCH = 'Batch'
export type BatchId = EntityId
export const BatchId = EntityId()
export const FullBatchId = FullEntityId(E_BATCH)

export const BatchHubUserRoles = userRoles(USER_ROLE_HUB_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const BatchSupervisorUserRoles = userRoles(USER_ROLE_HUB_SUPERVISOR)
