/*
 * Gathers what the details screen of one batch needs: the loaded data, the dialogs and the
 * handlers that open them. The batch id comes from the route, and the batch and its jute bags are
 * read while the screen has focus. A count of submitted writes is part of the key of both loaders,
 * so that a change leads to a new read. Names of users are joined on here, after loading, as a
 * history entry carries just the id of the one who began it.
 */
import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { METRIC_ORDER, toMetricRecords, useMetricsHistoryDialogController } from '@/app/components/batches/metrics'
import { toNoteItems, useAllNotesDialogController } from '@/app/components/batches/notes'
import { type BatchOrigin, useOriginDialogController } from '@/app/components/batches/origins'
import { useJuteBagsViewer } from '@/app/components/jute-bags'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { useFacilityUsers } from '@/app/frame/queries'
import type { Batch, BatchMetricItem } from '@/domain/processing'
import { useBatchJuteBags } from '../data'
import { useBatchDetailsData } from './useBatchDetailsData'

/**
 * Follows METRIC_ORDER and not the order of the object. A type without a metric becomes an empty
 * array, which flatMap drops, and without a batch the list is empty.
 */
const currentMetricsOf = (batch?: Batch): BatchMetricItem[] => {
  const metrics = batch?.getCurrentBatchMetrics() ?? {}
  return METRIC_ORDER.flatMap(type => {
    const metric = metrics[type]
    // The metric is tested and not its value, so a measured 0 stays in the list.
    return metric ? ({ type, value: metric.value } as BatchMetricItem) : []
  })
}

/** One batch to look at, with where it came from and what became of it. */
export const useBatchDetails = () => {
  const { batchId } = useRouteParams(ROUTES.HUB_BATCH_DETAILS)
  const isFocused = useIsFocused()
  // A count and not a flag, as each submit has to give a key that differs from the one before: 0,
  // then 1, then 2.
  const [writes, setWrites] = useState(0)
  const guard = useScreenGuard({ isOnline: true, onSubmitted: () => setWrites(count => count + 1) })

  const load = useBatchDetailsData({ batchId, runWhen: isFocused, key: [writes] })
  const { batch, wetTotals, dryWeightInGrams, comments, metrics, history, origins } = load.result
  const { juteBags } = useBatchJuteBags({ batchId, runWhen: isFocused, key: [writes] })
  // The viewer submits through the same guard as the screen, which is how its writes come to be
  // counted too.
  const viewer = useJuteBagsViewer({ batchId, juteBags, handleSubmit: guard.handleSubmit })

  const { getUserName, getUserFullName } = useFacilityUsers()
  const notes = toNoteItems(comments, getUserName)
  const allNotes = useAllNotesDialogController()
  const metricsHistory = useMetricsHistoryDialogController()

  const origin = useOriginDialogController()
  // The pressed origin stands for all that share its farmer and farm name. If two of three origins
  // are of one farm, pressing either opens the dialog with the same two harvests.
  const viewOrigin = async ({ farmerId, farmerName, farmName }: BatchOrigin) => {
    const harvests = origins
      .filter(other => other.farmerId === farmerId && other.farmName === farmName)
      .map(({ id: key, harvestDate, grnId }) => ({ key, harvestDate, grnId }))
    // Without a GRN id from the dialog the screen stays where it is.
    const grnId = await origin.open({ farmerName, farmName, harvests })
    if (grnId) navigate(ROUTES.VIEW_GRN, { farmerId, grnId })
  }

  return {
    copy: useBatchDetailsScreenCopy(),
    guard,
    // What was read of the batch stays when it could not be read again after a change.
    load: { ...load, isCurrent: load.hasAnswer },
    batch,
    wetTotals,
    dryWeightInGrams,
    notes,
    // The promise of the dialog is dropped with void, so the handler gives nothing back to the one
    // who presses.
    viewAllNotes: () => void allNotes.open({ notes }),
    juteBags,
    viewAllJuteBags: () => void viewer.onViewAllJuteBags(),
    history: history.map(entry => ({ ...entry, authorName: getUserFullName(entry.startedBy) })),
    origins,
    viewOrigin: (pressed: BatchOrigin) => void viewOrigin(pressed),
    currentMetrics: currentMetricsOf(batch),
    viewMetricsHistory: () => void metricsHistory.open({ records: toMetricRecords(metrics, getUserName) }),
    sheets: { allNotes, metricsHistory, origin, juteBags: viewer.controllers },
  }
}

const useBatchDetailsScreenCopy = () => ({
  headerTitle: t('hub.batchDetails.headerTitle'),
  failedToLoadLabel: t('hub.batchDetails.failedToLoadLabel'),
  historyTitle: t('hub.batchDetails.historyTitle'),
  originTitle: t('hub.batchDetails.originTitle'),
  metricsTitle: t('hub.batchDetails.metricsTitle'),
})
