/*
 * Opens the sheet of one jute bag, either directly or after a choice from the list, and hands the
 * answer of that sheet to `act`. Both ways end in `openJuteBag`, which loads what the sheet needs,
 * opens it read-only and waits for the answer. The controllers returned here must be the ones that
 * the drawn sheets use, or an opened sheet would not show.
 */
import { t } from '@/app/core/texts'
import { afterSheetClose } from '@/app/kit/sheets'
import { useCustomToast } from '@/app/kit/toasts'
import type { BatchId, JuteBag } from '@/domain/processing'
import { useAllJuteBagsDialogController } from '../AllJuteBagsDialog'
import { useJuteBagDialogController } from '../bag-sheet/JuteBagDialog'
import type { BatchJuteBag } from './batchJuteBags'
import { useJuteBagActions } from './useJuteBagActions'
import { useJuteBagDialogArgs } from './useJuteBagDialogArgs'
import { useJuteBagListItems } from './useJuteBagListItems'
import type { HandleSubmit } from './useMoveJuteBag'

type JuteBagsViewerOptions = {
  /** The batch that the bags are seen from. */
  batchId?: BatchId
  juteBags?: readonly BatchJuteBag[]
  handleSubmit: HandleSubmit
}

/** Opens jute bags to look at, and does what is then asked for. `JuteBagsViewerDialogs` draws its sheets. */
export const useJuteBagsViewer = ({ batchId, juteBags = [], handleSubmit }: JuteBagsViewerOptions) => {
  const juteBagController = useJuteBagDialogController()
  const allJuteBags = useAllJuteBagsDialogController()
  const { act, controllers } = useJuteBagActions({ handleSubmit })
  const loadArgs = useJuteBagDialogArgs(batchId)
  const toListItems = useJuteBagListItems()
  const { showErrorToast } = useCustomToast()

  const openJuteBag = async (juteBag: JuteBag): Promise<void> => {
    // Loading runs while an earlier sheet closes, and the next one opens when both are done.
    const [args] = await Promise.all([loadArgs(juteBag, { isReadOnly: true }), afterSheetClose()])
    if (args.isErr()) return showErrorToast(t('common.failedToLoadLabel'))
    const answer = await juteBagController.open(args.value)
    if (answer) await act(juteBag, answer)
  }

  const onViewAllJuteBags = async (): Promise<void> => {
    const juteBagId = await allJuteBags.open({ juteBags: toListItems(juteBags) })
    // An id that matches no bag, as when nothing was chosen, opens nothing.
    const chosen = juteBags.find(({ juteBag }) => juteBag.id === juteBagId)
    if (chosen) await openJuteBag(chosen.juteBag)
  }

  // The two own controllers come last, so they win over any of the same name from the actions.
  return {
    openJuteBag,
    onViewAllJuteBags,
    controllers: { ...controllers, juteBag: juteBagController, allJuteBags },
  }
}
