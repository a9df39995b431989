/** A line of the normal size holds so many characters, with the gaps between them. */
const LINE_COLUMNS = 44

/** One row of the table of barrels. A text that is too long pushes the others to the right. */
export const barrelsRow = (first: string, second: string, third: string): string =>
  first.padEnd(22) + second.padStart(10) + third.padStart(12)

export const BARRELS_HEADER = [
  barrelsRow('Barrels', 'Dry wt', 'Total,'),
  barrelsRow('received:', 'per barrel', 'kg'),
] as const

/** One text at each end of the line. */
export const spread = (left: string, right: string): string => left.padEnd(LINE_COLUMNS - right.length) + right

/** The end of an id, which is enough for people to compare. */
export const shortId = (id: string): string => id.slice(id.lastIndexOf('-') + 1)
