/*
 * Pins the slider's arithmetic with tables of cases, all without rendering. Touches go through
 * placeOf and back through sizeTypeAt, steps go through steppedSizeType, and whole layouts go
 * through layOutSlider with Math.round as the pixel rounding.
 */
import { expect, it } from 'vitest'
import type { DryingTableSectionSizeType } from '@/domain/processing'
import { layOutSlider, placeOf, sizeTypeAt, steppedSizeType } from './sliderGeometry'

type SizeType = DryingTableSectionSizeType

/** A rail on which a hundredth of the table is one unit long. */
const railWidth = 116
/**
 * Runs from large to small while `smaller` runs the other way, so the cases also show that the
 * order of a list matters in a tie and nowhere else.
 */
const free = ['1/2', '3/8', '1/3', '1/4', '1/6', '1/8'] as const
/** For a section of a half that is to shrink. */
const smaller = ['1/8', '1/6', '1/4', '1/3', '3/8'] as const

it.each<[size: number, sizeTypes: readonly SizeType[], chosen: SizeType | undefined]>([
  [0.3, free, '1/3'],
  [1, free, '1/2'],
  [-1, free, '1/8'],
  [1, smaller, '3/8'],
  // Just between two, the list says which.
  [0.4375, free, '1/2'],
  [0.4375, free.toReversed(), '3/8'],
  [0.5, [], undefined],
])('a touch at %d of the table among %o chooses %s', (size, sizeTypes, chosen) => {
  // On this rail 0.3 becomes 8 + 0.3 * 100 = 38, which is read back as 0.3 and lies nearer to 1/3
  // than to 1/4.
  expect(sizeTypeAt(placeOf(size, railWidth), railWidth, sizeTypes)).toBe(chosen)
})

it.each<[value: SizeType, by: number, sizeTypes: readonly SizeType[], next: SizeType | undefined]>([
  ['1/2', 1, free, undefined],
  ['1/2', -1, free, '3/8'],
  ['1/2', -5, free, '1/8'],
  ['1/4', Number.POSITIVE_INFINITY, free, '1/2'],
  ['1/8', -1, free, undefined],
  ['1/2', -1, smaller, '3/8'],
  ['1/2', 1, smaller, undefined],
])('from %s %d steps among %o lead to %s', (value, by, sizeTypes, next) => {
  // An infinite step is cut to the number of sizes ahead, so it ends at the last of them.
  expect(steppedSizeType(value, by, sizeTypes)).toBe(next)
})

it.each<[value: SizeType, busySize: number, parts: object]>([
  ['Full', 0, { handleLeft: 106, activeWidth: 104, restLeft: 114, busyLeft: undefined, indicatorLeft: 68 }],
  ['1/4', 1 / 2, { handleLeft: 31, restLeft: 39, busyLeft: 58, indicatorLeft: 9 }],
  ['1/2', 1 / 2, { handleLeft: 56, restLeft: 64, busyLeft: 64 }],
  ['1/8', 7 / 8, { indicatorLeft: 0, busyLeft: 27 }],
])('at %s, with %d of the table taken, the parts stand at %o', (value, busySize, parts) => {
  // Full has its middle at 108: the handle starts at 106, and the indicator would start at 84 but
  // is held at 116 - 48 = 68. toMatchObject lets a row leave out parts it doesn't test.
  expect(layOutSlider({ railWidth, value, busySize }, Math.round)).toMatchObject(parts)
})
