import type { GrnHarvest } from '@/app/components/notes/label/grnLabelSources'
import { estimateDryWeightByVolumeInGrams, type FarmHarvestBarrelHistoryItem } from '@/domain/collection'
import { groupBy } from '@/domain/kernel'
import type { Farm } from '@/domain/registry'

/** What a note says of one farm. */
export type GrnFarmSummary = {
  farmName: string
  /** Unknown when the barrels of a harvest were emptied without a record. */
  barrelsCount?: number
  volumeInLitres: number
  /** As it will be after drying. Kilograms would not add up: 23.1 and 6.6 are a little more than 29.7. */
  weightInGrams: number
}

/** Adds up a note's harvests by the names of their farms, in the order in which these first appear. */
export const collectFarmSummaries = (
  harvests: readonly GrnHarvest[],
  farms: readonly Pick<Farm, 'plotId' | 'name'>[],
): GrnFarmSummary[] => {
  const farmNameOf = ({ plotId }: GrnHarvest) => farms.find(farm => farm.plotId === plotId)?.name ?? ''
  return [...groupBy(harvests, farmNameOf)].map(([farmName, ofFarm]) => {
    const parts = ofFarm.flatMap(partsOf)
    return {
      farmName,
      barrelsCount: ofFarm.every(({ barrels }) => barrels) ? parts.length : undefined,
      volumeInLitres: parts.reduce((total, part) => total + part.harvestVolumeInLiters, 0),
      weightInGrams: parts.reduce((total, part) => total + part.dryWeightEstimationInGrams, 0),
    }
  })
}

type Part = Pick<FarmHarvestBarrelHistoryItem, 'harvestVolumeInLiters' | 'dryWeightEstimationInGrams'>

/** Each barrel, or all that is known when nobody recorded the barrels. */
const partsOf = ({ barrels, volumeInLiters }: GrnHarvest): readonly Part[] =>
  barrels ?? [
    {
      harvestVolumeInLiters: volumeInLiters,
      dryWeightEstimationInGrams: estimateDryWeightByVolumeInGrams(volumeInLiters),
    },
  ]
