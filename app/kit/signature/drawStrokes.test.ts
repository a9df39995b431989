/*
 * Draws strokes into a tiny picture and compares it dot by dot, once as text on white paper and
 * once by its alpha values on transparent paper.
 */
import { expect, it } from 'vitest'
import { drawStrokes } from './drawStrokes'
import type { Stroke } from './strokes'

/**
 * The scale is 16 / 32 = 0.5, so the picture is 8 dots high and the pen's radius is 4 * 0.5 / 2 =
 * 1.
 */
const draw = (strokes: readonly Stroke[], backgroundColor: '#FFFFFF' | 'transparent' = '#FFFFFF') => {
  const pad = { strokes, width: 32, height: 16, penWidth: 4, penColor: '#000000', backgroundColor } as const
  return drawStrokes(pad, 16)
}

/** One character for each dot: "#" is ink, "+" its edge, "." paper. */
const textOf = ({ width, rgba }: ReturnType<typeof draw>) => {
  const dots = Array.from({ length: rgba.length / 4 }, (_, dot) => rgba[4 * dot] as number)
  const characters = dots.map(red => (red === 0 ? '#' : red === 255 ? '.' : '+')).join('')
  return characters.match(new RegExp(`.{${width}}`, 'g'))
}

it('draws lines and dots in the size of the picture, and cuts off what leaves the pad', () => {
  const line: Stroke = [
    [-8, 4],
    [4, 4],
    [12, 4],
  ]
  // The line runs at y = 2 and ends at x = 6, where the dot centred on 6.5 gets only part of the
  // ink. The last stroke lands at y = 45, below all 8 rows.
  expect(textOf(draw([line, [[24, 10]], [[24, 90]]]))).toEqual([
    '................',
    '######+.........',
    '######+.........',
    '................',
    '...........++...',
    '...........++...',
    '................',
    '................',
  ])
})

it('leaves the paper transparent when it has no colour', () => {
  const { rgba } = draw([[[16, 8]]], 'transparent')
  const alphas = rgba.filter((_, index) => index % 4 === 3)
  expect(alphas.filter(alpha => alpha > 0)).toHaveLength(4)
})
