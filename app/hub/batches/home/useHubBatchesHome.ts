/*
 * Keeps the state of the hub's batches: the chosen tab, the place that narrows the list, and the
 * pager to show. Both pagers are set up on each render, as hooks may not be called conditionally,
 * and the tab decides which of them may run. The chosen place is held apart from the tab, so it is
 * still there after a visit to the finished batches.
 */
import { useState } from 'react'
import { BATCHES_CHUNK_SIZE, useBatchLabels, useSdkBatches } from '@/app/components/batches'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { usePager } from '@/app/frame/queries'
import {
  BATCH_LOCATION_TYPE_BAGGED,
  BATCH_LOCATION_TYPE_BAGGING,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
  type BatchLocationType,
} from '@/domain/processing'
import { useBatchesDryingTables } from './useBatchesDryingTables'

/**
 * The object and the type share a name: the one gives the values, the other the union of
 * 'inProgress' and 'finished'.
 */
export const BatchesTab = { InProgress: 'inProgress', Finished: 'finished' } as const
export type BatchesTab = (typeof BatchesTab)[keyof typeof BatchesTab]

/**
 * Serves as the filter when no place is chosen, and gives the chips their order.
 */
const IN_PROGRESS_LOCATION_TYPES = [
  BATCH_LOCATION_TYPE_TUMBLER,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_BAGGING,
] as const

/** Where it matters on which tables a batch lies, or lay. */
const DRYING_LOCATION_TYPES: readonly (BatchLocationType | undefined)[] = [
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_BAGGING,
]

/** The batches at the hub: those in progress, and those that are bagged. */
export const useHubBatchesHome = () => {
  const guard = useScreenGuard({ isOnline: true, requestGeolocation: false })
  const [tab, setTab] = useState<BatchesTab>(BatchesTab.InProgress)
  // Undefined stands for all places in progress, as does the first chip, which has no value.
  const [locationType, setLocationType] = useState<BatchLocationType>()
  const isInProgress = tab === BatchesTab.InProgress

  // Without a choice the filter takes all three kinds. With drying tables chosen it takes that
  // kind alone, and the changed key makes it another list.
  const inProgress = useBatches(locationType ?? IN_PROGRESS_LOCATION_TYPES, isInProgress)
  const finished = useBatches(BATCH_LOCATION_TYPE_BAGGED, !isInProgress)
  // With all places shown the type is undefined, which is not in the list, so no tables are read
  // and the cards name none.
  const dryingTablesOf = useBatchesDryingTables({
    runWhen: isInProgress && DRYING_LOCATION_TYPES.includes(locationType),
  })
  return {
    copy: useHubBatchesHomeScreenCopy(),
    guard,
    tab,
    setTab,
    isInProgress,
    locationType,
    setLocationType,
    batches: isInProgress ? inProgress : finished,
    dryingTablesOf,
  }
}

/** Each list keeps its rows while the other one is shown, and is read anew when people come back to it. */
const useBatches = (type: BatchLocationType | readonly BatchLocationType[], runWhen: boolean) => {
  const { countBatches, getBatchesChunk } = useSdkBatches()
  // The count and the pages use the same filter, so that the total fits the rows that are read.
  const filter = { location: { type } }
  return usePager({
    name: 'useHubBatchesHome',
    pageSize: BATCHES_CHUNK_SIZE,
    runWhen,
    key: [type],
    count: () => countBatches(filter),
    read: page => getBatchesChunk(filter, page),
  })
}

const useHubBatchesHomeScreenCopy = () => {
  const { locationLabel } = useBatchLabels()
  return {
    tabs: [
      { label: t('hub.batches.inProgress'), value: BatchesTab.InProgress },
      { label: t('hub.batches.finished'), value: BatchesTab.Finished },
    ],
    locations: [
      { label: t('hub.batches.all') },
      ...IN_PROGRESS_LOCATION_TYPES.map(value => ({ label: locationLabel(value), value })),
    ],
    noBatchesHint: t('hub.batches.noBatchesHint'),
    failedToLoadLabel: t('hub.batches.failedToLoadLabel'),
    newBatchLabel: t('hub.readyForBatch.createBatch'),
  }
}
