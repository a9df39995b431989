/*
 * Compares sample roles of both themes with literal colours, which catches a tone that has slipped
 * to a neighbouring place in its palette.
 */
import { expect, it } from 'vitest'
import { facilityColors, fieldColors } from './colorRoles'
import { colors, colorsOpacity } from './palettes'

it('takes every tone of both themes from the palettes', () => {
  expect(facilityColors).toMatchObject({ primary: '#6E3900', background: '#FFF8F5', surface: '#FFF8F3' })
  expect(facilityColors).toMatchObject({ surfaceContainerLow: '#FEF2E5', outlineVariant: '#D6C3B7' })
  expect(fieldColors).toMatchObject({ primary: '#77236D', background: '#FFF7F9', surface: '#FFF7F9' })
  for (const theme of [facilityColors, fieldColors]) {
    expect(theme).toMatchObject({ error: '#BA1A1A', success: '#626200', warningContainer: '#FBBB45' })
  }
})

it('writes each colour as six hexadecimal digits, so that an opacity can follow', () => {
  const tones = Object.values(colors).flatMap(palette => Object.values(palette))
  // Eight palettes of 18 tones, two neutral ones of 22 and three shared ones of 18 make 242. A
  // missing colour would read '#undefined' and fail the pattern below.
  expect(tones).toHaveLength(8 * 18 + 2 * 22 + 3 * 18)
  expect(tones.filter(tone => !/^#[0-9A-F]{6}$/.test(tone))).toEqual([])
  expect(facilityColors.onSurface + colorsOpacity[10]).toBe('#1D1B1A1A')
})
