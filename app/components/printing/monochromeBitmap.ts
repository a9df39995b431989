import { decodePng, encodePng, type Pixels, scalePixels } from '@/app/kit/pixels'
import { asyncResult, type ResultAsync } from '@/domain/kernel'

/** A picture as a label printer takes it: one bit for each dot, 1 is black. */
export type MonochromeBitmap = {
  width: number
  height: number
  /** Each row begins with a new byte. */
  widthBytes: number
  /** The bytes row after row, without a break. The highest bit is the leftmost dot. */
  hex: string
}

/** In printer dots. Without a height only the width is limited. */
type BitmapBox = { width: number; height?: number }

/** The grey from which on a dot stays white. */
const WHITE_FROM = 128

const HEX_OF_BYTE = Array.from({ length: 256 }, (_, byte) => byte.toString(16).padStart(2, '0'))

/** A picture may come as a data URL or as bare Base64 text. */
const base64Of = (image: string): string => {
  const [text = '', data = text] = image.split(',')
  return data
}

const scaledLength = (length: number, scale: number) => Math.max(1, Math.round(length * scale))

/**
 * The picture as Base64 text of a PNG that is at most so wide. One that need not or cannot be shrunk stays as it is.
 */
export const shrinkImage = async (image: string, maxWidth: number): Promise<string> => {
  const base64 = base64Of(image)
  const shrunk = decodePng(base64).map(pixels => {
    if (pixels.width <= maxWidth) return base64
    const height = scaledLength(pixels.height, maxWidth / pixels.width)
    return base64Of(encodePng(scalePixels(pixels, maxWidth, height)))
  })
  return shrunk.unwrapOr(base64)
}

/** Fits the picture into the box, small ones too, and leaves black and white. */
export const renderMonochromeBitmap = (image: string, box: BitmapBox): ResultAsync<MonochromeBitmap> =>
  asyncResult(async () =>
    decodePng(base64Of(image)).map(pixels => {
      const { width, height = Number.POSITIVE_INFINITY } = box
      const scale = Math.min(width / pixels.width, height / pixels.height)
      return toBitmap(scalePixels(pixels, scaledLength(pixels.width, scale), scaledLength(pixels.height, scale)))
    }),
  )

const toBitmap = ({ width, height, rgba }: Pixels): MonochromeBitmap => {
  const widthBytes = Math.ceil(width / 8)
  const bytes = new Uint8Array(widthBytes * height)
  const dots = new Uint32Array(rgba.buffer, rgba.byteOffset, width * height)
  // Most dots have the colour of their neighbour, and handsets interpret this loop.
  let color: number | undefined
  let isInk = false
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at++) {
      if (dots[at] !== color) {
        color = dots[at]
        isInk = isBlack(rgba, 4 * at)
      }
      if (isInk) (bytes[y * widthBytes + (x >> 3)] as number) |= 0x80 >> (x & 7)
    }
  }
  return { width, height, widthBytes, hex: Array.from(bytes, byte => HEX_OF_BYTE[byte]).join('') }
}

/** Only what is wholly transparent shows the paper. */
const isBlack = (rgba: Uint8Array, at: number): boolean => {
  if (rgba[at + 3] === 0) return false
  const luminance = (rgba[at] as number) * 0.299 + (rgba[at + 1] as number) * 0.587 + (rgba[at + 2] as number) * 0.114
  return luminance < WHITE_FROM
}
