/*
 * Describes the payloads of the farmer events as schemas, and derives from them the types that
 * callers fill in. Small schemas for phone number, national ID, name and notes are reused, so a
 * value obeys the same rule at registration and in a later update. The objects are strict: an
 * unknown key is refused rather than dropped. In the update payloads for birth date, photo,
 * national ID and notes, leaving the value out means clearing it.
 */
import { z } from 'zod'
import { phoneNumber, ZodEntityId } from '@/domain/kernel'
import { LandRightSchema } from '../farm/payloads'
import { FullNameSchema } from './FullName'
import { NationalId } from './NationalId'
import {
  FARMER_PAYMENT_METHOD_NAME_MOMO,
  FARMER_TYPE_FARMER,
  FARMER_TYPE_REPRESENTATIVE,
  FarmerGenders,
  FarmerTypes,
} from './vocabulary'

const NotesSchema = z.string().trim()
/**
 * Takes a date as text without a time, such as '2024-02-29'; '2024-02-30' is refused.
 */
const CalendarDateSchema = z.iso.date()

/** An international number in digits alone, country code first. */
export const FarmerPhoneNumberSchema = z
  .string()
  .regex(/^\d+$/)
  .refine(digits => phoneNumber(digits).isOk(), 'Invalid phone number')
/**
 * Already optional in itself, so the objects below use it without a further optional().
 */
export const FarmerNationalIdSchema = z.string().refine(NationalId.isValid, 'Invalid national ID').optional()
export const FarmerTypeSchema = z.enum(FarmerTypes)
export const FarmerGenderSchema = z.enum(FarmerGenders)

/**
 * Without phoneNumber, paymentMethod() falls back on a number it already knows for the farmer.
 */
export const FarmerPaymentMethodMomoSchema = z.strictObject({
  method: z.literal(FARMER_PAYMENT_METHOD_NAME_MOMO),
  phoneNumber: FarmerPhoneNumberSchema.optional(),
  accountHolderName: FullNameSchema.optional(),
  confirmed: z.boolean().optional(),
})
/**
 * A further method needs its schema here and a branch in paymentMethod(), which refuses names it
 * does not know.
 */
export const FarmerPaymentMethodSchema = z.discriminatedUnion('method', [FarmerPaymentMethodMomoSchema])

/**
 * The fields common to both types of farmer, spread into each variant below.
 */
const registration = {
  regionId: ZodEntityId,
  name: FullNameSchema,
  phoneNumber: FarmerPhoneNumberSchema,
  nationalId: FarmerNationalIdSchema,
  birthDate: CalendarDateSchema.optional(),
  gender: FarmerGenderSchema.optional(),
  notes: NotesSchema.optional(),
  isRfidTagReady: z.boolean().optional(),
}
/**
 * The type selects the variant, and strictness keeps them apart: a representative with a
 * paymentMethod is refused, and so is a grower with representativeOf.
 */
export const FarmerRegisteredSchema = z.discriminatedUnion('type', [
  z.strictObject({
    ...registration,
    type: z.literal(FARMER_TYPE_FARMER),
    paymentMethod: FarmerPaymentMethodSchema.optional(),
  }),
  z.strictObject({
    ...registration,
    type: z.literal(FARMER_TYPE_REPRESENTATIVE),
    representativeOf: ZodEntityId,
  }),
])

export const FarmerPhoneNumberChangedSchema = z.strictObject({
  phoneNumber: FarmerPhoneNumberSchema,
  confirmed: z.boolean().optional(),
})
export const FarmerBirthDateUpdatedSchema = z.strictObject({ birthDate: CalendarDateSchema.optional() })
/** The empty record takes the payment method away. */
export const FarmerPaymentMethodChangedSchema = z.union([FarmerPaymentMethodSchema, z.strictObject({})])
export const FarmerNameUpdatedSchema = z.strictObject({ name: FullNameSchema })
export const FarmerOnboardedSchema = z.strictObject({ notes: NotesSchema.optional() })
export const FarmerContractSignedSchema = z.strictObject({ notes: NotesSchema.optional() })
export const FarmerDeactivatedSchema = z.strictObject({ reason: z.string().trim().optional() })
/**
 * Unlike a deactivation, a block needs a reason. Trimming comes before the length check, so blanks
 * alone do not count as one.
 */
export const FarmerBlockedSchema = z.strictObject({ reason: z.string().trim().min(1) })
export const FarmerNotesUpdatedSchema = z.strictObject({ notes: NotesSchema.optional() })
export const FarmerPhotoUpdatedSchema = z.strictObject({ photoId: ZodEntityId.optional() })
export const FarmerNationalIdUpdatedSchema = z.strictObject({ nationalId: FarmerNationalIdSchema })

/** What a farmer's new farm is made from; the farm's own event names the farmer besides. */
export const FarmerFarmRegisteredSchema = z.strictObject({
  plotId: ZodEntityId,
  landRight: LandRightSchema,
  name: z.string().trim().optional(),
  isActive: z.boolean().optional(),
})

/**
 * These are input types: they describe a payload as the caller writes it, before the schemas trim
 * its text.
 */
export type FarmerRegisteredPayload = z.input<typeof FarmerRegisteredSchema>
export type FarmerPhoneNumberChangedPayload = z.input<typeof FarmerPhoneNumberChangedSchema>
export type FarmerBirthDateUpdatedPayload = z.input<typeof FarmerBirthDateUpdatedSchema>
export type FarmerPaymentMethodChangedPayload = z.input<typeof FarmerPaymentMethodChangedSchema>
export type FarmerNameUpdatedPayload = z.input<typeof FarmerNameUpdatedSchema>
export type FarmerOnboardedPayload = z.input<typeof FarmerOnboardedSchema>
export type FarmerContractSignedPayload = z.input<typeof FarmerContractSignedSchema>
export type FarmerDeactivatedPayload = z.input<typeof FarmerDeactivatedSchema>
export type FarmerBlockedPayload = z.input<typeof FarmerBlockedSchema>
export type FarmerNotesUpdatedPayload = z.input<typeof FarmerNotesUpdatedSchema>
export type FarmerNationalIdUpdatedPayload = z.input<typeof FarmerNationalIdUpdatedSchema>
export type FarmerFarmRegisteredPayload = z.input<typeof FarmerFarmRegisteredSchema>
