/*
 * Checks that geometries refuse bad coordinates, rings and areas, and that each kind survives
 * being stored as JSON and read back.
 */
import { expect, test } from 'vitest'
import {
  GEOMETRY_TYPE_POLYGON,
  PointGeometry,
  PointGeometryMapper,
  PointWithAreaGeometry,
  PointWithAreaGeometryMapper,
  PolygonGeometry,
  PolygonGeometryMapper,
} from './geometry'
import type { ValueMapper } from './valueMapper'

/**
 * The last position repeats the first, so these four are the shortest ring allowed.
 */
const triangle = [
  [32.5, 0.3],
  [32.6, 0.3],
  [32.6, 0.4],
  [32.5, 0.3],
]

test('positions are longitude and latitude within their ranges', () => {
  expect(PointGeometry.fromCoords([120, 10])._unwrapOrThrow().coords).toEqual([120, 10])
  // In turn: a latitude of 120, a longitude of 181, one number too few, one too many, and a NaN.
  for (const damaged of [[10, 120], [181, 0], [32.5], [32.5, 0.3, 1100], [Number.NaN, 0]]) {
    expect(PointGeometry.fromCoords(damaged).isErr()).toBe(true)
  }
})

test('a point may have an area, but no negative one', () => {
  expect(PointWithAreaGeometry.fromCoords([32.5, 0.3], 2.5)._unwrapOrThrow().area?.ha()).toBe(2.5)
  expect(PointWithAreaGeometry.fromCoords([32.5, 0.3])._unwrapOrThrow().area).toBeUndefined()
  expect(PointWithAreaGeometry.fromCoords([32.5, 0.3], -1).isErr()).toBe(true)
})

test('a polygon gives its data back, and needs rings of four positions', () => {
  const data = { type: GEOMETRY_TYPE_POLYGON, coordinates: [triangle] }
  expect(PolygonGeometry.fromGeoJson(data)._unwrapOrThrow().toGeoJson()).toEqual(data)
  // In turn: no ring at all, a ring of three positions, a ring ending at latitude 91, and a second
  // ring, which would be a hole.
  for (const coordinates of [[], [triangle.slice(1)], [[...triangle, [0, 91]]], [triangle, triangle]]) {
    expect(PolygonGeometry.fromGeoJson({ ...data, coordinates }).isErr()).toBe(true)
  }
  expect(PolygonGeometry.fromGeoJson({ ...data, type: 'Point' }).isErr()).toBe(true)
})

test.each<[string, object, ValueMapper]>([
  ['point', PointGeometry.fromCoords([32.5, 0.3])._unwrapOrThrow(), PointGeometryMapper],
  ['point with area', PointWithAreaGeometry.fromCoords([32.5, 0.3], 2.5)._unwrapOrThrow(), PointWithAreaGeometryMapper],
  ['point without area', PointWithAreaGeometry.fromCoords([32.5, 0.3])._unwrapOrThrow(), PointWithAreaGeometryMapper],
  [
    'polygon',
    PolygonGeometry.fromGeoJson({ type: GEOMETRY_TYPE_POLYGON, coordinates: [triangle] })._unwrapOrThrow(),
    PolygonGeometryMapper,
  ],
])('a stored %s comes back as the same value', (_, geometry, mapper) => {
  // Going through JSON text drops keys that are undefined, so the point without an area is stored
  // with no `area` key, as it would be in real storage.
  const stored = JSON.parse(JSON.stringify(mapper.mapFrom(geometry)))
  const restored = mapper.mapTo(stored)
  expect(restored).toEqual(geometry)
  // `toEqual` ignores classes, so a plain object with the same fields would pass without this
  // line.
  expect(restored).toBeInstanceOf(geometry.constructor)
})
