/*
 * Defines what each plot event accepts as its payload, and derives the payload types from those
 * schemas. The objects are strict, so an unknown key is refused instead of dropped. The types come
 * from `z.input`: they describe what a caller hands in, before texts are trimmed.
 */
import { z } from 'zod'
import { GEOMETRY_TYPE_POINT, ZodEntityId, ZodIsoDatetime } from '@/domain/kernel'
import { PolygonDataSchema, PositionSchema } from '../geometryData'
import { PLOT_LEGACY_ID_LENGTH } from './vocabulary'

/**
 * There is no minimum length, so notes of blanks alone pass and become an empty text.
 */
const NotesSchema = z.string().trim()

/**
 * The pattern alone would take a text of any length, even none, so the length check is what fixes
 * the size: "AB12CD34" passes, "AB12" and "ab12cd34" don't.
 */
export const PlotLegacyIdSchema = z
  .string()
  .length(PLOT_LEGACY_ID_LENGTH)
  .regex(/^[A-Z0-9]*$/)

/**
 * The area may be left out or be 0, but not negative.
 */
const PlotGeometryPointDataSchema = z.strictObject({
  type: z.literal(GEOMETRY_TYPE_POINT),
  coordinates: PositionSchema,
  /** In hectares. */
  area: z.number().min(0).optional(),
})
export const PlotGeometryPolygonDataSchema = PolygonDataSchema
/**
 * `type` selects the one schema that the data is checked against, so a point with a wrong area is
 * reported as a bad point and isn't tried as a polygon.
 */
export const PlotGeometryDataSchema = z.discriminatedUnion('type', [
  PlotGeometryPointDataSchema,
  PlotGeometryPolygonDataSchema,
])

export const PlotRegisteredSchema = z.strictObject({
  regionId: ZodEntityId,
  villageId: ZodEntityId,
  geometry: PlotGeometryDataSchema,
  legacyId: PlotLegacyIdSchema.optional(),
  isActive: z.boolean().optional(),
  notes: NotesSchema.optional(),
})

export const PlotGeometryChangedSchema = z.strictObject({
  geometry: PlotGeometryDataSchema,
  notes: NotesSchema.optional(),
})

export const PlotPolygonApprovedSchema = z.strictObject({
  /** The plot's own outline is approved when none is given. */
  polygon: PlotGeometryPolygonDataSchema.optional(),
  revalidateAfter: ZodIsoDatetime.optional(),
  useAsGeometry: z.boolean().optional(),
  notes: NotesSchema.optional(),
})

export const PlotPolygonUnapprovedSchema = z.strictObject({
  issues: z.string().trim().optional(),
  notes: NotesSchema.optional(),
})

/**
 * Leaving the date out is valid.
 */
export const PlotApprovedPolygonRevalidationDateChangedSchema = z.strictObject({
  revalidateAfter: ZodIsoDatetime.optional(),
  notes: NotesSchema.optional(),
})

/**
 * The notes are required here, unlike in the other payloads, though an empty text will do.
 */
export const PlotNotesChangedSchema = z.strictObject({ notes: NotesSchema })
/**
 * An empty object is valid: it names no legacy id.
 */
export const PlotLegacyIdChangedSchema = z.strictObject({ legacyId: PlotLegacyIdSchema.optional() })
export const PlotPhotoAddedSchema = z.strictObject({ photoFileId: ZodEntityId })
export const PlotPhotoRemovedSchema = z.strictObject({ photoFileId: ZodEntityId })

export type PlotGeometryData = z.input<typeof PlotGeometryDataSchema>
export type PlotRegisteredPayload = z.input<typeof PlotRegisteredSchema>
export type PlotGeometryChangedPayload = z.input<typeof PlotGeometryChangedSchema>
export type PlotPolygonApprovedPayload = z.input<typeof PlotPolygonApprovedSchema>
export type PlotPolygonUnapprovedPayload = z.input<typeof PlotPolygonUnapprovedSchema>
export type PlotApprovedPolygonRevalidationDateChangedPayload = z.input<
  typeof PlotApprovedPolygonRevalidationDateChangedSchema
>
export type PlotNotesChangedPayload = z.input<typeof PlotNotesChangedSchema>
export type PlotLegacyIdChangedPayload = z.input<typeof PlotLegacyIdChangedSchema>
