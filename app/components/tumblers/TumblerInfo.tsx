/*
 * Shows a tumbler's number, volume and status. The status row has three sources in order of rank:
 * the label of the batch inside, the note that it was used today, and the plain status. The first
 * two come from hooks that look up batches, so the row can change once their data arrives.
 */
import { useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { type BatchId, TUMBLER_STATUS_AVAILABLE, type Tumbler } from '@/domain/processing'
import { capitalizeFirstLetter, InfoItem } from '../barrels/barrel-info'
import { useBatchLabelsById } from '../batches'
import { useUsedTumblers } from './useUsedTumblers'

type TumblerInfoProps = { tumbler: Tumbler; onBatchPress?: (batchId: BatchId) => void }

/** A tumbler, and the batch in it, which the status leads to. */
export function TumblerInfo({ tumbler, onBatchPress }: TumblerInfoProps) {
  const copy = useTumblerInfoCopy()
  const { labelNumber, volumeInLitres, status, batchId } = tumbler
  // The hook runs even without a batch, then with an empty list, since hooks must not be called
  // conditionally.
  const batchLabel = useBatchLabelsById({ batchIds: batchId ? [batchId] : [] }).get(batchId ?? '')
  // The memo keeps the same array between renders as long as the tumbler is the same, so the hook
  // does not see a new list each time.
  const usedTumblers = useUsedTumblers({ tumblers: useMemo(() => [tumbler], [tumbler]) })

  // Having been used today matters only for an available tumbler; any other status is shown as it
  // is.
  const isUsedToday = status === TUMBLER_STATUS_AVAILABLE && usedTumblers.has(tumbler.id)
  const statusValue = isUsedToday ? copy.usedTodayValue : capitalizeFirstLetter(status)
  // The row can be pressed only when the batch, its label and a handler are all there. Until the
  // label is known it shows the plain status and leads nowhere.
  const showBatch = batchId && batchLabel && onBatchPress ? () => onBatchPress(batchId) : undefined
  return (
    <View style={styles.rows}>
      <InfoItem icon="tag-outline" label={copy.labelNumberLabel} value={labelNumber} />
      <InfoItem icon="cup-outline" label={copy.volumeLabel} value={copy.volumeValue(volumeInLitres)} />
      <InfoItem
        icon="check"
        label={copy.statusLabel}
        value={batchLabel ? copy.busyValue(batchLabel) : statusValue}
        onPress={showBatch}
      />
    </View>
  )
}

export const useTumblerInfoCopy = () => ({
  labelNumberLabel: t('general.tumblerInfo.labelNumberLabel'),
  volumeLabel: t('general.tumblerInfo.volumeLabel'),
  statusLabel: t('general.tumblerInfo.statusLabel'),
  volumeValue: (volume: number) => t('general.tumblerInfo.volumeValue', { volume }),
  usedTodayValue: t('general.tumblerInfo.usedTodayValue'),
  busyValue: (label: string) => t('general.tumblerInfo.busyValue', { label }),
})

const styles = StyleSheet.create({ rows: { gap: styleTokens.spacing.md } })
