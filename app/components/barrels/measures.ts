import { type Barrel, estimateDryWeightByVolumeInGrams } from '@/domain/collection'

export const WhichVolume = {
  /** What the barrel holds when it is full. */
  Barrel: 'barrel',
  /** What the harvest in it was estimated to fill. */
  Harvest: 'harvest',
} as const
export type WhichVolume = (typeof WhichVolume)[keyof typeof WhichVolume]

export const WhichWeight = {
  /** Estimated from the harvest's volume, as it will be after drying. */
  Dry: 'dry',
  /** Weighed at the hub. */
  Wet: 'wet',
} as const
export type WhichWeight = (typeof WhichWeight)[keyof typeof WhichWeight]

/** Stands before every weight that is an estimate. */
export const APPROXIMATE_MARK = '≈ '
/** An em space, between litres and kilograms on one line. */
export const TOTALS_SEPARATOR = '\u2003'
/** Stands for a weight that nobody has weighed yet. */
const UNKNOWN_WEIGHT_MARK = '?.??'

/** In litres. */
export const getVolume = (barrel: Barrel, which: WhichVolume): number =>
  which === WhichVolume.Barrel ? barrel.getVolumeInLitres() : (barrel.harvest?.volumeInLiters ?? 0)

const getWeightInGrams = ({ harvest }: Barrel, which: WhichWeight): number =>
  which === WhichWeight.Dry
    ? estimateDryWeightByVolumeInGrams(harvest?.volumeInLiters ?? 0)
    : (harvest?.weightInGrams ?? 0)

/**
 * Kilograms to two decimals. Rounded on whole grams: as a decimal fraction, half of the last digit may lie just below the
 * half.
 */
export const toKg = (grams: number): number => Math.round(grams / 10) / 100

export const approximateMark = (which?: WhichWeight): string => (which === WhichWeight.Dry ? APPROXIMATE_MARK : '')

export const formatWeightKg = (barrel: Barrel, which: WhichWeight): string => {
  if (which === WhichWeight.Wet && barrel.harvest?.weightInGrams === undefined) return `${UNKNOWN_WEIGHT_MARK} kg`
  return `${approximateMark(which)}${toKg(getWeightInGrams(barrel, which)).toFixed(2)} kg`
}
