/** Fills a kilogram field. */
export const gramsToKgInput = (grams: number | undefined): string =>
  grams === undefined ? '' : String(Math.round(grams) / 1000)

/** What a kilogram field keeps of what was typed. */
export const limitKgInput = (text: string): string => /^\d*(?:[.,]\d{0,3})?/.exec(text)?.[0] ?? ''

/** The whole grams that a kilogram field stands for. Nothing when it holds no weight. */
export const kgToGrams = (text: string): number | undefined => {
  const kilograms = text.replace(',', '.').trim()
  if (!/^(?:\d+\.?\d*|\.\d+)$/.test(kilograms)) return undefined
  return Math.round(Number(kilograms) * 1000)
}
