/*
 * Lays out the three steps of making a batch inside one Screen: choose a tumbler, scan barrels,
 * type in the metrics. All state lives in useNewBatch, and the step it holds picks the content,
 * the footer and the load that the Screen watches. The sheets for scanning, for the harvest
 * questions and for the final summary hang on the Screen itself, so they are there at each step.
 */
import { calculateVolumeTotalLitres, TotalActionList, WhichVolume, WhichWeight } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import type { Load } from '@/app/frame/queries'
import { Screen, ScreenActions } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { ScanSheets } from '@/app/scanning'
import { CreateBatchDialog } from './CreateBatchDialog'
import { HarvestMetricsStep } from './HarvestMetricsStep'
import { HarvestPromptDialog } from './HarvestPromptDialog'
import { NewBatchScreenHeader } from './NewBatchScreenHeader'
import { ScanBarrelsStep } from './ScanBarrelsStep'
import { SelectTumblerStep } from './SelectTumblerStep'
import { NewBatchStep, useNewBatch } from './useNewBatch'

/**
 * Content and footer take the whole result of the hook, so both see the same step and the same
 * barrels in one drawing.
 */
type StepProps = { batch: ReturnType<typeof useNewBatch> }

/** Where cocoa goes from the barrels into a tumbler. */
export function NewBatchScreen() {
  const batch = useNewBatch()
  const { step, choice, barrels, summary, onBack, onClose } = batch
  const isChoosingTumbler = step === NewBatchStep.SelectTumbler
  // Tumblers matter in the first step only; later the Screen follows the load of the barrels. The
  // failure label switches on the same flag, so it names the list that failed. After the first
  // step the Screen also counts as loading until scan.barrels exists.
  const load: Load<unknown> = isChoosingTumbler ? choice.load : barrels.scan.load
  return (
    <Screen
      guard={barrels.scan.guard}
      load={load}
      failedLabel={
        isChoosingTumbler
          ? t('hub.tumblers.failedToLoadLabel')
          : t('general.barrelSelectManuallyList.failedToLoadErrorLabel')
      }
      isLoading={!isChoosingTumbler && !barrels.scan.barrels}
      header={
        <NewBatchScreenHeader currentStep={step} onBack={isChoosingTumbler ? undefined : onBack} onClose={onClose} />
      }
      onBack={onBack}
      footer={<StepFooter batch={batch} />}
      sheets={
        <>
          <ScanSheets scan={barrels.scan} />
          <HarvestPromptDialog controller={barrels.prompt} />
          <CreateBatchDialog controller={summary} />
        </>
      }
    >
      <StepContent batch={batch} />
    </Screen>
  )
}

/**
 * Two early returns handle the first and the last step, and what falls through is the scanning
 * step.
 */
function StepContent({ batch: { step, choice, barrels, metrics, measure } }: StepProps) {
  const { scan, grade, groups, openPicker } = barrels
  if (step === NewBatchStep.SelectTumbler) return <SelectTumblerStep choice={choice} />
  if (step === NewBatchStep.HarvestMetrics) {
    return <HarvestMetricsStep groups={groups} metrics={metrics} onChange={measure} />
  }
  // The volume is 0 as long as there is no barrel list yet. The available count comes from leftOf,
  // which is given the number of loaded barrels.
  return (
    <ScanBarrelsStep
      tumbler={choice.selected}
      grade={grade}
      groups={groups}
      volumeInLiters={scan.barrels ? calculateVolumeTotalLitres(scan.barrels, WhichVolume.Harvest) : 0}
      availableBarrelsCount={scan.leftOf(scan.load.result.length)}
      scannedBarrel={barrels.scannedBarrel}
      onSelectManually={openPicker}
    />
  )
}

function StepFooter({ batch }: StepProps) {
  const { step, choice, barrels } = batch
  // This step has its own footer with totals, drawn once the barrel list exists. Its button stays
  // disabled with no groups, so an empty batch cannot move on to the metrics.
  if (step === NewBatchStep.ScanBarrels) {
    return (
      barrels.scan.barrels && (
        <TotalActionList
          barrels={barrels.scan.barrels}
          withVolume={WhichVolume.Harvest}
          withWeight={WhichWeight.Wet}
          confirmCtaLabel={t('hub.batchFlow.newBatchScreen.confirmCta')}
          isCTADisabled={barrels.groups.length === 0}
          onConfirm={batch.confirmBarrels}
        />
      )
    )
  }
  // The other two steps share one frame. The first button waits for a choice that can go on, the
  // last for valid metrics in each harvest.
  return (
    <ScreenActions>
      {step === NewBatchStep.SelectTumbler ? (
        <CustomButton
          label={t('hub.batchFlow.newBatchScreen.chooseTumblerCta')}
          isDisabled={!choice.canGoOn}
          onPress={batch.chooseTumbler}
        />
      ) : (
        <CustomButton
          label={t('hub.batchFlow.newBatchScreen.createBatchCta')}
          isDisabled={!batch.isMeasured}
          onPress={batch.createBatch}
        />
      )}
    </ScreenActions>
  )
}
