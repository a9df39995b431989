/*
 * Opens the sheet of one jute bag with arguments read beforehand, then sends the answer one of two
 * ways. Adding or updating goes through fillJuteBag inside handleSubmit, and other answers go to
 * the actions of the bag. A bag that isn't registered yet gets its arguments from the batch alone.
 */
import {
  readBatchDryingTable,
  useJuteBagActions,
  useJuteBagDialogArgs,
  useJuteBagDialogController,
  useJuteBagLabels,
} from '@/app/components/jute-bags'
import type { JuteBagDialogArgs } from '@/app/components/jute-bags/bag-sheet/juteBagEntry'
import type { HandleSubmit } from '@/app/components/jute-bags/viewer/useMoveJuteBag'
import { t } from '@/app/core/texts'
import { afterSheetClose } from '@/app/kit/sheets'
import { useCustomToast } from '@/app/kit/toasts'
import { FARM_HARVEST_GRADE_DOMESTIC, type ResultAsync } from '@/domain/kernel'
import type { Batch, JuteBag } from '@/domain/processing'
import { fillJuteBag } from './fillJuteBag'

/** A bag without an entity is a new one: it is registered once something goes into it. */
export type ChosenBag = { labelNumber: string; juteBag?: JuteBag }

type JuteBagSheetOptions = { batch?: Batch; handleSubmit: HandleSubmit }

/** Shows a jute bag to whoever fills it from a batch, and records what they answer. */
export const useJuteBagSheet = ({ batch: shownBatch, handleSubmit }: JuteBagSheetOptions) => {
  const juteBagController = useJuteBagDialogController()
  // False as long as no batch is shown.
  const isManual = shownBatch?.grade === FARM_HARVEST_GRADE_DOMESTIC
  const { act, controllers } = useJuteBagActions({ handleSubmit, isManual })
  const readArgs = useJuteBagDialogArgs(shownBatch?.id)
  const readNewArgs = useNewJuteBagArgs()
  const { showErrorToast } = useCustomToast()

  const openJuteBag = async (batch: Batch, { labelNumber, juteBag }: ChosenBag): Promise<void> => {
    // Only the reading for a registered bag can fail: the one for a new bag has no error type.
    const reading = juteBag ? readArgs(juteBag, {}) : readNewArgs(batch, labelNumber)
    // Reading and waiting for the earlier sheet run side by side, and this sheet opens after both.
    // A failed reading arrives here as an error result, not as a rejection, hence the check below.
    const [args] = await Promise.all([reading, afterSheetClose()])
    if (args.isErr()) return showErrorToast(t('common.failedToLoadLabel'))
    const answer = await juteBagController.open(args.value)
    if (answer?.action === 'add' || answer?.action === 'update') {
      // Without an id, fillJuteBag registers a bag under the number. Until this answer nothing is
      // stored, so a new bag whose sheet is dismissed leaves no record.
      handleSubmit(() => fillJuteBag(batch.id, { id: juteBag?.id, labelNumber }, answer))
    } else if (answer && juteBag) {
      // These actions need a registered bag; for a new one such an answer is dropped.
      await act(juteBag, answer)
    }
  }

  return { openJuteBag, controllers: { ...controllers, juteBag: juteBagController } }
}

/** New bags stand beside the table from which they are filled. */
const useNewJuteBagArgs = () => {
  const { locationLabel } = useJuteBagLabels()
  return (batch: Batch, labelNumber: string): ResultAsync<JuteBagDialogArgs, never> =>
    readBatchDryingTable(batch).map(dryingTable => ({
      labelNumber,
      locationLabel: locationLabel(dryingTable ? { type: 'drying-table', dryingTable } : { type: 'unknown' }),
      batchId: batch.id,
      rows: [],
      isNew: true,
      hasThisBatch: false,
      isSealed: false,
      isClosed: false,
    }))
}
