/*
 * Checks what tumbler events may carry; the input types of the commands are derived from these
 * schemas too. Strict objects refuse unknown keys.
 */
import { z } from 'zod'
import { ZodEntityId } from '@/domain/kernel'
import { TumblerLabel } from './vocabulary'

export const TumblerLabelNumberSchema = z.string().refine(TumblerLabel.isValidNumber, 'Invalid tumbler label number')

export const TumblerRegisteredSchema = z.strictObject({
  labelNumber: TumblerLabelNumberSchema,
  volumeInLitres: z.int().min(1),
  isAvailable: z.boolean().optional(),
  isRfidTagReady: z.boolean().optional(),
})

export const TumblerFilledSchema = z.strictObject({ batchId: ZodEntityId })
export const TumblerFreedSchema = z.strictObject({ batchId: ZodEntityId })

/**
 * Notes may be missing or empty, and the two differ: missing leaves the old notes when enabling or
 * disabling.
 */
export const TumblerEnabledSchema = z.strictObject({ notes: z.string().optional() })
export const TumblerDisabledSchema = z.strictObject({ notes: z.string().optional() })
export const TumblerNoteUpdatedSchema = z.strictObject({ notes: z.string().optional() })

export const TumblerLabelChangedSchema = z.strictObject({ labelNumber: TumblerLabelNumberSchema })
