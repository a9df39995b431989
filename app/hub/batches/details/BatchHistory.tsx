/*
 * Turns the stays of a batch into the steps of a vertical stepper, in the order in which the
 * entries come. A step carries the name of the place, the time the stay began and the colours of
 * that kind of place. The sentence under it comes from a hook below the component, which picks a
 * text key by the kind of place and by whether the author's name is known.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { getBatchStatusColors, useBatchLabels } from '@/app/components/batches'
import { t } from '@/app/core/texts'
import { useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import { VerticalStepper } from '@/app/kit/controls'
import {
  BATCH_LOCATION_TYPE_BAGGED,
  BATCH_LOCATION_TYPE_BAGGING,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
} from '@/domain/processing'
import type { BatchHistoryEntry } from './useBatchDetailsData'

type AuthoredEntry = BatchHistoryEntry & { authorName?: string }
type BatchHistoryProps = { entries: readonly AuthoredEntry[]; style?: StyleProp<ViewStyle> }

/** Where a batch is and was, the present stage first. */
export function BatchHistory({ entries, style }: BatchHistoryProps) {
  const theme = useAppTheme()
  const { locationLabel } = useBatchLabels()
  const { formatDate } = useFormatDate()
  const historyLabel = useHistoryLabel()
  const steps = entries.map(entry => {
    // Undefined when no branch of the hook matches, and the step then has no content.
    const label = historyLabel(entry)
    return {
      key: entry.key,
      label: locationLabel(entry.locationType),
      trailingLabel: formatDate(entry.startedAt, 'LLL dd, HH:mm'),
      colors: getBatchStatusColors(theme, entry.locationType),
      content: label && <Text variant="bodyMedium">{label}</Text>,
    }
  })
  return <VerticalStepper steps={steps} style={style} />
}

/** Says what began a stage, and who did it. There is nothing to say without the place. */
const useHistoryLabel = () => {
  const { tableSectionsValue } = useBatchLabels()
  // The tables default to an empty list, since an entry may come without them and their length is
  // read below.
  return ({ locationType, authorName: author, tumblerLabelNumber, dryingTables = [] }: AuthoredEntry) => {
    // A tumbler without a label number gets no sentence, but its step still shows the place and
    // the time.
    if (locationType === BATCH_LOCATION_TYPE_TUMBLER && tumblerLabelNumber) {
      const location = t('hub.batchDetails.history.tumbler', { label: tumblerLabelNumber })
      return t(`hub.batchDetails.history.${author ? 'createdBy' : 'created'}`, { location, author })
    }
    if (locationType === BATCH_LOCATION_TYPE_DRYING_TABLE && dryingTables.length > 0) {
      // One section takes the singular key, two or more the plural. The finished phrase is then
      // put into the sentence as its location.
      const location = t(`hub.batchDetails.history.${dryingTables.length > 1 ? 'tables' : 'table'}`, {
        tables: tableSectionsValue(dryingTables),
      })
      return t(`hub.batchDetails.history.${author ? 'movedToDryingBy' : 'movedToDrying'}`, { location, author })
    }
    // Bagging and bagged name no further place, so the kind alone is enough for a sentence.
    if (locationType === BATCH_LOCATION_TYPE_BAGGING) {
      return t(`hub.batchDetails.history.${author ? 'movedToBaggingBy' : 'movedToBagging'}`, { author })
    }
    if (locationType === BATCH_LOCATION_TYPE_BAGGED) {
      return t(`hub.batchDetails.history.${author ? 'baggedBy' : 'bagged'}`, { author })
    }
  }
}
