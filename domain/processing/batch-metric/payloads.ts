/*
 * Checks a measurement before it is recorded, with the allowed values depending on its type.
 */
import { z } from 'zod'
import { HarvestColors, HarvestSmells, ZodEntityId } from '@/domain/kernel'
import { BatchLocationSchema } from '../batch/BatchLocation'
import {
  BATCH_METRIC_TYPE_COLOR,
  BATCH_METRIC_TYPE_MOISTURE,
  BATCH_METRIC_TYPE_SMELL,
  BATCH_METRIC_TYPE_TEMPERATURE,
} from './vocabulary'

/**
 * The literal type is what the union picks its branch by; being strict, a branch refuses extra
 * keys such as a note.
 */
const metricOf = <Type extends string, Value extends z.ZodType>(type: Type, value: Value) =>
  z.strictObject({ type: z.literal(type), value })

/**
 * A moisture of 0 or 100 passes and -1 does not; a color must be one of the listed words, so 7
 * fails.
 */
export const BatchMetricItemSchema = z.discriminatedUnion('type', [
  metricOf(BATCH_METRIC_TYPE_COLOR, z.enum(HarvestColors)),
  metricOf(BATCH_METRIC_TYPE_SMELL, z.enum(HarvestSmells)),
  metricOf(BATCH_METRIC_TYPE_MOISTURE, z.number().min(0).max(100)),
  metricOf(BATCH_METRIC_TYPE_TEMPERATURE, z.number().min(0).max(100)),
])
export type BatchMetricItem = z.infer<typeof BatchMetricItemSchema>

export const BatchMetricRecordedSchema = z.strictObject({
  batchId: ZodEntityId,
  location: BatchLocationSchema,
  metric: BatchMetricItemSchema,
})
