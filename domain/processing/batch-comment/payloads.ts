/*
 * Checks what is sent to post or edit a comment; strict objects refuse unknown keys.
 */
import { z } from 'zod'
import { ZodEntityId } from '@/domain/kernel'
import { BatchLocationSchema } from '../batch/BatchLocation'
import { MAX_BATCH_COMMENT_LENGTH } from './vocabulary'

/**
 * Trimming comes before the length checks, so a text of blanks alone fails.
 */
const Text = z.string().trim().min(1).max(MAX_BATCH_COMMENT_LENGTH)

export const BatchCommentPostedSchema = z.strictObject({
  batchId: ZodEntityId,
  text: Text,
  location: BatchLocationSchema,
})

export const BatchCommentEditedSchema = z.strictObject({ text: Text })
