import type { ResultAsync } from '@/domain/kernel'
import { wrapText } from './grn-label/textSizes'
import { renderMonochromeBitmap } from './monochromeBitmap'

// The older of the two languages that label printers speak. Each of its lines ends with a carriage return, too.
const LINE_END = '\r\n'

/** Lengths are in printer dots. */
type CpclLabel = {
  horizontalResolution?: number
  verticalResolution?: number
  labelHeight?: number
  quantity?: number
}

const beginLabel = ({ horizontalResolution = 200, verticalResolution = 200, labelHeight, quantity = 1 }: CpclLabel) =>
  `! 0 ${horizontalResolution} ${verticalResolution} ${labelHeight} ${quantity}`

type CpclText = CpclLabel & {
  font?: number
  rotation?: number
  startX?: number
  startY?: number
  lineSpacing?: number
  magnification?: { width: number; height: number }
  alignment?: string
  /** Longer lines are broken at blanks. */
  maxCharsPerLine?: number
}

/** A label with one line of print for each line of the text. It does not grow with them. */
export const textCplConverter = (text: string, options: CpclText = {}): string => {
  const { font = 7, rotation = 0, startX = 0, startY = 5, lineSpacing = 20, maxCharsPerLine = 0 } = options
  const { magnification = { width: 0, height: 0 }, alignment = 'LEFT', labelHeight = 120 } = options
  const lines = text.replaceAll('\r', '').split('\n')
  const printed = maxCharsPerLine > 0 ? lines.flatMap(line => breakLine(line, maxCharsPerLine)) : lines
  return [
    beginLabel({ ...options, labelHeight }),
    `SETMAG ${magnification.width} ${magnification.height}`,
    alignment,
    ...printed.map((line, index) => `TEXT ${font} ${rotation} ${startX} ${startY + index * lineSpacing} ${line}`),
    'PRINT',
    '',
  ].join(LINE_END)
}

const breakLine = (line: string, maxChars: number): string[] =>
  line.length <= maxChars ? [line] : wrapText(line.split(' ').filter(Boolean).join(' '), maxChars)

type CpclImage = CpclLabel & { startX?: number; startY?: number; width?: number; height?: number }

/** A label with a picture that is fitted into a box. */
export const imageCplConverter = (image: string, options: CpclImage = {}): ResultAsync<string> => {
  const { startX = 10, startY = 10, width = 384, height = 200, labelHeight = 400 } = options
  return renderMonochromeBitmap(image, { width, height }).map(bitmap =>
    [
      beginLabel({ ...options, labelHeight }),
      `EG ${bitmap.widthBytes} ${bitmap.height} ${startX} ${startY} ${bitmap.hex}`,
      'PRINT',
      '',
    ].join(LINE_END),
  )
}
