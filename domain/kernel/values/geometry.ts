/*
 * Represents places as points, points with an area, and polygons of one ring, and turns them into
 * plain data for storage. Numbers from outside enter through `fromCoords` and `fromGeoJson`, which
 * check them and return a Result. The constructors and the mappers check no coordinates, so they
 * need positions that have passed those checks before.
 */
import { InvalidArgument } from '../errors'
import { ifDefined } from '../guards'
import { combine, err, ok, type Result } from '../result'
import { Area } from './area'
import { ensurePosition, isPosition, type Position } from './position'
import { serializationMapper } from './valueMapper'

// The type names of GeoJSON: payloads on the handset and on the server use them.
export const GEOMETRY_TYPE_POINT = 'Point'
export const GEOMETRY_TYPE_POLYGON = 'Polygon'

/**
 * Serves both point classes, which share the type name "Point"; the mapper used decides which
 * class is restored. The area is in hectares.
 */
interface PointData {
  type: typeof GEOMETRY_TYPE_POINT
  coordinates: Position
  area?: number
}

/** One ring, without holes. */
export interface PolygonData {
  type: typeof GEOMETRY_TYPE_POLYGON
  coordinates: [outline: Position[]]
}

export class PointGeometry {
  readonly type = GEOMETRY_TYPE_POINT

  /**
   * Takes the position unchecked; numbers from outside go through `fromCoords`.
   */
  constructor(readonly coords: Position) {}

  static fromCoords(coords: readonly number[]): Result<PointGeometry> {
    return ensurePosition(coords).map(position => new PointGeometry(position))
  }
}

export class PointWithAreaGeometry {
  readonly type = GEOMETRY_TYPE_POINT

  constructor(
    readonly coords: Position,
    readonly area?: Area,
  ) {}

  static fromCoords(coords: readonly number[], hectares?: number): Result<PointWithAreaGeometry> {
    // Both checks must pass: a bad position or a negative area fails the whole point, while
    // missing hectares give a point without an area.
    return combine(ensurePosition(coords), ifDefined(hectares, Area.fromHectares)).map(
      ([position, area]) => new PointWithAreaGeometry(position, area),
    )
  }
}

export class PolygonGeometry {
  readonly type = GEOMETRY_TYPE_POLYGON

  constructor(readonly coordinates: PolygonData['coordinates']) {}

  static fromGeoJson(data: { type: string; coordinates: number[][][] }): Result<PolygonGeometry> {
    // The polygon keeps the arrays of the data and does not copy them, and `toGeoJson` hands out
    // the same arrays, so nobody may change them afterwards.
    return isPolygonData(data) ? ok(new PolygonGeometry(data.coordinates)) : err(new InvalidArgument('Invalid polygon'))
  }

  toGeoJson(): PolygonData {
    return { type: this.type, coordinates: this.coordinates }
  }
}

// A triangle whose last position repeats the first.
const SHORTEST_RING = 4

function isPolygonData(data: { type: string; coordinates: number[][][] }): data is PolygonData {
  // An empty list leaves `outline` undefined, and any ring after the first lands in `holes`; both
  // are refused.
  const [outline, ...holes] = data.coordinates
  if (data.type !== GEOMETRY_TYPE_POLYGON || !outline || holes.length > 0) return false
  // Three positions are refused however good each one is, and a single position out of range
  // refuses the ring.
  return outline.length >= SHORTEST_RING && outline.every(isPosition)
}

export const PointGeometryMapper = serializationMapper(PointGeometry, {
  mapFrom: (point: PointGeometry): PointData => ({ type: point.type, coordinates: point.coords }),
  mapTo: ({ coordinates }) => new PointGeometry(coordinates),
})

export const PointWithAreaGeometryMapper = serializationMapper(PointWithAreaGeometry, {
  mapFrom: (point: PointWithAreaGeometry): PointData => ({
    type: point.type,
    coordinates: point.coords,
    area: point.area?.ha(),
  }),
  // Compared with undefined and not by truth, so a stored area of 0 comes back as an area and not
  // as a missing one.
  mapTo: ({ coordinates, area }) =>
    new PointWithAreaGeometry(coordinates, area === undefined ? undefined : new Area(area)),
})

export const PolygonGeometryMapper = serializationMapper(PolygonGeometry, {
  mapFrom: (polygon: PolygonGeometry) => polygon.toGeoJson(),
  mapTo: ({ coordinates }) => new PolygonGeometry(coordinates),
})
