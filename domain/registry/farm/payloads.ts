/*
 * Describes the payloads of farm events as zod schemas and derives the command argument types from
 * them. The objects are strict, so an unknown key is refused and not dropped.
 */
import { z } from 'zod'
import { ZodEntityId } from '@/domain/kernel'
import { FarmLandRights } from './vocabulary'

export const FarmNameSchema = z.string().min(1).max(255)
export const LandRightSchema = z.enum(FarmLandRights)

export const FarmRegisteredSchema = z.strictObject({
  farmerId: ZodEntityId,
  plotId: ZodEntityId,
  landRight: LandRightSchema,
  name: FarmNameSchema.optional(),
  isActive: z.boolean().optional(),
})

/** Without a name the farm takes its generated one again. */
export const FarmRenamedSchema = z.strictObject({
  name: FarmNameSchema.optional(),
})

/**
 * Unlike a new name, the land right is required: there is no default to return to.
 */
export const FarmLandRightsChangedSchema = z.strictObject({
  landRight: LandRightSchema,
})

export type FarmRegisteredPayload = z.input<typeof FarmRegisteredSchema>
export type FarmRenamedPayload = z.input<typeof FarmRenamedSchema>
export type FarmLandRightsChangedPayload = z.input<typeof FarmLandRightsChangedSchema>
