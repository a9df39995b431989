/*
 * Checks in one go that harvests are grouped by farm, that unknown plots and unrecorded barrels
 * are handled, and that grams add up exactly.
 */
import { expect, it } from 'vitest'
import type { GrnHarvest } from '@/app/components/notes/label/grnLabelSources'
import { collectFarmSummaries } from './farmSummaries'

/**
 * Without a record the weight comes from the domain's estimate, which has to give the same 330 g
 * per litre: 50 litres make 16,500 g.
 */
const harvest = (plotId: string, volumeInLiters: number, isRecorded = true): GrnHarvest => {
  const barrel = {
    barrelType: 'standard' as const,
    harvestVolumeInLiters: volumeInLiters,
    dryWeightEstimationInGrams: 330 * volumeInLiters,
  }
  return { plotId, volumeInLiters, barrels: isRecorded ? [barrel] : undefined }
}

it('adds up harvests by farm, to the gram', () => {
  const farms = [
    { plotId: 'hill', name: 'Hill' },
    { plotId: 'river', name: 'River' },
  ]
  // The two harvests of Hill make 70 + 20 = 90 litres although others lie between them. No farm
  // has the plot 'sold', so its name is empty, and it keeps second place.
  const harvests = [harvest('hill', 70), harvest('sold', 10), harvest('river', 50, false), harvest('hill', 20)]
  expect(collectFarmSummaries(harvests, farms)).toEqual([
    { farmName: 'Hill', barrelsCount: 2, volumeInLitres: 90, weightInGrams: 29_700 },
    { farmName: '', barrelsCount: 1, volumeInLitres: 10, weightInGrams: 3300 },
    { farmName: 'River', barrelsCount: undefined, volumeInLitres: 50, weightInGrams: 16_500 },
  ])
})
