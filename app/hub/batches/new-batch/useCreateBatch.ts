/*
 * Turns the scanned barrels and typed metrics into a batch once the user confirms the summary. The
 * hook returns a function that checks its input, shows the summary, and then submits the barrels
 * together.
 */
import { dismissKeyboard } from '@/app/kit/keyboard'
import { errAsync, RuntimeError } from '@/domain/kernel'
import { BatchId, createBatchOfScanned, type Tumbler } from '@/domain/processing'
import { type CreateBatchController, CreateBatchDialogResult } from './CreateBatchDialog'
import { type HarvestMetrics, isMeasured, valuesOf } from './harvestMetrics'
import type { BatchBarrels } from './useBatchBarrels'

type BatchInTheMaking = {
  summary: CreateBatchController
  barrels: BatchBarrels
  tumbler?: Tumbler
  metrics: HarvestMetrics
}

/** Shows what the batch will be, and makes it when somebody agrees. */
export const useCreateBatch =
  ({ summary, barrels: { scan, grade, groups, group }, tumbler, metrics }: BatchInTheMaking) =>
  async (): Promise<void> => {
    // With no groups isMeasured is true, so it is the missing grade that stops an empty batch.
    if (!tumbler || !grade || !isMeasured(metrics, groups)) return
    await dismissKeyboard()
    const { labelNumber: tumblerLabelNumber, volumeInLitres: tumblerVolumeInLitres } = tumbler
    const answer = await summary.open({ grade, groups, tumblerLabelNumber, tumblerVolumeInLitres })
    if (answer !== CreateBatchDialogResult.Confirm) return

    // What the user agreed to. Groups of 2 and 1 barrels give 3; if 4 are listed at submission,
    // the batch is refused instead of holding a barrel nobody saw in the summary.
    const shownCount = groups.flatMap(({ barrels }) => barrels).length
    scan.submitTogether(listed => {
      // Its lock was still on the way when the sheet opened.
      if (listed.length !== shownCount) return errAsync(new RuntimeError('Another barrel has joined the batch'))
      // Grouped anew from the stored barrels, with the texts parsed to numbers only here.
      const scanned = group(listed.map(({ stored }) => stored)).map(({ farmHarvest, barrels }) => ({
        barrels,
        ...valuesOf(metrics, farmHarvest),
      }))
      return createBatchOfScanned(BatchId.generate(), tumbler.id, scanned)
    })
  }
