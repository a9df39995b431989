/*
 * Describes with zod what jute bag events may carry; the event table takes its checks or its
 * payload types from here. The objects are strict, so an unknown key is an error and is not
 * silently dropped.
 */
import { z } from 'zod'
import { FarmHarvestGrades, ZodEntityId } from '@/domain/kernel'
import { JUTE_BAG_TYPE_DEFAULT, JuteBagTypes, juteBagTypeProps } from './juteBagType'

const Grams = z.int().min(1)
const OfShipment = z.strictObject({ shipmentId: ZodEntityId })

export const JuteBagTypeSchema = z.enum(JuteBagTypes)

/**
 * Which label form is valid depends on the type, so the check spans both fields. Without a type
 * the number is checked as a standard one.
 */
export const JuteBagRegisteredSchema = z
  .strictObject({ labelNumber: z.string(), juteBagType: JuteBagTypeSchema.optional() })
  .refine(
    ({ labelNumber, juteBagType = JUTE_BAG_TYPE_DEFAULT }) =>
      juteBagTypeProps(juteBagType).label.isValidNumber(labelNumber),
    'Label number type does not match juteBagType',
  )

export const JuteBagContentsAddedSchema = z.strictObject({
  juteBagHarvestId: ZodEntityId,
  batchId: ZodEntityId,
  grade: z.enum(FarmHarvestGrades),
  isFullNow: z.boolean().optional(),
  weightInGrams: Grams.optional(),
})
/** Without a batch everything leaves the bag. */
export const JuteBagContentsRemovedSchema = z.strictObject({ batchId: ZodEntityId.optional() })

export const JuteBagSealedSchema = z.strictObject({ totalWeightInGrams: Grams })

export const JuteBagMovedToStorageSchema = z.strictObject({ juteBagsStorageId: ZodEntityId })

export const JuteBagAddedToShipmentSchema = OfShipment
export const JuteBagRemovedFromShipmentSchema = OfShipment
export const JuteBagShippedSchema = OfShipment

/**
 * Trimming comes before the length check, so a description of blanks is refused.
 */
export const JuteBagDamagedSchema = z.strictObject({ damageDescription: z.string().trim().min(1) })
