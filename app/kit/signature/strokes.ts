export type Point = readonly [x: number, y: number]
/** Where a finger was between touching the glass and leaving it. */
export type Stroke = readonly Point[]

type Curve = { from: Point; bend: Point; to: Point }

const between = ([x, y]: Point, [otherX, otherY]: Point): Point => [(x + otherX) / 2, (y + otherY) / 2]

/** A finger is seen a few times a second: curves from middle to middle take away the corners. */
const curvesOf = (stroke: Stroke): Curve[] => {
  const first = stroke[0] as Point
  const last = stroke.at(-1) as Point
  if (stroke.length < 3) return [{ from: first, bend: first, to: last }]
  return stroke.slice(1, -1).map((bend, index, bends) => ({
    from: index === 0 ? first : between(stroke[index] as Point, bend),
    bend,
    to: index === bends.length - 1 ? last : between(bend, stroke[index + 2] as Point),
  }))
}

/** The stroke for an SVG path. */
export const pathOf = (stroke: Stroke): string =>
  `M${stroke[0]}${curvesOf(stroke)
    .map(({ bend, to }) => `Q${bend} ${to}`)
    .join('')}`

/** Points along the stroke, near enough to each other for straight lines between them. */
export const pointsAlong = (stroke: Stroke): Point[] => [
  stroke[0] as Point,
  ...curvesOf(stroke).flatMap(curve => {
    const steps = stepsOf(curve)
    return Array.from({ length: steps }, (_, step) => pointAt(curve, (step + 1) / steps))
  }),
]

const STEP_LENGTH = 8
const stepsOf = ({ from, to }: Curve) => 1 + Math.floor(Math.hypot(to[0] - from[0], to[1] - from[1]) / STEP_LENGTH)

const pointAt = ({ from, bend, to }: Curve, share: number): Point => {
  const along = (axis: 0 | 1) =>
    (1 - share) ** 2 * from[axis] + 2 * share * (1 - share) * bend[axis] + share ** 2 * to[axis]
  return [along(0), along(1)]
}
