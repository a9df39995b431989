import {
  readBatchDryingTable,
  useJuteBagDamage,
  useJuteBagDialogArgs,
  useJuteBagDialogController,
  useJuteBagLabels,
  useMoveJuteBag,
} from '@/app/components/jute-bags'
import type { JuteBagDialogArgs, JuteBagDialogResult } from '@/app/components/jute-bags/bag-sheet/juteBagEntry'
import type { HandleSubmit } from '@/app/components/jute-bags/viewer/useMoveJuteBag'
import { navigate, ROUTES } from '@/app/core/routes'
import { afterSheetClose } from '@/app/kit/sheets'
import { FARM_HARVEST_GRADE_DOMESTIC, type ResultAsync } from '@/domain/kernel'
import { type Batch, JuteBag } from '@/domain/processing'
import { fillJuteBag } from './fillJuteBag'

/** A bag without an entity is a new one: it is registered once something goes into it. */
export type ChosenBag = { labelNumber: string; juteBag?: JuteBag }

type JuteBagSheetOptions = { batch?: Batch; handleSubmit: HandleSubmit }

/** Shows a jute bag to whoever fills it from a batch, and records what they answer. */
export const useJuteBagSheet = ({ batch: shownBatch, handleSubmit }: JuteBagSheetOptions) => {
  const juteBagController = useJuteBagDialogController()
  const isManual = shownBatch?.grade === FARM_HARVEST_GRADE_DOMESTIC
  const { moveController, openMoveJuteBag } = useMoveJuteBag({ handleSubmit, isManual })
  const damage = useJuteBagDamage({ handleSubmit })
  const readArgs = useJuteBagDialogArgs(shownBatch?.id)
  const readNewArgs = useNewJuteBagArgs()

  const openJuteBag = async (batch: Batch, { labelNumber, juteBag }: ChosenBag): Promise<void> => {
    const reading = juteBag ? readArgs(juteBag, {}) : readNewArgs(batch, labelNumber)
    const [args] = await Promise.all([reading, afterSheetClose()])
    if (args.isErr()) return
    const answer = await juteBagController.open(args.value)
    if (answer) await apply(answer, batch, { labelNumber, juteBag })
  }

  const apply = async (answer: JuteBagDialogResult, batch: Batch, { labelNumber, juteBag }: ChosenBag) => {
    switch (answer.action) {
      case 'add':
      case 'update':
        return handleSubmit(() => fillJuteBag(batch.id, { id: juteBag?.id, labelNumber }, answer))
      case 'view-batch':
        return answer.batchId && navigate(ROUTES.HUB_BATCH_DETAILS, { batchId: answer.batchId })
    }
    // The rest is asked of bags that exist.
    if (!juteBag) return
    switch (answer.action) {
      case 'move':
        return openMoveJuteBag(juteBag)
      case 'unseal':
        return handleSubmit(() => JuteBag.loadById<JuteBag>(juteBag.id).andThen(bag => bag.unseal()))
      case 'report-damage':
        return damage.openReportDamage(juteBag)
      case 'resolve-damage':
        return damage.openResolveDamage(juteBag)
    }
  }

  return {
    openJuteBag,
    controllers: {
      juteBag: juteBagController,
      move: moveController,
      reportDamage: damage.reportDamageController,
      resolveDamage: damage.resolveDamageController,
    },
  }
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
