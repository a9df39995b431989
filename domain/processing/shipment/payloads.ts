/*
 * Schemas for shipment payloads, where strict objects refuse unknown keys instead of dropping
 * them.
 */
import { z } from 'zod'
import { FarmHarvestGrades } from '@/domain/kernel'
import { SHIPMENT_NOTES_MAX_LENGTH, SHIPMENT_TITLE_MAX_LENGTH } from './vocabulary'

/**
 * Trimming comes before the length check, so blanks at the ends don't count.
 */
const Notes = z.string().trim().max(SHIPMENT_NOTES_MAX_LENGTH)

export const ShipmentRegisteredSchema = z.strictObject({
  grade: z.enum(FarmHarvestGrades),
  title: z.string().trim().min(1).max(SHIPMENT_TITLE_MAX_LENGTH),
  notes: Notes.optional(),
})
/**
 * Notes are required here, yet may be empty.
 */
export const ShipmentNotesUpdatedSchema = z.strictObject({ notes: Notes })
export const ShipmentShippedSchema = z.strictObject({ notes: Notes.optional() })
export const ShipmentCancelledSchema = z.strictObject({ notes: Notes.optional() })
