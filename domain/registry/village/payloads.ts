/*
 * Defines the payloads of the village events and derives their types from the schemas, as they are
 * before parsing. Unknown keys are refused.
 */
import { z } from 'zod'
import { ZodEntityId } from '@/domain/kernel'
import { PositionSchema } from '../geometryData'

/**
 * Trimming comes first, so a name of blanks alone counts as empty and is refused.
 */
export const VillageNameSchema = z.string().trim().min(1)
export const VillageGeolocationSchema = PositionSchema

export const VillageRegisteredSchema = z.strictObject({
  name: VillageNameSchema,
  regionId: ZodEntityId,
  zoneId: ZodEntityId.optional(),
  geolocation: VillageGeolocationSchema.optional(),
})

/** Without a zone the village leaves the one it was in. */
export const VillageZoneIdAssignedSchema = z.strictObject({
  zoneId: ZodEntityId.optional(),
})

export type VillageRegisteredPayload = z.input<typeof VillageRegisteredSchema>
export type VillageZoneIdAssignedPayload = z.input<typeof VillageZoneIdAssignedSchema>
