import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { useSelector } from 'react-redux'
import { useQrCodeDialogController } from '@/app/components/printing/QrCodeDialog'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { selectUserRoles } from '@/app/core/store'
import { tellThatNothingWasSaved, useScreenGuard } from '@/app/frame/guard'
import { useCurrentFacility } from '@/app/frame/queries'
import {
  FARM_HARVEST_GRADE_PREMIUM,
  QR_CODE_PAYLOAD_TYPE_ENTITY_ID,
  QrCodeParser,
  type ResultAsync,
  USER_ROLE_HUB_SUPERVISOR,
} from '@/domain/kernel'
import {
  BATCH_LOCATION_TYPE_BAGGING,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
  BATCH_METRIC_TYPE_MOISTURE,
  Batch,
  BatchCommentId,
  BatchLabel,
  type BatchLocationType,
  BatchMetricId,
  E_BATCH,
} from '@/domain/processing'
import { useBaggingFlow } from '../bagging'
import { useBatchProgressData } from '../data'
import { BatchPromptType, useBatchPromptDialogController } from './BatchPromptDialog'
import { useRecordMoistureDialogController } from './RecordMoistureDialog'
import { useBatchProgressScreenCopy } from './useBatchProgressScreenCopy'

/** One batch on its way from the tumbler into the bags, and everything that is done to it there. */
export const useBatchProgress = () => {
  const { batchId } = useRouteParams(ROUTES.HUB_BATCH_PROGRESS)
  const isFocused = useIsFocused()
  const copy = useBatchProgressScreenCopy()
  const [writes, setWrites] = useState(0)
  const reload = () => setWrites(count => count + 1)

  const guard = useScreenGuard({
    isOnline: true,
    onSubmitted: reload,
    onSubmitFailed(error) {
      tellThatNothingWasSaved(error)
      // Of a command with several steps the first ones may be recorded.
      reload()
    },
  })
  const data = useBatchProgressData({ batchId, runWhen: isFocused, key: [writes] })
  const { batch } = data
  const locationType = batch?.location.type

  const bagging = useBaggingFlow({
    batch,
    isActive: isFocused && locationType === BATCH_LOCATION_TYPE_BAGGING,
    key: [writes],
    handleSubmit: guard.handleSubmit,
    syncNow: guard.syncNow,
  })

  /** On the batch as it is stored then: a synchronisation may have brought news of it since it was drawn. */
  const submit = (step: (batch: Batch) => ResultAsync<unknown>) =>
    guard.handleSubmit(() => Batch.loadById<Batch>(batchId).andThen(step))

  const prompt = useBatchPromptDialogController()
  const addNote = async () => {
    const text = await prompt.open({ type: BatchPromptType.AddNote })
    if (text) submit(stored => stored.postComment(BatchCommentId.generate(), text))
  }

  const canDowngrade =
    batch?.grade === FARM_HARVEST_GRADE_PREMIUM &&
    (locationType === BATCH_LOCATION_TYPE_TUMBLER || locationType === BATCH_LOCATION_TYPE_DRYING_TABLE)
  // Whichever of their roles is active.
  const isSupervisor = useSelector(selectUserRoles).includes(USER_ROLE_HUB_SUPERVISOR)
  const markDomestic = async () => {
    const reason = await prompt.open({ type: BatchPromptType.MarkDomestic })
    if (!reason) return
    const note = `Marked for Domestic Sale: ${reason}`
    submit(stored =>
      // The note would stay, and tell of a sale that was refused.
      stored
        .pretend()
        .downgrade()
        .andThen(() => stored.postComment(BatchCommentId.generate(), note))
        .andThen(() => stored.downgrade()),
    )
  }

  const moisture = useRecordMoistureDialogController()
  const recordMoisture = async () => {
    const value = await moisture.open({})
    if (value === undefined) return
    submit(stored => stored.recordBatchMetric(BatchMetricId.generate(), { type: BATCH_METRIC_TYPE_MOISTURE, value }))
  }

  const qrCode = useQrCodeDialogController()
  const { facility } = useCurrentFacility()
  const showQrCode = () => {
    if (!batch || !facility) return
    void qrCode.open({
      title: copy.qrCodeTitle,
      payload: QrCodeParser.build({
        qrCodeType: QR_CODE_PAYLOAD_TYPE_ENTITY_ID,
        entityType: E_BATCH,
        entityId: batch.id,
      }),
      caption: facility.labelBuilder(BatchLabel).build(batch.labelNumber),
    })
  }

  const viewDetails = () => navigate(ROUTES.HUB_BATCH_DETAILS, { batchId })

  /** What moves the batch on from where it is. A bagged batch has arrived. */
  const nextSteps: Partial<Record<BatchLocationType, { label: string; onPress: () => void; isDisabled?: boolean }>> = {
    [BATCH_LOCATION_TYPE_BAGGING]: {
      label: copy.finishBaggingCtaLabel,
      onPress: () => void bagging.onFinishBagging(),
      isDisabled: !bagging.canFinishBagging,
    },
  }

  return {
    copy,
    guard,
    load: data.load,
    batch,
    tumbler: data.tumbler,
    tableSections: data.dryingTables.map(table => ({
      labelNumber: table.labelNumber,
      sectionSizeType: table.findSectionByBatchId(batchId)?.sizeType,
    })),
    bagging,
    moisture: {
      moisture: batch?.getCurrentBatchMetrics()[BATCH_METRIC_TYPE_MOISTURE]?.value as number | undefined,
      onRecord: () => void recordMoisture(),
      onViewHistory() {},
    },
    nextStep: locationType && nextSteps[locationType],
    menu: {
      canMarkDomestic: isSupervisor && canDowngrade,
      canShrinkSection: false,
      onViewDetails: viewDetails,
      onShrinkSection() {},
      onShowQrCode: showQrCode,
      onMarkDomestic: () => void markDomestic(),
    },
    addNote,
    sheets: { prompt, moisture, qrCode },
  }
}
