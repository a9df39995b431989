import { navigate, ROUTES } from '@/app/core/routes'
import { afterSheetClose } from '@/app/kit/sheets'
import type { BatchId, JuteBag } from '@/domain/processing'
import { useAllJuteBagsDialogController } from '../AllJuteBagsDialog'
import { useJuteBagDialogController } from '../bag-sheet/JuteBagDialog'
import type { BatchJuteBag } from './batchJuteBags'
import { useJuteBagDamage } from './useJuteBagDamage'
import { useJuteBagDialogArgs } from './useJuteBagDialogArgs'
import { useJuteBagListItems } from './useJuteBagListItems'
import { type HandleSubmit, useMoveJuteBag } from './useMoveJuteBag'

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
  const { moveController, openMoveJuteBag } = useMoveJuteBag({ handleSubmit })
  const damage = useJuteBagDamage({ handleSubmit })
  const loadArgs = useJuteBagDialogArgs(batchId)
  const toListItems = useJuteBagListItems()

  const openJuteBag = async (juteBag: JuteBag): Promise<void> => {
    const [args] = await Promise.all([loadArgs(juteBag, { isReadOnly: true }), afterSheetClose()])
    if (args.isErr()) return
    const answer = await juteBagController.open(args.value)
    switch (answer?.action) {
      case 'move':
        return openMoveJuteBag(juteBag)
      case 'report-damage':
        return damage.openReportDamage(juteBag)
      case 'resolve-damage':
        return damage.openResolveDamage(juteBag)
      case 'view-batch':
        if (answer.batchId) navigate(ROUTES.HUB_BATCH_DETAILS, { batchId: answer.batchId })
    }
  }

  const onViewAllJuteBags = async (): Promise<void> => {
    const juteBagId = await allJuteBags.open({ juteBags: toListItems(juteBags) })
    const chosen = juteBags.find(({ juteBag }) => juteBag.id === juteBagId)
    if (chosen) await openJuteBag(chosen.juteBag)
  }

  return {
    openJuteBag,
    onViewAllJuteBags,
    controllers: {
      juteBag: juteBagController,
      allJuteBags,
      move: moveController,
      reportDamage: damage.reportDamageController,
      resolveDamage: damage.resolveDamageController,
    },
  }
}
