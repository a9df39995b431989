import { kgToGrams } from '../../jute-bags'
import { toKg } from '../measures'

/** The grams that a typed gross weight stands for. Nothing weighs nothing. */
export const toGrams = (text: string): number | undefined => kgToGrams(text) || undefined

export const toKgLabel = (grams: number | undefined, kgLabel: string): string =>
  grams === undefined ? '' : `${toKg(grams)} ${kgLabel}`
