/*
 * Holds the sheets that a scanning screen shares and turns their answers into values its logic can
 * await. `useScanSheets` owns the controllers, and `ScanSheets` draws the dialogs for them, so
 * both must work on the same object. The question about leaving goes another way: it keeps a
 * callback in state and calls it on consent.
 */
import { useState } from 'react'
import {
  BarrelRejectedDialog,
  type BarrelRejectionType,
  DoubleScanDialog,
  type DoubleScanDialogChangeButtonType,
  DoubleScanDialogResult,
  ScanBackDialog,
  useBarrelRejectedController,
  useDoubleScanController,
} from '@/app/components/barrels'
import { findReason } from '@/app/frame/refusals'
import { afterSheetClose } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'
import { BarrelDoubleScanAction } from '../barrels'
import {
  BarrelSelectManuallyDialog,
  type BarrelSelectManuallyRequest,
  useBarrelSelectManuallyController,
} from '../picker'

/**
 * As a `Record` over all results, it stops compiling when a new result has no action here.
 */
const ACTIONS: Record<DoubleScanDialogResult, BarrelDoubleScanAction> = {
  [DoubleScanDialogResult.Cancel]: BarrelDoubleScanAction.Keep,
  [DoubleScanDialogResult.Unscan]: BarrelDoubleScanAction.Remove,
  [DoubleScanDialogResult.Change]: BarrelDoubleScanAction.Change,
}

/** What every scanning screen may have to ask or tell. Each ends when its sheet is gone, so that the next may open. */
export const useScanSheets = () => {
  const doubleScan = useDoubleScanController()
  const rejected = useBarrelRejectedController()
  const picker = useBarrelSelectManuallyController()
  // The callback sits in an object because a state setter calls a bare function as an updater,
  // which would leave the screen at once.
  const [leaving, setLeaving] = useState<{ go: () => void }>()

  return {
    doubleScan,
    rejected,
    picker,
    leaving,
    endLeaving: () => setLeaving(undefined),
    isOpen: doubleScan.isOpen || rejected.isOpen || picker.isOpen,

    async askAboutListed(barrel: Barrel, changeButton?: DoubleScanDialogChangeButtonType) {
      const answer = await doubleScan.open({ barrel, changeButton })
      await afterSheetClose()
      // A sheet that closes without an answer gives `undefined`, which passes through and is not
      // turned into `Keep`.
      return answer && ACTIONS[answer]
    },
    async tellRefusal(barrel: Barrel, rejectionType: BarrelRejectionType, error?: Error) {
      // Without an error there is no reason to look up, and the dialog gets the rejection type
      // alone.
      await rejected.open({ barrel, rejectionType, reason: error && findReason(error) })
      await afterSheetClose()
    },
    async pickByHand(request: BarrelSelectManuallyRequest) {
      const barrel = await picker.open(request)
      await afterSheetClose()
      return barrel
    },
    /** Goes when the person agrees to lose what they have scanned. */
    askToLeave: (go: () => void) => setLeaving({ go }),
  }
}

type ScanSheetsProps = { scan: { sheets: ReturnType<typeof useScanSheets> } }

/** `ScanScreen` has them. A scanning screen in another frame puts them among its sheets. */
export function ScanSheets({ scan: { sheets } }: ScanSheetsProps) {
  const { doubleScan, rejected, picker, leaving, endLeaving } = sheets
  // `leaving` is still the value of this render after `endLeaving`, so the question can be cleared
  // first and the callback called afterwards.
  const leave = () => {
    endLeaving()
    leaving?.go()
  }
  return (
    <>
      <DoubleScanDialog controller={doubleScan} />
      <BarrelRejectedDialog controller={rejected} />
      <BarrelSelectManuallyDialog controller={picker} />
      <ScanBackDialog isVisible={leaving !== undefined} onCancel={endLeaving} onConfirm={leave} />
    </>
  )
}
