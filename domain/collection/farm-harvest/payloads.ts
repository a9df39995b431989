/*
 * Describes with zod what the farm harvest events may carry, from which the event table also
 * derives its payload types. The objects are strict, so an unknown key is refused and not silently
 * dropped. Small shared pieces at the top keep grades, notes and amounts alike across events,
 * while the totals are shared by the two events that store what the barrels held.
 */
import { z } from 'zod'
import { FarmHarvestGrades, ZodEntityId, ZodIsoDatetime } from '@/domain/kernel'
import { BarrelTypeSchema } from '../barrel/payloads'
import { BarrelEscalationTypes, BarrelHarvestStatusQualityControlPassedStatuses } from '../barrel/vocabulary'
import { FarmHarvestStatuses } from './vocabulary'

const Grade = z.enum(FarmHarvestGrades)
const PassedQuality = z.enum(BarrelHarvestStatusQualityControlPassedStatuses)
/**
 * Zero fails as well as negative numbers, so an amount that isn't known must be left out, not sent
 * as 0.
 */
const Positive = z.number().positive()
/**
 * A note of blanks is trimmed to '' and not to undefined, so a later ?? fallback treats it as
 * given.
 */
const Note = z.string().trim().optional()

/**
 * Both ends are included: 0 and 14 pass, 14.1 doesn't.
 */
export const FarmHarvestPhSchema = z.number().min(0).max(14)
export const FarmHarvestBrixPctSchema = z.number().min(0).max(99)

/**
 * Barrels without a volume have no place here; barrelsHistoryOf skips them before it builds the
 * items.
 */
export const FarmHarvestBarrelHistoryItemSchema = z.strictObject({
  barrelType: BarrelTypeSchema,
  harvestVolumeInLiters: Positive,
  dryWeightEstimationInGrams: Positive,
})
export type FarmHarvestBarrelHistoryItem = z.infer<typeof FarmHarvestBarrelHistoryItemSchema>

export const FarmHarvestCollectedSchema = z.strictObject({
  farmerId: ZodEntityId,
  farmerRepresentativeId: ZodEntityId.optional(),
  plotId: ZodEntityId,
  /** The time from which fermentation is counted; without one, that of the collection. */
  harvestDate: ZodIsoDatetime.optional(),
  qualityControlPassedStatus: PassedQuality.optional(),
  qualityControlNotes: z.string().optional(),
  grade: Grade.optional(),
})

/** A harvest split off another carries over what had happened to it until then. */
export const FarmHarvestCreatedSchema = z.strictObject({
  baseFarmHarvestId: ZodEntityId.optional(),
  farmerId: ZodEntityId,
  farmerRepresentativeId: ZodEntityId.optional(),
  plotId: ZodEntityId,
  harvestDate: ZodIsoDatetime,
  collectedAt: ZodIsoDatetime,
  collectedBy: ZodEntityId,
  grade: Grade,
  deliveredToFacilityAt: ZodIsoDatetime.optional(),
  checkedInAt: ZodIsoDatetime.optional(),
  checkedInBy: ZodEntityId.optional(),
  qualityControlStatus: PassedQuality.optional(),
  qualityControlAt: ZodIsoDatetime.optional(),
  qualityControlBy: ZodEntityId.optional(),
  qualityControlLocation: z.string().optional(),
  status: z.enum(FarmHarvestStatuses).optional(),
  statusChangedAt: ZodIsoDatetime,
  grnId: ZodEntityId.optional(),
  batchId: ZodEntityId.optional(),
  ph: FarmHarvestPhSchema.optional(),
  brixPct: FarmHarvestBrixPctSchema.optional(),
  note: z.string(),
  agVolumeInLiters: Positive.optional(),
  agWeight: Positive.optional(),
  agBarrelsHistory: z.array(FarmHarvestBarrelHistoryItemSchema).optional(),
})

/**
 * The volume is optional and may be 0, unlike the amounts above, and the event stores 0 when it's
 * missing.
 */
export const FarmHarvestRejectedSchema = z.strictObject({
  rejectionReason: z.string(),
  /** In litres. */
  rejectedVolume: z.number().optional(),
})

export const FarmHarvestGrnSignedSchema = z.strictObject({ grnId: ZodEntityId })

export const FarmHarvestQualityControlFinishedAtFacilitySchema = z.strictObject({ status: PassedQuality, note: Note })

export const FarmHarvestPhUpdatedSchema = z.strictObject({ ph: FarmHarvestPhSchema })
export const FarmHarvestBrixPctUpdatedSchema = z.strictObject({ brixPct: FarmHarvestBrixPctSchema })
export const FarmHarvestGradeChangedSchema = z.strictObject({ grade: Grade })
export const FarmHarvestNoteUpdatedSchema = z.strictObject({ note: Note })

/**
 * The reason is trimmed before its length is checked, so '   ' is refused. The list of types may
 * be empty.
 */
export const FarmHarvestEscalatedSchema = z.strictObject({
  types: z.array(z.enum(BarrelEscalationTypes)),
  reason: z.string().trim().min(1),
})
export const FarmHarvestEscalationResolvedSchema = z.strictObject({ grade: Grade.optional(), note: Note })

/**
 * Spread into both schemas below, so that one function can store the totals from either payload.
 * The volume is required, while weight and history may be missing.
 */
const Totals = {
  agVolumeInLiters: Positive,
  /** Wet, in grams. */
  agWeight: Positive.optional(),
  agBarrelsHistory: z.array(FarmHarvestBarrelHistoryItemSchema).optional(),
}
export const FarmHarvestBatchIdAssignedSchema = z.strictObject({ batchId: ZodEntityId, ...Totals })
export const FarmHarvestDetachedFromBarrelsSchema = z.strictObject(Totals)
