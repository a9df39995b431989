import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { drawLabel } from '@/app/platform/simulated/labelDrawing'

// Its file for imports is none that Node could read.
const { zplToBase64Async }: typeof import('zpl-renderer-js') = createRequire(import.meta.url)('zpl-renderer-js')

prepareZXingModule({
  overrides: {
    wasmBinary: readFileSync('node_modules/zxing-wasm/dist/reader/zxing_reader.wasm').buffer as ArrayBuffer,
  },
})

/** A label as it would come out of the printer, as a PNG picture in Base64 text. */
export const drawPrintedLabel = async (zpl: string): Promise<string> => {
  const picture = await drawLabel(zplToBase64Async, zpl)
  return picture.slice(picture.indexOf(',') + 1)
}

/** What a camera reads on a label. */
export const readPrintedCodes = async (png: string): Promise<string[]> => {
  const codes = await readBarcodes(Buffer.from(png, 'base64'), { formats: ['QRCode'] })
  return codes.map(({ text }) => text)
}
