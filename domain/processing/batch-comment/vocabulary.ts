/*
 * Names, ids, limits and roles that the comment entity, its schemas and its collection share.
 */
import {
  EntityId,
  FullEntityId,
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
  userRoles,
} from '@/domain/kernel'

/**
 * The class is registered and its collection is built under this one name, so both must use it.
 */
export const E_BATCH_COMMENT = 'BatchComment'
export type BatchCommentId = EntityId
export const BatchCommentId = EntityId()
export const FullBatchCommentId = FullEntityId(E_BATCH_COMMENT)

/** Without the blanks around the text. */
export const MAX_BATCH_COMMENT_LENGTH = 10_000

export const BatchCommentUserRoles = userRoles(
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
)
