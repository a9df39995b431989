/*
 * Validates the data that batch events carry, from creation at a tumbler over drying to the bagged
 * totals. The objects written out here are strict, so an unknown key is refused rather than
 * dropped.
 */
import { z } from 'zod'
import { FarmHarvestGrades, ZodEntityId } from '@/domain/kernel'
import { BatchMetricItemSchema } from '../batch-metric/payloads'
import { BatchLabel } from './label'

const Grams = z.int().min(0)

export const BatchLabelNumberSchema = z.string().refine(BatchLabel.isValidNumber, 'Invalid batch label number')

export const BatchCreatedSchema = z.strictObject({
  tumblerId: ZodEntityId,
  labelNumber: BatchLabelNumberSchema,
  grade: z.enum(FarmHarvestGrades),
  volumeInLiters: z.number().positive(),
  /** In grams. */
  wetWeight: z.number().positive().optional(),
})

export const BatchMetricUpdatedSchema = BatchMetricItemSchema

export const BatchMovedToDryingSchema = z.strictObject({ dryingTableIds: z.array(ZodEntityId) })

export const BatchBaggedTotalsPrerecordedSchema = z.strictObject({
  foreignMatterWeightInGrams: Grams.optional(),
  defectiveBeansWeightInGrams: Grams.optional(),
})

/**
 * Unlike in the prerecorded totals, both reject weights are required here, and 0 is a valid
 * answer. The dry weight starts at 1, so a total of nothing is refused.
 */
export const BatchBaggedSchema = z.strictObject({
  totalDryWeightInGrams: z.int().min(1),
  foreignMatterWeightInGrams: Grams,
  defectiveBeansWeightInGrams: Grams,
})

export const BatchCreationHistoryUpdatedSchema = z.strictObject({
  tumblerId: ZodEntityId,
  labelNumber: BatchLabelNumberSchema,
  inTumblerSince: z.iso.datetime({ offset: true }),
})
