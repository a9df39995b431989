/*
 * Keeps a note on a batch as an entity whose state comes from events. The methods record an event
 * by name; the table says who may record it, what is checked first and how the payload lands in
 * the fields. Author and times are taken from the event metadata and not from the payload, so a
 * caller can't put them into the text's payload. Editing and deleting pass through the same author
 * check, while archiving is left to the system role.
 */
import type { z } from 'zod'
import {
  AccessDenied,
  type CDateTime,
  clone,
  ENTITY_ARCHIVED_EVENT,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  Entity,
  type EntityEvent,
  type EntityId,
  type EventContext,
  type EventTable,
  ensureThat,
  eventOf,
  type Result,
  type ResultAsync,
  USER_ROLE_SYSTEM,
  type UserId,
} from '@/domain/kernel'
import type { BatchLocation } from '../batch/BatchLocation'
import { BatchCommentEditedSchema, BatchCommentPostedSchema } from './payloads'
import { type BatchCommentId, BatchCommentUserRoles } from './vocabulary'

type Edited = z.input<typeof BatchCommentEditedSchema>

const event = eventOf<BatchComment>()

const batchCommentEvents: EventTable<BatchComment> = {
  BatchCommentPosted: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles: BatchCommentUserRoles,
    schema: BatchCommentPostedSchema,
    // The location is cloned so that the comment doesn't share an object with the payload it came
    // from.
    apply(comment, { payload, metadata }) {
      comment.batchId = payload.batchId
      comment.location = clone(payload.location)
      comment.text = payload.text
      comment.userId = metadata.initiatedBy
      comment.postedAt = metadata.occurredAt
    },
  }),
  BatchCommentEdited: event<Edited>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: BatchCommentUserRoles,
    // Having an allowed role is not enough: a supervisor who did not write the comment is still
    // refused here.
    validate: (comment, { metadata }) => comment.ensureAuthorIs(metadata.initiatedBy),
    // Only the text and editedAt change; author, location and postedAt stay as they were at
    // posting.
    apply(comment, { payload, metadata }) {
      comment.text = payload.text
      comment.editedAt = metadata.occurredAt
    },
  }),
  BatchCommentDeleted: event({
    kind: ENTITY_DELETED_EVENT,
    allowRoles: BatchCommentUserRoles,
    validate: (comment, { metadata }) => comment.ensureAuthorIs(metadata.initiatedBy),
    apply() {},
  }),
  BatchCommentArchived: event({ kind: ENTITY_ARCHIVED_EVENT, allowRoles: [USER_ROLE_SYSTEM], apply() {} }),
}

// The created event sets such a field before anybody else sees the comment.
const fromPosting = undefined as never

/** A note on a batch. Only who wrote it may change or delete it. */
export class BatchComment extends Entity {
  batchId: EntityId = fromPosting
  /** Where the batch was when the comment was posted. */
  location: BatchLocation = fromPosting
  text: string = fromPosting
  userId: UserId = fromPosting
  postedAt: CDateTime = fromPosting
  /**
   * Undefined until the first edit; later edits overwrite it, so it holds the time of the latest
   * one.
   */
  editedAt?: CDateTime = undefined

  override get _events() {
    return batchCommentEvents
  }

  static post(
    id: BatchCommentId,
    payload: z.input<typeof BatchCommentPostedSchema>,
    context?: EventContext,
  ): ResultAsync<[BatchComment, EntityEvent]> {
    return this.createWith(id, 'BatchCommentPosted', payload, context)
  }

  edit(payload: Edited, context?: EventContext) {
    return this.recordThat('BatchCommentEdited', payload, context)
  }

  delete(context?: EventContext) {
    return this.recordThat('BatchCommentDeleted', {}, context)
  }

  archive(context?: EventContext) {
    return this.recordThat('BatchCommentArchived', {}, context)
  }

  /**
   * Compares with the author set at posting and returns a failed result instead of throwing, which
   * lets the events use it as their validation.
   */
  ensureAuthorIs(userId: UserId): Result<true> {
    return ensureThat(this.userId === userId, AccessDenied)
  }

  /**
   * Posting, editing and deleting become commands; archiving does not and is reached through the
   * method alone.
   */
  static {
    BatchComment.Command('BatchCommentPosted', 'post')
    BatchComment.Command('BatchCommentEdited', 'edit', [BatchCommentEditedSchema])
    BatchComment.Command('BatchCommentDeleted', 'delete')
  }
}
