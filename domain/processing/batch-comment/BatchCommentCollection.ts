/*
 * Holds comments of batches and can order them by posting time.
 */
import { EntityCollection } from '@/domain/kernel'
import type { BatchComment } from './BatchComment'
import { E_BATCH_COMMENT } from './vocabulary'

export class BatchCommentCollection extends EntityCollection<BatchComment> {
  constructor(comments?: readonly BatchComment[]) {
    super(E_BATCH_COMMENT, comments)
  }

  /** A copy with the newest comment first. */
  toSortedByDateDesc(): this {
    // Times 1000 and 5000 give 4000, a positive number, so the later comment moves forward.
    return this.toSorted((one, other) => other.postedAt.toMillis() - one.postedAt.toMillis())
  }
}
