/*
 * Checks event payloads strictly: unknown keys are refused, and a weight is a whole number of
 * grams, so 0 and 0.5 both fail.
 */
import { z } from 'zod'
import { FarmHarvestGrades, ZodEntityId } from '@/domain/kernel'

const Grams = z.int().min(1)

export const JuteBagHarvestRegisteredSchema = z.strictObject({
  batchId: ZodEntityId,
  juteBagId: ZodEntityId,
  grade: z.enum(FarmHarvestGrades),
  weightInGrams: Grams.optional(),
})

export const JuteBagHarvestWeighedSchema = z.strictObject({ weightInGrams: Grams })
