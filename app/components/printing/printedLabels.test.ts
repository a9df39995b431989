import { expect, it } from 'vitest'
import { decodePng, encodePng } from '@/app/kit/pixels'
import { drawStrokes } from '@/app/kit/signature/drawStrokes'
import type { Point } from '@/app/kit/signature/strokes'
import { buildGrnLabel } from './grn-label'
import { renderMonochromeBitmap } from './monochromeBitmap'
import { qrModuleCount } from './qrModules'
import { note } from './testing/note'
import { drawPrintedLabel, readPrintedCodes } from './testing/printedLabels'

const waves = Array.from({ length: 60 }, (_, index): Point => [30 + 9 * index, 120 + 80 * Math.sin(index / 3)])
const pad = { width: 600, height: 240, penWidth: 5, penColor: '#000000', backgroundColor: '#FFFFFF' } as const
const signature = encodePng(drawStrokes({ ...pad, strokes: [waves] }, 360))

const countInk = async (zpl: string) => {
  const { rgba } = decodePng(await drawPrintedLabel(zpl))._unwrapOrThrow()
  return rgba.filter((channel, index) => index % 4 === 0 && channel < 128).length
}
const countBits = (hex: string) => BigInt(`0x${hex}`).toString(2).replaceAll('0', '').length

it('prints a note whose code can be scanned and whose signature is all there', async () => {
  const qrPayload = '$k7_^~é1500.00XAF AX8i4nmwfMOYxNwMDAc5jw'
  const print = async (signature?: string) =>
    buildGrnLabel({ ...note, qrPayload, signature }, qrModuleCount(qrPayload)._unwrapOrThrow())._unwrapOrThrow()
  const signed = await print(signature)
  expect(await readPrintedCodes(await drawPrintedLabel(signed))).toEqual([qrPayload])

  const { hex } = await renderMonochromeBitmap(signature, { width: 360, height: 180 })._unwrapOrThrow()
  expect((await countInk(signed)) - (await countInk(await print()))).toBe(countBits(hex))
})
