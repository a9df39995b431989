/*
 * Draws one batch with its facts, notes and possible actions, and leaves all state to
 * useBatchProgress. Presses in the menu, the panels and the footer call back into that hook, which
 * also supplies the controllers for the sheets. The location picks the panels: moisture on a
 * drying table; totals, jute bags and rejected weights at bagging. Facts and notes are shown at
 * each location. The sheets are passed to Screen outside the check for a batch, so they don't
 * depend on one being loaded.
 */
import { BatchTotals, batchLabelNumberLabel } from '@/app/components/batches'
import { MetricsHistoryDialog } from '@/app/components/batches/metrics'
import { AllNotesDialog, NotesPanel } from '@/app/components/batches/notes'
import { JuteBagsPanel, JuteBagsViewerDialogs, juteBagStats } from '@/app/components/jute-bags'
import { QrCodeDialog } from '@/app/components/printing/QrCodeDialog'
import { Screen, ScreenActions, ScreenScroll } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { BATCH_LOCATION_TYPE_BAGGING, BATCH_LOCATION_TYPE_DRYING_TABLE } from '@/domain/processing'
import { BaggingDialogs } from '../bagging'
import { MoveToBaggingDialog, MoveToDryingDialog } from '../moves'
import { BatchFacts } from './BatchFacts'
import { BatchProgressMenu } from './BatchProgressMenu'
import { BatchPromptDialog } from './BatchPromptDialog'
import { MoistureLevelPanel } from './MoistureLevelPanel'
import { RecordMoistureDialog } from './RecordMoistureDialog'
import { RejectedWeightsPanel } from './RejectedWeightsPanel'
import { ShrinkSectionDialog } from './ShrinkSectionDialog'
import { useBatchProgress } from './useBatchProgress'

/** One batch at the hub: where it is, how far it has come, and the one step that comes next. */
export function BatchProgressScreen() {
  // Jute bags come in two sets. The panel for bagged appears as soon as there is one bag, and its
  // bags can just be viewed. The panel for bagging depends on the location alone, so it is there
  // before the first bag, and it can also add and find bags.
  const { batch, bagging, bagged, notes, moisture, ...progress } = useBatchProgress()
  // Undefined while there is no batch, as is the content of the screen, and the title is then
  // empty. Load and failedLabel reach Screen all the same, so waiting and failure can be shown
  // without a batch.
  const locationType = batch?.location.type
  // The button in the footer takes its props whole from nextStep; without a next step no actions
  // are passed.
  return (
    <Screen
      guard={progress.guard}
      title={batch ? batchLabelNumberLabel(batch.labelNumber) : ''}
      right={<BatchProgressMenu {...progress.menu} />}
      load={progress.load}
      failedLabel={progress.copy.failedToLoadLabel}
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
          <BatchPromptDialog controller={notes.controllers.prompt} />
          <AllNotesDialog controller={notes.controllers.allNotes} />
          <RecordMoistureDialog controller={moisture.controllers.recordMoisture} />
          <MetricsHistoryDialog controller={moisture.controllers.history} />
          <MoveToDryingDialog controller={progress.moves.controllers.drying} />
          <MoveToBaggingDialog controller={progress.moves.controllers.bagging} />
          <ShrinkSectionDialog controller={progress.shrinkSection.controller} />
          <QrCodeDialog controller={progress.qrCode} />
          <BaggingDialogs controllers={bagging.controllers} />
          <JuteBagsViewerDialogs controllers={bagged.viewer.controllers} />
        </>
      }
    >
      {batch && (
        <ScreenScroll>
          <BatchFacts
            batch={batch}
            wetTotals={progress.wetTotals}
            tumbler={progress.tumbler}
            tableSections={progress.tableSections}
          />
          {locationType === BATCH_LOCATION_TYPE_DRYING_TABLE && <MoistureLevelPanel {...moisture.panel} />}
          {bagged.juteBags.length > 0 && (
            <JuteBagsPanel {...juteBagStats(bagged.juteBags)} onViewAll={bagged.viewer.onViewAllJuteBags} />
          )}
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
          <NotesPanel {...notes.panel} />
        </ScreenScroll>
      )}
    </Screen>
  )
}
