/*
 * Defines what the double scan sheet is told and what it answers. The opener passes the barrel
 * and, if it wants the third button, the measure that button names. `Change` does not say which
 * measure was meant, so the opener has to know what it passed.
 */
import { useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'

/**
 * The values double as keys of `changeButtonLabels`, so a new one needs a label there too.
 */
export const DoubleScanDialogChangeButtonType = {
  ChangeFillLevel: 'changeFillLevel',
  ChangeWeight: 'changeWeight',
} as const
export type DoubleScanDialogChangeButtonType =
  (typeof DoubleScanDialogChangeButtonType)[keyof typeof DoubleScanDialogChangeButtonType]

export const DoubleScanDialogResult = {
  /** The barrel stays listed. */
  Cancel: 'cancel',
  Unscan: 'unscan',
  /** Its fill level or weight is to be changed. */
  Change: 'change',
} as const
export type DoubleScanDialogResult = (typeof DoubleScanDialogResult)[keyof typeof DoubleScanDialogResult]

type DoubleScanDialogData = { barrel: Barrel; changeButton?: DoubleScanDialogChangeButtonType }

export const useDoubleScanController = () => useModalController<DoubleScanDialogData, DoubleScanDialogResult>()
export type DoubleScanController = ReturnType<typeof useDoubleScanController>
