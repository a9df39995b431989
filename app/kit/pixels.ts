import UPNG from 'upng-js'
import { DataUrl } from '@/client'
import { err, fromThrowable, ok, type Result, RuntimeError } from '@/domain/kernel'

/** A picture as dots, row after row from the top: red, green, blue and alpha of each, from 0 to 255. */
export type Pixels = { width: number; height: number; rgba: Uint8Array }

const NOT_A_PICTURE = 'Failed to decode image'

const readPng = fromThrowable(
  ({ buffer }: Uint8Array<ArrayBuffer>): Pixels => {
    const picture = UPNG.decode(buffer)
    const [frame] = UPNG.toRGBA8(picture)
    return { width: picture.width, height: picture.height, rgba: new Uint8Array(frame as ArrayBuffer) }
  },
  thrown => new RuntimeError(NOT_A_PICTURE, { cause: thrown }),
)

/** The dots of a PNG picture that comes as Base64 text. */
export const decodePng = (base64: string): Result<Pixels> =>
  DataUrl.fromBase64(base64).andThen((bytes): Result<Pixels> => {
    const pixels = readPng(bytes)
    // Bytes that break off in the middle give a picture without an end, or one without a size.
    const isWhole = pixels.isOk() && pixels.value.rgba.length === 4 * pixels.value.width * pixels.value.height
    return isWhole && pixels.value.rgba.length > 0 ? ok(pixels.value) : err(new RuntimeError(NOT_A_PICTURE))
  })

/** The picture as the address of a PNG file, without any loss. It must have more than a handful of dots. */
export const encodePng = ({ width, height, rgba }: Pixels): string => {
  const data = new Uint8Array(UPNG.encode([rgba.buffer as ArrayBuffer], width, height, 0))
  return DataUrl.build({ data, mimeType: 'image/png' })
}

/** Each new dot is the mean of the old ones under it. What is transparent has no colour to add. */
export const scalePixels = (source: Pixels, width: number, height: number): Pixels => {
  if (source.width === width && source.height === height) return source
  const rgba = new Uint8Array(4 * width * height)
  for (let y = 0; y < height; y++) {
    const rows = spanUnder(y, height, source.height)
    for (let x = 0; x < width; x++) {
      const mean = meanColor(source, spanUnder(x, width, source.width), rows)
      rgba.set(mean, 4 * (y * width + x))
    }
  }
  return { width, height, rgba }
}

type Span = readonly [start: number, end: number]

const spanUnder = (index: number, count: number, sourceCount: number): Span => {
  const start = Math.floor((index * sourceCount) / count)
  return [start, Math.max(start + 1, Math.floor(((index + 1) * sourceCount) / count))]
}

const meanColor = ({ width, rgba }: Pixels, [left, right]: Span, [top, bottom]: Span) => {
  let [red, green, blue, alpha] = [0, 0, 0, 0]
  for (let y = top; y < bottom; y++) {
    for (let at = 4 * (y * width + left); at < 4 * (y * width + right); at += 4) {
      const weight = rgba[at + 3] as number
      red += weight * (rgba[at] as number)
      green += weight * (rgba[at + 1] as number)
      blue += weight * (rgba[at + 2] as number)
      alpha += weight
    }
  }
  if (alpha === 0) return [0, 0, 0, 0]
  const opacity = Math.round(alpha / ((right - left) * (bottom - top)))
  return [Math.round(red / alpha), Math.round(green / alpha), Math.round(blue / alpha), opacity]
}
