import { BatchTotals, batchLabelNumberLabel } from '@/app/components/batches'
import { JuteBagsPanel } from '@/app/components/jute-bags'
import { QrCodeDialog } from '@/app/components/printing/QrCodeDialog'
import { Screen, ScreenActions, ScreenScroll } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { BATCH_LOCATION_TYPE_BAGGING, BATCH_LOCATION_TYPE_DRYING_TABLE } from '@/domain/processing'
import { BaggingDialogs } from '../bagging'
import { BatchFacts } from './BatchFacts'
import { BatchProgressMenu } from './BatchProgressMenu'
import { BatchPromptDialog } from './BatchPromptDialog'
import { MoistureLevelPanel } from './MoistureLevelPanel'
import { RecordMoistureDialog } from './RecordMoistureDialog'
import { RejectedWeightsPanel } from './RejectedWeightsPanel'
import { useBatchProgress } from './useBatchProgress'

/** One batch at the hub: where it is, how far it has come, and the one step that comes next. */
export function BatchProgressScreen() {
  const { batch, bagging, ...progress } = useBatchProgress()
  const { copy, guard, load, sheets } = progress
  const locationType = batch?.location.type
  return (
    <Screen
      guard={guard}
      title={batch ? batchLabelNumberLabel(batch.labelNumber) : ''}
      right={<BatchProgressMenu {...progress.menu} />}
      load={load}
      failedLabel={copy.failedToLoadLabel}
      isLoading={bagging.isAllocatingLabel}
      footer={
        progress.nextStep && (
          <ScreenActions>
            <CustomButton {...progress.nextStep} />
          </ScreenActions>
        )
      }
      sheets={
        <>
          <BatchPromptDialog controller={sheets.prompt} />
          <RecordMoistureDialog controller={sheets.moisture} />
          <QrCodeDialog controller={sheets.qrCode} />
          <BaggingDialogs controllers={bagging.controllers} />
        </>
      }
    >
      {batch && (
        <ScreenScroll>
          <BatchFacts batch={batch} tumbler={progress.tumbler} tableSections={progress.tableSections} />
          {locationType === BATCH_LOCATION_TYPE_DRYING_TABLE && <MoistureLevelPanel {...progress.moisture} />}
          {locationType === BATCH_LOCATION_TYPE_BAGGING && (
            <>
              <BatchTotals batch={batch} />
              <JuteBagsPanel
                {...bagging.stats}
                onAdd={bagging.onAddJuteBag}
                onFind={bagging.onFindJuteBag}
                onViewAll={bagging.onViewAllJuteBags}
              />
              <RejectedWeightsPanel preTotals={bagging.preTotals} onRecord={bagging.onRecordRejectedWeights} />
            </>
          )}
        </ScreenScroll>
      )}
    </Screen>
  )
}
