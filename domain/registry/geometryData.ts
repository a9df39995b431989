import { z } from 'zod'
import { GEOMETRY_TYPE_POLYGON } from '@/domain/kernel'

/** Longitude first, then latitude. */
export const PositionSchema = z.tuple([z.number(), z.number()])

/** An outline as payloads carry it: one ring, no holes. */
export const PolygonDataSchema = z.strictObject({
  type: z.literal(GEOMETRY_TYPE_POLYGON),
  coordinates: z.tuple([z.array(PositionSchema).min(4)]),
})
