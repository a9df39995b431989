import { z } from 'zod'
import { ZodEntityId } from '@/domain/kernel'
import { FarmerPaymentMethodSchema } from '@/domain/registry'
import { MAX_GRN_MANUAL_NUMBER_LENGTH } from './vocabulary'

// One pass over the text: a signature is a picture of many thousand characters.
const isBase64 = (text: string) => text.length % 4 === 0 && /^[A-Za-z0-9+/]*={0,2}$/.test(text)

export const GrnSignedSchema = z.strictObject({
  farmerId: ZodEntityId,
  farmerRepresentativeId: ZodEntityId.optional(),
  /** In whole units of the facility's currency. */
  pricePerDryKg: z.number().min(0.01),
  /** The picture of the farmer's signature. */
  signature: z.string().refine(isBase64, 'Invalid Base64 text').optional(),
  /** The number of a note formed by hand. */
  manualNumber: z
    .string()
    .max(MAX_GRN_MANUAL_NUMBER_LENGTH)
    .regex(/^[0-9]+$/)
    .optional(),
})

const StatusDescription = z.string().optional()

export const GrnPaymentInitiatedSchema = z.strictObject({
  paymentMethod: FarmerPaymentMethodSchema,
  statusDescription: StatusDescription,
})
export const GrnPaymentSucceededSchema = z.strictObject({ statusDescription: StatusDescription })
export const GrnPaymentFailedSchema = z.strictObject({ statusDescription: StatusDescription })
