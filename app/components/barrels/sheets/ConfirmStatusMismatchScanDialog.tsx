/*
 * Asks for confirmation when a barrel's known contents differ from what the screen checks in. Two
 * statuses steer the text: the one on the barrel picks the subtitle, the one expected by the
 * screen picks the confirm label. The dialog does not compare them, so the caller decides when the
 * question is due, and it only returns the answer without touching the barrel.
 */
import { t } from '@/app/core/texts'
import { WarningIcon } from '@/app/kit/icons'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import { BARREL_CONTENTS_STATUS_FILLED, type Barrel } from '@/domain/collection'
import { MarkedBarrelItem } from './MarkedBarrelItem'
import { SheetChoice } from './SheetChoice'
import { SheetQuestion } from './SheetQuestion'

export const ConfirmStatusMismatchScanDialogResult = { Cancel: 'cancel', Confirm: 'confirm' } as const
export type ConfirmStatusMismatchScanDialogResult =
  (typeof ConfirmStatusMismatchScanDialogResult)[keyof typeof ConfirmStatusMismatchScanDialogResult]

type ConfirmStatusMismatchScanDialogData = {
  barrel: Barrel
  /** With which contents the screen checks barrels in. */
  expectedStatus: 'empty' | 'dirty'
}

export const useConfirmStatusMismatchScanController = () =>
  useModalController<ConfirmStatusMismatchScanDialogData, ConfirmStatusMismatchScanDialogResult>()
type ConfirmStatusMismatchScanController = ReturnType<typeof useConfirmStatusMismatchScanController>

/** A barrel is known to be empty, and somebody checks it in as dirty, or the other way round. */
export function ConfirmStatusMismatchScanDialog({ controller }: { controller: ConfirmStatusMismatchScanController }) {
  const copy = useConfirmStatusMismatchScanDialogCopy()
  const { ref, isOpen, opening, data, resolve } = controller
  // Undefined both without data and for a barrel without a status; the next line treats the two
  // alike.
  const knownStatus = data?.barrel.contentsStatus
  // A filled barrel gets no sheet, as subtitleLabels has texts for empty and dirty only. Past this
  // line data is present.
  if (!knownStatus || knownStatus === BARREL_CONTENTS_STATUS_FILLED) return null

  // Also the answer to the back action, so a mismatch is never confirmed by merely leaving the
  // sheet.
  const cancel = () => resolve(ConfirmStatusMismatchScanDialogResult.Cancel)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel}>
      <SheetQuestion image={<WarningIcon />} title={copy.titleLabel} subtitle={copy.subtitleLabels[knownStatus]}>
        <MarkedBarrelItem barrel={data.barrel} withContentsStatus />
      </SheetQuestion>
      <SheetChoice
        key={opening}
        readingMs={1_000}
        keep={{ label: copy.cancelButtonLabel, onPress: cancel }}
        go={{
          label: copy.confirmButtonLabels[data.expectedStatus],
          onPress: () => resolve(ConfirmStatusMismatchScanDialogResult.Confirm),
        }}
      />
    </BottomSheet>
  )
}

/**
 * The keys must equal the status strings, because they are looked up directly. For a barrel known
 * as empty on a screen that expects dirty, the sheet shows subtitleEmpty with confirmButtonDirty.
 */
const useConfirmStatusMismatchScanDialogCopy = () => ({
  titleLabel: t('general.confirmStatusMismatchScanDialog.title'),
  subtitleLabels: {
    empty: t('general.confirmStatusMismatchScanDialog.subtitleEmpty'),
    dirty: t('general.confirmStatusMismatchScanDialog.subtitleDirty'),
  },
  confirmButtonLabels: {
    empty: t('general.confirmStatusMismatchScanDialog.confirmButtonEmpty'),
    dirty: t('general.confirmStatusMismatchScanDialog.confirmButtonDirty'),
  },
  cancelButtonLabel: t('general.confirmStatusMismatchScanDialog.cancelButton'),
})
