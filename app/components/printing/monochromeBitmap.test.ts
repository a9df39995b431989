/*
 * Checks the scaling, the packing into bits and the choice between black and white on small
 * pictures that are encoded on the spot, then the failures and the shrinking.
 */
import { expect, it } from 'vitest'
import { encodePng } from '@/app/kit/pixels'
import { renderMonochromeBitmap, shrinkImage } from './monochromeBitmap'

type Dot = readonly [red: number, green: number, blue: number, alpha: number]
const BLACK: Dot = [0, 0, 0, 255]

const png = (width: number, height: number, dot: Dot = BLACK) =>
  encodePng({
    width,
    height,
    rgba: new Uint8Array(
      Array(width * height)
        .fill(dot)
        .flat(),
    ),
  })

const render = async (image: string, box: { width: number; height?: number }) =>
  (await renderMonochromeBitmap(image, box))._unwrapOrThrow()

it.each([
  { picture: [1000, 400], box: { width: 360, height: 180 }, fitted: [360, 144, 45] },
  { picture: [100, 50], box: { width: 360, height: 180 }, fitted: [360, 180, 45] },
  { picture: [10, 500], box: { width: 9 }, fitted: [9, 450, 2] },
  { picture: [500, 1], box: { width: 100, height: 100 }, fitted: [100, 1, 13] },
])('fits $picture into $box', async ({ picture: [width = 0, height = 0], box, fitted }) => {
  const bitmap = await render(png(width, height), box)
  expect([bitmap.width, bitmap.height, bitmap.widthBytes]).toEqual(fitted)
  expect(bitmap.hex).toHaveLength(2 * bitmap.widthBytes * bitmap.height)
})

it('fills a row up to whole bytes with white', async () => {
  // Nine dots need two bytes: ff for the first eight, 80 for the ninth in the highest bit.
  expect(await render(png(9, 2), { width: 9 })).toEqual({ width: 9, height: 2, widthBytes: 2, hex: 'ff80ff80' })
})

it.each<[string, Dot, boolean]>([
  ['middle grey', [128, 128, 128, 255], true],
  ['a lighter grey', [129, 129, 129, 255], false],
  ['half transparent black', [0, 0, 0, 128], true],
  ['transparent black', [0, 0, 0, 0], false],
])('prints %s as black: %s', async (_, dot, isBlack) => {
  // Eight equal dots fill exactly one byte, so the answer is all ink or none.
  expect((await render(png(8, 1, dot), { width: 8 })).hex).toBe(isBlack ? 'ff' : '00')
})

it('fails for what is no picture', async () => {
  // Sixty characters of Base64 are 45 bytes, so this PNG breaks off soon after its header.
  const whole = png(50, 50).split(',')[1] as string
  for (const image of ['bm8=', '', whole.slice(0, 60)]) {
    expect(await renderMonochromeBitmap(image, { width: 8 })).toMatchObject({
      error: { message: 'Failed to decode image' },
    })
  }
  expect((await renderMonochromeBitmap('no Base64!', { width: 8 })).isErr()).toBe(true)
})

it('shrinks a wide picture, and gives back any other unchanged', async () => {
  const narrow = png(300, 10)
  // Nothing is scaled or encoded again here; only the prefix of the data URL goes.
  expect(await shrinkImage(narrow, 360)).toBe(narrow.split(',')[1])
  expect(await shrinkImage('data:image/png;base64,bm8=', 360)).toBe('bm8=')

  const shrunk = await shrinkImage(png(1000, 400), 360)
  expect(shrunk).toMatch(/^[A-Za-z0-9+/]+={0,2}$/)
  // Rendering at the width it already has keeps the scale at 1 and so shows the size of the shrunk
  // picture: 400 * 0.36 = 144.
  expect(await render(shrunk, { width: 360 })).toMatchObject({ width: 360, height: 144 })
})
