/*
 * Defines the payloads of the zone events and derives their types from the schemas. Unknown keys
 * are refused, so an outline can't slip into a registration: it has an event of its own.
 */
import { z } from 'zod'
import { ZodEntityId } from '@/domain/kernel'
import { PolygonDataSchema } from '../geometryData'

/** "A", "AB" or "B7". */
export const ZoneNameSchema = z
  .string()
  .trim()
  .regex(/^[A-Z][A-Z0-9]?$/)

export const ZoneGeometryPolygonDataSchema = PolygonDataSchema

export const ZoneRegisteredSchema = z.strictObject({
  regionId: ZodEntityId,
  name: ZoneNameSchema,
})

export const ZoneGeometryRecordedSchema = z.strictObject({
  polygon: ZoneGeometryPolygonDataSchema,
})

export type ZoneRegisteredPayload = z.input<typeof ZoneRegisteredSchema>
export type ZoneGeometryRecordedPayload = z.input<typeof ZoneGeometryRecordedSchema>
