/** A barrel seen from the side, 372 high: the lid between `left` and `right`, the body as wide as the drawing. */
const barrelPath = (width: number, left: number, right: number) =>
  [
    `M${left + 12} 0H${right - 12}`,
    `C${right - 4} 0 ${right} 4 ${right} 12V43`,
    `C${right} 50 ${right - 2} 53.37 ${right - 6} 53.37`,
    `C${right + 8} 70 ${width} 90 ${width} 112V300`,
    `C${width} 322 ${width - 8} 342 ${width - 19} 354`,
    `C${width - 30} 365 ${width * 0.66} 372 ${width / 2} 372`,
    `C${width * 0.34} 372 30 365 19 354`,
    'C8 342 0 322 0 300V112',
    `C0 90 ${left - 8} 70 ${left + 6} 53.37`,
    `C${left + 2} 53.37 ${left} 50 ${left} 43V12`,
    `C${left} 4 ${left + 4} 0 ${left + 12} 0Z`,
  ].join('')

export const BARREL_DRAWING_HEIGHT = 372
export const SMALL_BARREL_WIDTH = 219
export const STANDARD_BARREL_WIDTH = 260

export const smallBarrelPath = barrelPath(SMALL_BARREL_WIDTH, 15, 202.9)
export const standardBarrelPath = barrelPath(STANDARD_BARREL_WIDTH, 17.8, 240.8)
