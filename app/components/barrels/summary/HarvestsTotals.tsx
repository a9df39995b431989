/*
 * Turns sums over harvests into a `TotalsSummary`: the barrel count becomes the large number, the
 * volume and both weights become its three columns.
 */
import type { ImageSourcePropType } from 'react-native'
import { t } from '@/app/core/texts'
import { TotalsSummary } from './TotalsSummary'

type HarvestsTotalsProps = {
  image: ImageSourcePropType
  barrelsCount: number
  volumeInLiters: number
  wetWeightInKg: number
  dryWeightInKg: number
}

const useHarvestsTotalsCopy = () => ({
  litersLabel: t('general.harvestsTotals.liters'),
  wetWeightLabel: t('general.harvestsTotals.wetWeight'),
  dryWeightLabel: t('general.harvestsTotals.dryWeight'),
})

/** What the harvests of a list add up to, in whole litres and kilograms. */
export function HarvestsTotals({ image, barrelsCount, ...totals }: HarvestsTotalsProps) {
  const copy = useHarvestsTotalsCopy()
  // Each sum is rounded only here, so pass it unrounded: 12.4 kg and 12.4 kg arrive as 24.8 and
  // show as 25, whereas parts rounded beforehand would give 24.
  return (
    <TotalsSummary
      image={image}
      total={barrelsCount}
      items={[
        { title: copy.litersLabel, count: Math.round(totals.volumeInLiters) },
        { title: copy.wetWeightLabel, count: Math.round(totals.wetWeightInKg) },
        { title: copy.dryWeightLabel, count: Math.round(totals.dryWeightInKg) },
      ]}
    />
  )
}
