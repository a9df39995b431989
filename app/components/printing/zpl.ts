import type { MonochromeBitmap } from './monochromeBitmap'

/** In printer dots, as every length of a label. */
export const LABEL_WIDTH = 576

/** Makes the characters harmless that mean something to the printer. Underscores first: the others bring new ones. */
export const zplEscape = (text: string): string =>
  text.replaceAll('_', '_5F').replaceAll('^', '_5E').replaceAll('~', '_7E')

/** Where something of this width begins to stand in the middle. */
const centredX = (width: number): number => Math.round((LABEL_WIDTH - width) / 2)

/** One whole label. */
export const zplLabel = (length: number, parts: readonly string[]): string =>
  ['^XA', '^CI28', `^PW${LABEL_WIDTH}`, `^LL${length}`, ...parts, '^XZ'].join('\n')

type QrField = {
  payload: string
  moduleCount: number
  /** Dots for each side of a square. */
  magnification: number
}

export const qrField = ({ payload, moduleCount, magnification }: QrField, y: number): string =>
  `^FO${centredX(moduleCount * magnification)},${y}^BQN,2,${magnification}^FH^FDMA,${zplEscape(payload)}^FS`

export const bitmapField = ({ width, height, widthBytes, hex }: MonochromeBitmap, y: number): string => {
  const byteCount = widthBytes * height
  const rows = Array.from({ length: height }, (_, row) => hex.slice(2 * widthBytes * row, 2 * widthBytes * (row + 1)))
  return `^FO${centredX(width)},${y}^GFA,${byteCount},${byteCount},${widthBytes},\n${rows.join('\n')}^FS`
}
