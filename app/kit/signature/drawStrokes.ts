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

/** How much ink a dot can get. So few shades make small files, and signatures travel over bad networks. */
const FULL = 14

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

/**
 * Inks the dots around a line with round ends. Those at its edge get a part of the ink. Handsets interpret the inner
 * loop, so it makes no objects.
 */
const coverLine = ({ ink, width, height }: Canvas, [x1, y1]: Point, [x2, y2]: Point, radius: number) => {
  const reach = radius + 0.5
  const dx = x2 - x1
  const dy = y2 - y1
  const squaredLength = dx * dx + dy * dy || 1
  const left = Math.max(0, Math.floor(Math.min(x1, x2) - reach))
  const right = Math.min(width - 1, Math.max(x1, x2) + reach)
  const bottom = Math.min(height - 1, Math.max(y1, y2) + reach)
  for (let y = Math.max(0, Math.floor(Math.min(y1, y2) - reach)); y <= bottom; y++) {
    for (let x = left; x <= right; x++) {
      const toX = x + 0.5 - x1
      const toY = y + 0.5 - y1
      const share = Math.min(1, Math.max(0, (toX * dx + toY * dy) / squaredLength))
      const offX = toX - share * dx
      const offY = toY - share * dy
      const cover = Math.round(FULL * Math.min(1, reach - Math.sqrt(offX * offX + offY * offY)))
      const at = y * width + x
      if (cover > (ink[at] as number)) ink[at] = cover
    }
  }
}

const colorInk = (ink: Uint8Array, drawing: Drawing): Uint8Array => {
  const colors = colorsByInk(drawing)
  const dots = new Uint32Array(ink).map(cover => colors[cover] as number)
  return new Uint8Array(dots.buffer)
}

/** What each amount of ink looks like on the paper, as one number for four channels. */
const colorsByInk = ({ penColor, backgroundColor }: Drawing): Uint32Array => {
  const pen = channelsOf(penColor)
  const paper = backgroundColor === 'transparent' ? undefined : channelsOf(backgroundColor)
  const rgba = new Uint8Array(4 * (FULL + 1))
  for (let cover = 0; cover <= FULL; cover++) {
    const share = cover / FULL
    const mixed = paper?.map((channel, index) => Math.round(channel + ((pen[index] as number) - channel) * share))
    rgba.set(mixed ? [...mixed, 255] : [...pen, Math.round(255 * share)], 4 * cover)
  }
  return new Uint32Array(rgba.buffer)
}

/** Red, green and blue of "#RRGGBB". */
const channelsOf = (color: HexColor): number[] =>
  [1, 3, 5].map(start => Number.parseInt(color.slice(start, start + 2), 16))
