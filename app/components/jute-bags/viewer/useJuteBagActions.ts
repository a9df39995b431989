/*
 * Turns the result of the jute bag sheet into its effect: moving and damage go to their own hooks,
 * unsealing is submitted here, and viewing a batch navigates. The three dialog controllers are
 * handed back beside act, since the caller has to render dialogs for them.
 */
import { navigate, ROUTES } from '@/app/core/routes'
import { JuteBag } from '@/domain/processing'
import type { JuteBagDialogResult } from '../bag-sheet/juteBagEntry'
import { useJuteBagDamage } from './useJuteBagDamage'
import { type HandleSubmit, useMoveJuteBag } from './useMoveJuteBag'

/** Does what people ask for in the sheet of a jute bag, but for what they put into it. */
export const useJuteBagActions = (options: { handleSubmit: HandleSubmit; isManual?: boolean }) => {
  const { moveController: move, openMoveJuteBag } = useMoveJuteBag(options)
  const damage = useJuteBagDamage(options)

  const act = async (juteBag: JuteBag, { action, batchId }: JuteBagDialogResult): Promise<void> => {
    switch (action) {
      case 'move':
        return openMoveJuteBag(juteBag)
      case 'unseal':
        // Loads the bag again by its id, so the command judges its state at submission and not
        // when the sheet was opened.
        return options.handleSubmit(() => JuteBag.loadById<JuteBag>(juteBag.id).andThen(bag => bag.unseal()))
      case 'report-damage':
        return damage.openReportDamage(juteBag)
      case 'resolve-damage':
        return damage.openResolveDamage(juteBag)
      case 'view-batch':
        if (batchId) navigate(ROUTES.HUB_BATCH_DETAILS, { batchId })
    }
  }

  const { reportDamageController: reportDamage, resolveDamageController: resolveDamage } = damage
  return { act, controllers: { move, reportDamage, resolveDamage } }
}
