/*
 * Draws a goods note label to a picture and checks the ink itself. A QR reader has to give the
 * payload back, and the signature has to add exactly as many dark pixels as its bitmap has set
 * bits.
 */
import { expect, it } from 'vitest'
import { decodePng } from '@/app/kit/pixels'
import { buildGrnLabel } from './grn-label'
import { renderMonochromeBitmap } from './monochromeBitmap'
import { qrModuleCount } from './qrModules'
import { drawSignature, note } from './testing/note'
import { drawPrintedLabel, readPrintedCodes } from './testing/printedLabels'

const countInk = async (zpl: string) => {
  const { rgba } = decodePng(await drawPrintedLabel(zpl))._unwrapOrThrow()
  // RGBA holds four values a pixel, so index 0, 4, 8 and so on are the red ones.
  return rgba.filter((channel, index) => index % 4 === 0 && channel < 128).length
}
const countBits = (hex: string) => BigInt(`0x${hex}`).toString(2).replaceAll('0', '').length

it('prints a note whose code can be scanned and whose signature is all there', async () => {
  const qrPayload = '$k7_^~é1500.00XAF AX8i4nmwfMOYxNwMDAc5jw'
  const print = async (signature?: string) =>
    buildGrnLabel({ ...note, qrPayload, signature }, qrModuleCount(qrPayload)._unwrapOrThrow())._unwrapOrThrow()
  const signature = drawSignature()
  const signed = await print(signature)
  expect(await readPrintedCodes(await drawPrintedLabel(signed))).toEqual([qrPayload])

  const { hex } = await renderMonochromeBitmap(signature, { width: 360, height: 180 })._unwrapOrThrow()
  // Subtracting the unsigned print cancels the ink that both labels share.
  expect((await countInk(signed)) - (await countInk(await print()))).toBe(countBits(hex))
})
