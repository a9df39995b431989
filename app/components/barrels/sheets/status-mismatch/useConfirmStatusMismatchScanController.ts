/*
 * Types the modal controller for confirming a mismatch: barrel and expected status go in, `cancel`
 * or `confirm` comes out.
 */
import { useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'

export const ConfirmStatusMismatchScanDialogResult = { Cancel: 'cancel', Confirm: 'confirm' } as const
export type ConfirmStatusMismatchScanDialogResult =
  (typeof ConfirmStatusMismatchScanDialogResult)[keyof typeof ConfirmStatusMismatchScanDialogResult]

type ConfirmStatusMismatchScanDialogData = {
  /**
   * Its `contentsStatus` is the known side; without one, or with the filled one, the dialog
   * renders nothing.
   */
  barrel: Barrel
  /** With which contents the screen checks barrels in. */
  expectedStatus: 'empty' | 'dirty'
}

export const useConfirmStatusMismatchScanController = () =>
  useModalController<ConfirmStatusMismatchScanDialogData, ConfirmStatusMismatchScanDialogResult>()
export type ConfirmStatusMismatchScanController = ReturnType<typeof useConfirmStatusMismatchScanController>
