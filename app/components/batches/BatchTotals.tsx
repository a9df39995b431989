/*
 * Lists a batch's wet volume, wet weight, dry weight and bagging losses, one TotalRow each. Which
 * rows appear depends on what has been recorded: the estimate gives way once baggedTotals exists,
 * and the foreign matter and defective beans come with it. Texts come from useBatchTotalsCopy, and
 * weights held in grams go through weightValue of the jute bag labels.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { estimateDryWeightByVolumeInGrams } from '@/domain/collection'
import type { Batch } from '@/domain/processing'
import { useJuteBagLabels } from '../jute-bags'
import { TotalRow } from './TotalRow'

type BatchTotalsProps = {
  batch: Pick<Batch, 'volumeInLiters' | 'wetWeight' | 'baggedTotals'>
  /** What the batch's jute bags weigh so far. Without it, only the recorded total is known. */
  actualDryWeightInGrams?: number
  style?: StyleProp<ViewStyle>
}

export const useBatchTotalsCopy = () => ({
  wetVolumeLabel: t('general.batchTotals.wetVolumeLabel'),
  wetWeightLabel: t('general.batchTotals.wetWeightLabel'),
  dryWeightLabel: t('general.batchTotals.dryWeightLabel'),
  estDryWeightLabel: t('general.batchTotals.estDryWeightLabel'),
  foreignMatterLabel: t('general.batchTotals.foreignMatterLabel'),
  defectiveBeansLabel: t('general.batchTotals.defectiveBeansLabel'),
  // Rounds to whole litres, so 120.4 counts as 120 and 120.5 as 121.
  volumeValue: (litres: number) => t('common.liters', { count: Math.round(litres) }),
  estimatedWeightValue: (kilograms: number) =>
    t('general.batchTotals.estimatedWeightValue', { count: Math.round(kilograms) }),
})

/** What a batch adds up to: estimated from its volume until the bagged cocoa was weighed. */
export function BatchTotals({ batch, actualDryWeightInGrams, style }: BatchTotalsProps) {
  const copy = useBatchTotalsCopy()
  const { weightValue } = useJuteBagLabels()
  const { volumeInLiters, wetWeight, baggedTotals } = batch
  // A weight passed in wins over the recorded total, even when it is 0, because ?? falls through
  // only on null and undefined. With neither, the dry weight row is left out.
  const dryWeightInGrams = actualDryWeightInGrams ?? baggedTotals?.totalDryWeightInGrams
  const estimatedKg = estimateDryWeightByVolumeInGrams(volumeInLiters) / 1000
  // Boolean() turns a wet weight of 0 into false; a bare 0 would be rendered as text outside a
  // Text, which React Native rejects. It does not narrow the type, hence the cast. While
  // baggedTotals is unset but a dry weight is passed in, the estimate and the actual weight stand
  // side by side.
  return (
    <View style={[styles.totals, style]}>
      <TotalRow label={copy.wetVolumeLabel} value={copy.volumeValue(volumeInLiters)} />
      {Boolean(wetWeight) && <TotalRow label={copy.wetWeightLabel} value={weightValue(wetWeight as number)} />}
      {!baggedTotals && <TotalRow label={copy.estDryWeightLabel} value={copy.estimatedWeightValue(estimatedKg)} />}
      {dryWeightInGrams !== undefined && <TotalRow label={copy.dryWeightLabel} value={weightValue(dryWeightInGrams)} />}
      {baggedTotals && (
        <>
          <TotalRow label={copy.foreignMatterLabel} value={weightValue(baggedTotals.foreignMatterWeightInGrams)} />
          <TotalRow label={copy.defectiveBeansLabel} value={weightValue(baggedTotals.defectiveBeansWeightInGrams)} />
        </>
      )}
    </View>
  )
}

const styles = StyleSheet.create({ totals: { gap: styleTokens.spacing.sm } })
