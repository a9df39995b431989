/*
 * Sorts barrels into full and partly filled ones and writes table rows for both. Full barrels get
 * one row for each volume, smallest first, and the others share a single row with their litres
 * added up. Weights stay in grams until they are printed.
 */
import { barrelTypeVolume, type FarmHarvestBarrelHistoryItem } from '@/domain/collection'
import { barrelsRow } from './columns'

export type GrnBarrelsSummary = {
  /** Full barrels, one row for each size. */
  groups: readonly { line: string }[]
  partiallyFilled?: string
}

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0)
const gramsOf = (barrels: readonly FarmHarvestBarrelHistoryItem[]) =>
  sum(barrels.map(barrel => barrel.dryWeightEstimationInGrams))
const inKg = (grams: number) => (grams / 1000).toFixed(2)

const isFull = ({ barrelType, harvestVolumeInLiters }: FarmHarvestBarrelHistoryItem) =>
  harvestVolumeInLiters >= barrelTypeVolume(barrelType)

/** The rows of the table that tells a farmer which barrels were taken. */
export const summariseBarrels = (barrels: readonly FarmHarvestBarrelHistoryItem[]): GrnBarrelsSummary => {
  const fullBarrels = barrels.filter(isFull)
  // Grouped by volume, not by type, so types of equal volume share a row.
  const sizes = new Set(fullBarrels.map(({ barrelType }) => barrelTypeVolume(barrelType)))
  const groups = [...sizes]
    .sort((one, other) => one - other)
    .map(size => {
      const group = fullBarrels.filter(({ barrelType }) => barrelTypeVolume(barrelType) === size)
      // No group is empty, so the average below is defined: 49500 g in three barrels print as 16.5
      // each and 49.50 in all.
      const grams = gramsOf(group)
      return { line: barrelsRow(`${group.length} X ${size}L`, String(grams / group.length / 1000), inKg(grams)) }
    })

  const otherBarrels = barrels.filter(barrel => !isFull(barrel))
  const litres = sum(otherBarrels.map(barrel => barrel.harvestVolumeInLiters))
  // Holds without such barrels and also when they contain nothing.
  if (litres === 0) return { groups }
  return { groups, partiallyFilled: barrelsRow(`Not fully filled: ${litres}L`, '', inKg(gramsOf(otherBarrels))) }
}
