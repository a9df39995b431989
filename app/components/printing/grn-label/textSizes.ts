/** How wide a line of text may be. */
export const TEXT_WIDTH = 528

/** A font of the printer; its characters, and the room that a line of them takes. */
export type TextSize = {
  font: string
  height: number
  width: number
  lineHeight: number
  charsPerLine: number
}

const textSize = (font: string, height: number, width: number, lineHeight: number): TextSize => ({
  font,
  height,
  width,
  lineHeight,
  charsPerLine: Math.floor(TEXT_WIDTH / width),
})

export const textSizes = {
  small: textSize('B', 11, 7, 16),
  normal: textSize('D', 18, 10, 24),
  big: textSize('F', 26, 13, 34),
  huge: textSize('0', 78, 36, 92),
}

export const CHARS_PER_LINE = textSizes.normal.charsPerLine

/** Breaks a text at blanks into lines that fit. A word that is longer than a line stays whole. */
export const wrapText = (text: string, charsPerLine: number): string[] => {
  if (text.length <= charsPerLine) return [text]
  const [first = '', ...words] = text.split(' ')
  const lines: string[] = []
  let line = first
  for (const word of words) {
    const longer = `${line} ${word}`
    if (longer.length <= charsPerLine) line = longer
    else {
      lines.push(line)
      line = word
    }
  }
  return [...lines, line]
}
