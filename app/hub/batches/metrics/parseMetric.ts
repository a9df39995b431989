/** Both ends belong to it. */
export type MetricRange = { min: number; max: number }

export const PH_RANGE: MetricRange = { min: 1, max: 14 }
export const BRIX_PCT_RANGE: MetricRange = { min: 1, max: 99 }
export const MOISTURE_RANGE: MetricRange = { min: 0, max: 100 }

const DECIMAL = /^[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?$/i

/** The measured value that a field stands for. Nothing when it is no number, or out of range. */
export const parseMetric = (text: string, { min, max }: MetricRange): number | undefined => {
  const decimal = text.replace(',', '.').trim()
  if (!DECIMAL.test(decimal)) return undefined
  const value = Number(decimal)
  return value >= min && value <= max ? value : undefined
}
