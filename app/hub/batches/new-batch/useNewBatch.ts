/*
 * Holds the state of the whole flow and moves it from step to step. The chosen tumbler, the
 * scanned barrels and the typed metrics sit side by side here, so going back a step does not by
 * itself discard the metrics. Tumbler choice is active only in the first step and scanning in the
 * two after it, with a pause while the summary is open.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import type { FarmHarvest } from '@/domain/collection'
import { useCreateBatchDialogController } from './CreateBatchDialog'
import { type HarvestMetricName, type HarvestMetrics, isMeasured, prefill, textsOf } from './harvestMetrics'
import { useBatchBarrels } from './useBatchBarrels'
import { useCreateBatch } from './useCreateBatch'
import { useTumblerChoice } from './useTumblerChoice'

/** Their numbers are those of the stepper. */
export const NewBatchStep = { SelectTumbler: 1, ScanBarrels: 2, HarvestMetrics: 3 } as const
export type NewBatchStep = (typeof NewBatchStep)[keyof typeof NewBatchStep]

/**
 * One shared empty map, which is never written to: each change makes a new map.
 */
const NOTHING_MEASURED: HarvestMetrics = new Map()

/** The way of cocoa into a tumbler: which one, what barrels, and what was measured in them. */
export const useNewBatch = () => {
  const navigation = useNavigation()
  const isFocused = useIsFocused()
  const [step, setStep] = useState<NewBatchStep>(NewBatchStep.SelectTumbler)
  const isChoosingTumbler = step === NewBatchStep.SelectTumbler
  const isMeasuring = step === NewBatchStep.HarvestMetrics

  const choice = useTumblerChoice(isFocused && isChoosingTumbler)
  const summary = useCreateBatchDialogController()
  const barrels = useBatchBarrels({
    isScanning: !isChoosingTumbler,
    isPaused: summary.isOpen,
    onSubmitted: navigation.goBack,
  })
  const { scan, groups } = barrels

  const [metrics, setMetrics] = useState(NOTHING_MEASURED)
  // Filled in while drawing, so a harvest that joins during this step gets its texts too. prefill
  // returns the same map when no harvest is new, which ends the cycle of setting state and drawing
  // again.
  const prefilled = isMeasuring ? prefill(metrics, groups) : metrics
  if (prefilled !== metrics) setMetrics(prefilled)

  const createBatch = useCreateBatch({ summary, barrels, tumbler: choice.selected, metrics })

  const chooseTumbler = async () => {
    // Awaited before the step changes, because the change switches the tumbler choice off.
    await choice.finish()
    setStep(NewBatchStep.ScanBarrels)
  }
  const back = {
    [NewBatchStep.SelectTumbler]: navigation.goBack,
    // Leaving the barrels goes through scan.leave, which gets the step change as a callback.
    [NewBatchStep.ScanBarrels]: () => scan.leave(() => setStep(NewBatchStep.SelectTumbler)),
    [NewBatchStep.HarvestMetrics]: () => setStep(NewBatchStep.ScanBarrels),
  }

  return {
    step,
    choice,
    barrels,
    summary,
    metrics,
    isMeasured: isMeasured(metrics, groups),
    measure(harvest: FarmHarvest, name: HarvestMetricName, text: string) {
      // The other text is kept: typing 3.6 as ph beside a brixPct of 15 stores both. Starting from
      // current keeps quick changes in a row from undoing each other.
      setMetrics(current => new Map(current).set(harvest.id, { ...textsOf(current, harvest), [name]: text }))
    },
    chooseTumbler: () => void chooseTumbler(),
    confirmBarrels: () => setStep(NewBatchStep.HarvestMetrics),
    createBatch: () => void createBatch(),
    onBack: back[step],
    // Closes from any step by way of scan.leave, even from the first one.
    onClose: () => scan.leave(navigation.goBack),
  }
}
