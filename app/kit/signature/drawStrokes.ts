import type { Pixels } from '../pixels'
import { type Point, pointsAlong, type Stroke } from './strokes'

export type HexColor = `#${string}`

type Drawing = {
  strokes: readonly Stroke[]
  /** The size of the pad that they were drawn on. */
  width: number
  height: number
  penWidth: number
  penColor: HexColor
  backgroundColor: HexColor | 'transparent'
}

/** Draws in script, so that every platform gives the same picture, and at once in its final width. */
export const drawStrokes = (drawing: Drawing, width: number): Pixels => {
  const scale = width / drawing.width
  const height = Math.max(1, Math.round(drawing.height * scale))
  const ink = new Uint8Array(width * height)
  for (const stroke of drawing.strokes) {
    const points = pointsAlong(stroke).map(([x, y]): Point => [x * scale, y * scale])
    points.forEach((point, index) => {
      coverLine({ ink, width, height }, points[Math.max(0, index - 1)] as Point, point, (drawing.penWidth * scale) / 2)
    })
  }
  return { width, height, rgba: colorInk(ink, drawing) }
}

type Canvas = { ink: Uint8Array; width: number; height: number }

/** Inks the dots around a line with round ends. Those at its edge get a part of the ink. */
const coverLine = ({ ink, width, height }: Canvas, [x1, y1]: Point, [x2, y2]: Point, radius: number) => {
  const reach = radius + 0.5
  const [dx, dy] = [x2 - x1, y2 - y1]
  const squaredLength = dx * dx + dy * dy || 1
  const bottom = Math.min(height - 1, Math.max(y1, y2) + reach)
  const right = Math.min(width - 1, Math.max(x1, x2) + reach)
  for (let y = Math.max(0, Math.floor(Math.min(y1, y2) - reach)); y <= bottom; y++) {
    for (let x = Math.max(0, Math.floor(Math.min(x1, x2) - reach)); x <= right; x++) {
      const [toX, toY] = [x + 0.5 - x1, y + 0.5 - y1]
      const share = Math.min(1, Math.max(0, (toX * dx + toY * dy) / squaredLength))
      const distance = Math.hypot(toX - share * dx, toY - share * dy)
      const cover = Math.round(255 * Math.min(1, reach - distance))
      const at = y * width + x
      if (cover > (ink[at] as number)) ink[at] = cover
    }
  }
}

const colorInk = (ink: Uint8Array, { penColor, backgroundColor }: Drawing): Uint8Array => {
  const pen = channelsOf(penColor)
  const paper = backgroundColor === 'transparent' ? undefined : channelsOf(backgroundColor)
  const rgba = new Uint8Array(4 * ink.length)
  if (paper) new Uint32Array(rgba.buffer).fill(new Uint32Array(Uint8Array.of(...paper, 255).buffer)[0] as number)
  ink.forEach((cover, dot) => {
    if (cover === 0) return
    const share = cover / 255
    const mixed = pen.map((channel, index) =>
      paper ? channel * share + (paper[index] as number) * (1 - share) : channel,
    )
    rgba.set([...mixed.map(Math.round), paper ? 255 : cover], 4 * dot)
  })
  return rgba
}

/** Red, green and blue of "#RRGGBB". */
const channelsOf = (color: HexColor): number[] =>
  [1, 3, 5].map(start => Number.parseInt(color.slice(start, start + 2), 16))
