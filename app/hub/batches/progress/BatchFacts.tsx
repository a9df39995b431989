/*
 * Shows the state of a batch as a column of rows, from props alone and without loading anything.
 * Each optional row depends on its own data: the tumbler, at least one table section, a volume
 * above zero or a wet weight.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import {
  BatchGradeRow,
  BatchInfoRow,
  BatchStatusBadge,
  type TableSection,
  useBatchLabels,
} from '@/app/components/batches'
import { styleTokens } from '@/app/core/theme'
import {
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
  type Batch,
  type BatchWetTotals,
  type Tumbler,
} from '@/domain/processing'
import { useBatchProgressScreenCopy } from './useBatchProgressScreenCopy'

type BatchFactsProps = {
  batch: Batch
  wetTotals?: BatchWetTotals
  tumbler?: Tumbler
  /** The drying tables, and how much of each the batch takes. */
  tableSections: readonly TableSection[]
}

/** Where the batch is, since when, and what it is. */
export function BatchFacts({ batch, wetTotals, tumbler, tableSections }: BatchFactsProps) {
  const copy = useBatchProgressScreenCopy()
  const { tableSectionsValue } = useBatchLabels()
  // The since label and the duration are both derived from locationChangedAt, so they can't
  // disagree about the moment they count from.
  const { location, locationChangedAt } = batch
  // Without totals the volume counts as 0 and the weight stays undefined, so both rows are left
  // out. A weight of 0 leaves its row out too, and that check is what makes the cast to number
  // hold.
  const { volumeInLiters = 0, wetWeight } = wetTotals ?? {}
  // Totals may be passed for a batch at another location, yet volume and wet weight appear just in
  // a tumbler or on a drying table: at bagging, 40 liters in wetTotals show no row.
  const isWet = location.type === BATCH_LOCATION_TYPE_TUMBLER || location.type === BATCH_LOCATION_TYPE_DRYING_TABLE
  return (
    <View style={styles.facts}>
      <View style={styles.status}>
        <BatchStatusBadge type={location.type} />
        <Text variant="bodyMedium">{copy.sinceLabel(locationChangedAt)}</Text>
      </View>
      {tumbler && <BatchInfoRow icon="tag-outline" label={copy.tumblerLabel} value={tumbler.labelNumber} />}
      {tableSections.length > 0 && (
        <BatchInfoRow
          isTopAligned
          icon="tag-outline"
          label={copy.tablesLabel(tableSections.length)}
          value={tableSectionsValue(tableSections)}
        />
      )}
      <BatchInfoRow icon="clock-outline" label={copy.durationLabel} value={copy.durationValue(locationChangedAt)} />
      <BatchGradeRow grade={batch.grade} />
      {isWet && volumeInLiters > 0 && (
        <BatchInfoRow icon="beaker-outline" label={copy.volumeLabel} value={copy.volumeValue(volumeInLiters)} />
      )}
      {isWet && Boolean(wetWeight) && (
        <BatchInfoRow icon="scale" label={copy.wetWeightLabel} value={copy.wetWeightValue(wetWeight as number)} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  facts: { gap: styleTokens.spacing.normal },
  status: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: styleTokens.spacing.sm,
  },
})
