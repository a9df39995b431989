/*
 * Zod schemas for the data that barrel events carry, built from a few shared field rules and the
 * value lists of the vocabulary. The objects are strict, so an unknown key fails the parse instead
 * of being dropped. They check the shape of one payload and know nothing of the barrel's present
 * state.
 */
import { z } from 'zod'
import { ZodEntityId } from '@/domain/kernel'
import { BarrelTypes } from './barrelType'
import { BarrelLabel } from './label'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_HARVEST_WEIGHT_TYPE_GROSS,
  BARREL_HARVEST_WEIGHT_TYPE_NET,
  BarrelEscalationTypes,
  BarrelHarvestStatusQualityControlPassedStatuses,
} from './vocabulary'

/**
 * The check is handed over as a bare function, so isValidNumber must work without being called on
 * BarrelLabel.
 */
export const BarrelLabelNumberSchema = z.string().refine(BarrelLabel.isValidNumber, 'Invalid barrel label number')
export const BarrelTypeSchema = z.enum(BarrelTypes)

/**
 * Trimmed, so a note of nothing but spaces passes as an empty string.
 */
const Note = z.string().trim().optional()
/**
 * Whole litres from 1 up: 0 and 12.5 are both refused.
 */
const VolumeInLiters = z.int().min(1)
const WeightInGrams = z.int().positive()
/**
 * Leaves out 'filled', so a payload for a barrel without a harvest can't claim that there is one.
 */
const WithoutHarvest = z.enum([BARREL_CONTENTS_STATUS_EMPTY, BARREL_CONTENTS_STATUS_DIRTY])
/**
 * Leaves out 'rejected'; a rejection has its own schemas.
 */
const PassedQuality = z.enum(BarrelHarvestStatusQualityControlPassedStatuses)

export const BarrelRegisteredSchema = z.strictObject({
  barrelType: BarrelTypeSchema,
  labelNumber: BarrelLabelNumberSchema,
  isRfidTagReady: z.boolean().optional(),
})

export const BarrelResetToEmptySchema = z.strictObject({
  /** Reset even a barrel that holds a harvest. */
  force: z.boolean().optional(),
})

export const BarrelDamagedSchema = z.strictObject({ damageDescription: z.string().trim().optional() })

export const BarrelLabelNumberChangedSchema = z.strictObject({ labelNumber: BarrelLabelNumberSchema })

export const BarrelHandedToFarmerSchema = z.strictObject({
  farmerId: ZodEntityId,
  farmerRepresentativeId: ZodEntityId.optional(),
})

export const BarrelPickedUpFromFarmerSchema = z.strictObject({
  farmerId: ZodEntityId,
  farmerRepresentativeId: ZodEntityId.optional(),
  contentsStatus: WithoutHarvest,
})

export const BarrelFilledWithHarvestSchema = z.strictObject({
  farmerId: ZodEntityId,
  plotId: ZodEntityId,
  /** Without a volume the barrel is full. */
  volumeInLiters: VolumeInLiters.optional(),
})

/**
 * The harvest must exist as an id by now, whereas filling above names just the farmer and the
 * plot.
 */
export const BarrelFilledHarvestIdAssignedSchema = z.strictObject({ farmerId: ZodEntityId, farmHarvestId: ZodEntityId })
export const BarrelFilledCollectedFromFarmerSchema = z.strictObject({
  farmerId: ZodEntityId,
  farmHarvestId: ZodEntityId,
})
export const BarrelFarmHarvestIdChangedSchema = z.strictObject({ farmHarvestId: ZodEntityId })

export const BarrelHarvestVolumeEstimatedSchema = z.strictObject({ volumeInLiters: VolumeInLiters })
export const BarrelHarvestVolumeEstimationCorrectedSchema = z.strictObject({ volumeInLiters: VolumeInLiters })

export const BarrelHarvestRejectedAtFarmerSchema = z.strictObject({ farmerId: ZodEntityId, note: Note })
/**
 * No farmerId here, unlike the rejection at the farmer; as the object is strict, sending one
 * fails.
 */
export const BarrelHarvestRejectedAfterPickupSchema = z.strictObject({ note: Note })

export const BarrelHarvestQualityControlPassedAtFarmerSchema = z.strictObject({
  farmerId: ZodEntityId,
  status: PassedQuality,
  note: Note,
})
export const BarrelHarvestQualityControlPassedAtFacilitySchema = z.strictObject({ status: PassedQuality, note: Note })

/**
 * The list of types may be empty, but the reason may not: it is trimmed before its length is
 * checked, so a reason of spaces fails.
 */
export const BarrelHarvestEscalatedSchema = z.strictObject({
  types: z.array(z.enum(BarrelEscalationTypes)),
  reason: z.string().trim().min(1),
})

export const BarrelWithoutHarvestCheckedInSchema = z.strictObject({
  /** Without a status the contents are as they were. */
  contentsStatus: WithoutHarvest.optional(),
})

/**
 * The type field picks the variant, and each variant is strict: 'net' with a tareWeightInGrams is
 * refused, and so is 'gross' with a harvestWeightInGrams.
 */
export const BarrelWithHarvestCheckedInSchema = z.discriminatedUnion('type', [
  z.strictObject({
    type: z.literal(BARREL_HARVEST_WEIGHT_TYPE_GROSS),
    totalWeightInGrams: WeightInGrams,
    /** In place of the tare of the barrel's type. */
    tareWeightInGrams: WeightInGrams.optional(),
  }),
  z.strictObject({
    type: z.literal(BARREL_HARVEST_WEIGHT_TYPE_NET),
    harvestWeightInGrams: WeightInGrams,
  }),
])
