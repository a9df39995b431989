import {
  type Barrels,
  calculateVolumeTotalLitres,
  calculateWeightTotalGrams,
  calculateWeightTotalKg,
  toKg,
  WhichVolume,
  WhichWeight,
} from '@/app/components/barrels'
import { t } from '@/app/core/texts'

/** What the barrels of harvests add up to, as `HarvestsTotals` shows it. */
export const harvestTotals = (barrels: Barrels) => ({
  barrelsCount: barrels.length,
  volumeInLiters: calculateVolumeTotalLitres(barrels, WhichVolume.Harvest),
  wetWeightInKg: calculateWeightTotalKg(barrels, WhichWeight.Wet),
  dryWeightInKg: calculateWeightTotalKg(barrels, WhichWeight.Dry),
})

/** In whole litres. */
export const totalVolumeLabel = (barrels: Barrels): string =>
  t('common.liters', { count: Math.round(calculateVolumeTotalLitres(barrels, WhichVolume.Harvest)) })

/** To two decimals, without zeros at the end. */
export const totalWeightLabel = (barrels: Barrels, which: WhichWeight): string =>
  t('common.weight', { count: toKg(calculateWeightTotalGrams(barrels, which)) })
