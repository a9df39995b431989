/*
 * Asks for confirmation when a barrel's known contents differ from those the screen expects. The
 * known status picks the subtitle, the expected one the label of the confirming button: a barrel
 * known as `empty` on a screen for `dirty` gets `subtitleEmpty` and `confirmButtonDirty`. The
 * dialog does not compare the two; the opener decides when to ask.
 */
import { WarningIcon } from '@/app/kit/icons'
import { BottomSheet } from '@/app/kit/sheets'
import { BARREL_CONTENTS_STATUS_FILLED } from '@/domain/collection'
import { MarkedBarrelItem } from '../MarkedBarrelItem'
import { SheetChoice } from '../SheetChoice'
import { SheetQuestion } from '../SheetQuestion'
import {
  type ConfirmStatusMismatchScanController,
  ConfirmStatusMismatchScanDialogResult as Result,
} from './useConfirmStatusMismatchScanController'
import { useConfirmStatusMismatchScanDialogCopy } from './useConfirmStatusMismatchScanDialogCopy'

/** A barrel is known to be empty, and somebody checks it in as dirty, or the other way round. */
export function ConfirmStatusMismatchScanDialog({ controller }: { controller: ConfirmStatusMismatchScanController }) {
  const copy = useConfirmStatusMismatchScanDialogCopy()
  const { ref, isOpen, data, resolve } = controller
  const knownStatus = data?.barrel.contentsStatus
  // Covers missing data as well as a barrel without a status. The filled status is ruled out
  // because `subtitleLabels` has texts for `empty` and `dirty` only.
  if (!knownStatus || knownStatus === BARREL_CONTENTS_STATUS_FILLED) return null

  const cancel = () => resolve(Result.Cancel)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel}>
      <SheetQuestion image={<WarningIcon />} title={copy.titleLabel} subtitle={copy.subtitleLabels[knownStatus]}>
        <MarkedBarrelItem barrel={data.barrel} withContentsStatus />
      </SheetQuestion>
      <SheetChoice
        keep={{ label: copy.cancelButtonLabel, onPress: cancel }}
        go={{ label: copy.confirmButtonLabels[data.expectedStatus], onPress: () => resolve(Result.Confirm) }}
      />
    </BottomSheet>
  )
}
