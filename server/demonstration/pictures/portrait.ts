/*
 * Paints a face from a number and a gender, with no randomness, so the same input gives the same
 * picture. The number picks each colour by remainder from lists of different lengths, which keeps
 * neighbours in a list apart. Shapes are painted from back to front, so the order of the calls is
 * part of the drawing.
 */
import { Canvas, type Colour } from './Canvas'

const SIZE = 256

const backgrounds: Colour[] = [
  [214, 226, 204],
  [236, 219, 190],
  [203, 221, 229],
  [232, 207, 199],
  [219, 213, 233],
]
const skins: Colour[] = [
  [92, 58, 38],
  [115, 74, 48],
  [76, 47, 32],
  [134, 88, 58],
]
const shirts: Colour[] = [
  [46, 110, 92],
  [196, 84, 48],
  [52, 84, 142],
  [222, 170, 58],
  [132, 52, 84],
  [240, 236, 226],
  [84, 92, 100],
]
const hair: Colour = [28, 22, 20]
const white: Colour = [250, 248, 244]

interface Sitter {
  /** People with different numbers look different. */
  number: number
  isWoman: boolean
}

/** A friendly face, so that lists of people look like lists of people. */
export function drawPortrait({ number, isWoman }: Sitter): Buffer {
  const skin = pick(skins, number)
  // Steps of 3 through seven shirts meet all of them before one returns: 1, 4, 0, 3, 6, 2, 5.
  const shirt = pick(shirts, number * 3 + 1)
  const shade = skin.map(part => part * 0.8) as unknown as Colour
  const scarf = isWoman && number % 3 === 0 ? pick(shirts, number + 2) : hair
  const faceWidth = 46 + (number % 4) * 2

  const canvas = new Canvas(SIZE, SIZE).fill(pick(backgrounds, number))
  // Has to come before the shirt and the face, which cover its middle and leave long hair or a
  // scarf at the sides.
  if (isWoman) canvas.ellipse(128, 104, faceWidth + 16, 66, scarf)
  canvas
    .ellipse(128, 262, 92, 72, shirt)
    .ellipse(128, 186, 24, 26, shade)
    .ellipse(128 - faceWidth, 122, 9, 13, shade)
    .ellipse(128 + faceWidth, 122, 9, 13, shade)
    .ellipse(128, 96, faceWidth + 2, 50, scarf)
    .ellipse(128, 122, faceWidth, 56, skin)
  for (const side of [-1, 1]) {
    const x = 128 + side * 19
    canvas.ellipse(x, 102, 10, 2.5, hair).ellipse(x, 116, 8, 5.5, white).ellipse(x, 116, 4, 4.5, hair)
  }
  canvas.ellipse(128, 134, 7, 4.5, shade)
  // A smile is what an ellipse of skin leaves of one of teeth.
  canvas.ellipse(128, 151, 17, 9, white).ellipse(128, 146, 20, 8, skin)
  if (!isWoman && number % 2 === 0) canvas.ellipse(128, 171, 12, 4, hair)
  return canvas.toPng()
}

/**
 * Expects a whole number from 0 up; a negative remainder would find nothing in the list.
 */
const pick = <T>(list: readonly T[], number: number) => list[number % list.length] as T
