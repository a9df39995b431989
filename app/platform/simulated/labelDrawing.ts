/** Draws ZPL as a PNG picture in Base64 text. */
export type DrawZpl = (zpl: string, widthMm: number, heightMm: number, dotsPerMm: number) => Promise<string>

const DOTS_PER_MM = 8
const LABEL_WIDTH_MM = 72

/** What a printer would bring out, dot by dot, as the address of a picture. Fails for other languages than ZPL. */
export const drawLabel = async (draw: DrawZpl, zpl: string): Promise<string> => {
  const [, length] = /\^LL(\d+)/.exec(zpl) ?? []
  if (!length) throw new Error('Only ZPL can be drawn')
  // The letters of the drawing are a little wider than the printer's, and a full line would break.
  const wider = zpl.replaceAll('^FB528,', '^FB532,')
  const png = await draw(wider, LABEL_WIDTH_MM, Number(length) / DOTS_PER_MM, DOTS_PER_MM)
  return `data:image/png;base64,${png}`
}
