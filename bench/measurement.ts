export interface Measurement {
  name: string
  figure: number
  unit: string
  /** The same work done by the bare engine in the same run. */
  bare?: number
  /** What it should be at most. */
  goal?: number
  /** For how long the page answered nothing at the worst. */
  blockMs?: number
  /** The same with ids that are in no order. */
  scattered?: number
}

/** Of several runs, so that one hiccup of the machine does not count. */
export function median(figures: number[]): number {
  return figures.toSorted((a, b) => a - b)[Math.floor(figures.length / 2)] ?? Number.NaN
}
