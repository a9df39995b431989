/*
 * Converts a plot's geometry between the plain data that payloads carry and the kernel's geometry
 * objects, in both directions. Reading can fail and so answers with a `Result`; writing back
 * can't.
 */
import { GEOMETRY_TYPE_POINT, PointWithAreaGeometry, PolygonGeometry, type Result } from '@/domain/kernel'
import type { PlotGeometryData } from './payloads'

/** Where a plot is and how large, or its outline. */
export type PlotGeometry = PointWithAreaGeometry | PolygonGeometry

export function plotGeometry(data: PlotGeometryData): Result<PlotGeometry> {
  return data.type === GEOMETRY_TYPE_POINT
    ? PointWithAreaGeometry.fromCoords(data.coordinates, data.area)
    : PolygonGeometry.fromGeoJson(data)
}

export function plotGeometryData(geometry: PlotGeometry): PlotGeometryData {
  if (geometry instanceof PolygonGeometry) return geometry.toGeoJson()
  // The area goes back in hectares, the unit of the payload, and stays undefined for a point
  // without one.
  return { type: GEOMETRY_TYPE_POINT, coordinates: geometry.coords, area: geometry.area?.ha() }
}
