/*
 * Zod schemas for registering a storage and changing its notes: unknown keys are refused, and
 * texts come out of parsing trimmed, possibly empty.
 */
import { z } from 'zod'
import { JuteBagsStorageTypes } from './vocabulary'

export const JuteBagsStorageTypeSchema = z.enum(JuteBagsStorageTypes)

export const JuteBagsStorageRegisteredSchema = z.strictObject({
  storageType: JuteBagsStorageTypeSchema,
  labelNumber: z.string().trim(),
  name: z.string().trim(),
  capacityLimitInGrams: z.number().optional(),
  isAvailable: z.boolean().optional(),
})

export const JuteBagsStorageNotesChangedSchema = z.strictObject({ notes: z.string().trim().optional() })
