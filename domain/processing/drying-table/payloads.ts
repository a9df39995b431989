/*
 * Describes the payloads of the drying table events for checking at run time. The objects are
 * strict, so an unknown key is refused rather than dropped.
 */
import { z } from 'zod'
import { ZodEntityId } from '@/domain/kernel'
import { DryingTableSectionSizeTypes } from './sectionSizes'
import { DryingTableLabel } from './vocabulary'

export const DryingTableLabelNumberSchema = z
  .string()
  .refine(DryingTableLabel.isValidNumber, 'Invalid drying table label number')
export const DryingTableSectionSizeTypeSchema = z.enum(DryingTableSectionSizeTypes)

/**
 * The greenhouse number must be a whole number from 1 up. The two flags may be missing, which the
 * event treats as false.
 */
export const DryingTableRegisteredSchema = z.strictObject({
  labelNumber: DryingTableLabelNumberSchema,
  greenhouseNumber: z.int().positive(),
  isAvailable: z.boolean().optional(),
  isRfidTagReady: z.boolean().optional(),
})

export const DryingTableFilledSchema = z.strictObject({
  batchId: ZodEntityId,
  sectionSizeType: DryingTableSectionSizeTypeSchema,
})
export const DryingTableSectionSizeChangedSchema = z.strictObject({
  batchId: ZodEntityId,
  sectionSizeType: DryingTableSectionSizeTypeSchema,
})
export const DryingTableFreedSchema = z.strictObject({ batchId: ZodEntityId })

/**
 * Missing notes keep the table's present ones, whereas a blank text is trimmed to '' and clears
 * them.
 */
export const DryingTableEnabledSchema = z.strictObject({ notes: z.string().trim().optional() })
export const DryingTableDisabledSchema = z.strictObject({ notes: z.string().trim().optional() })
/**
 * Here missing notes clear the present ones, unlike on enabling or disabling.
 */
export const DryingTableNoteUpdatedSchema = z.strictObject({ notes: z.string().trim().optional() })

export const DryingTableLabelChangedSchema = z.strictObject({ labelNumber: DryingTableLabelNumberSchema })
