import type { PolygonData, Position } from '@/domain'

const METRES_PER_DEGREE = 111_320

/** So many metres to the east and to the north. */
export function moved([longitude, latitude]: Position, east: number, north: number): Position {
  const shrinking = Math.cos((latitude * Math.PI) / 180)
  return [rounded(longitude + east / (METRES_PER_DEGREE * shrinking)), rounded(latitude + north / METRES_PER_DEGREE)]
}

/** A piece of land of that size as somebody would walk around it: six to nine corners, none in line. */
export function outlineAround(centre: Position, hectares: number, number: number): PolygonData {
  const corners = 6 + (number % 4)
  const radius = Math.sqrt((hectares * 10_000) / Math.PI)
  const outline = Array.from({ length: corners }, (_, corner) => {
    const angle = ((corner + 0.3 * Math.sin(number + corner)) / corners) * 2 * Math.PI
    const distance = radius * (1 + 0.18 * Math.sin(number * 5 + corner * 2.4))
    return moved(centre, distance * Math.cos(angle), distance * Math.sin(angle))
  })
  return { type: 'Polygon', coordinates: [[...outline, outline[0] as Position]] }
}

/** To a tenth of a metre, as handsets write positions. */
const rounded = (degrees: number) => Math.round(degrees * 1e6) / 1e6
