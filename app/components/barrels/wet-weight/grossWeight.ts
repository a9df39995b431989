import { kgToGrams } from '../../jute-bags'

/** The grams that a typed gross weight stands for. Nothing weighs nothing. */
export const toGrams = (text: string): number | undefined => kgToGrams(text) || undefined

/** Kilograms to two decimals. */
export const toKg = (grams: number): number => Math.round(grams / 10) / 100

export const toKgLabel = (grams: number | undefined, kgLabel: string): string =>
  grams === undefined ? '' : `${toKg(grams)} ${kgLabel}`
