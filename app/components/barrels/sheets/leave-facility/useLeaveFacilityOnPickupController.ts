/*
 * Types the modal controller for the leave question, which resolves with `leave` or `stay`.
 */
import { useModalController } from '@/app/kit/sheets'

export const LeaveFacilityOnPickupDialogResult = { Leave: 'leave', Stay: 'stay' } as const
export type LeaveFacilityOnPickupDialogResult =
  (typeof LeaveFacilityOnPickupDialogResult)[keyof typeof LeaveFacilityOnPickupDialogResult]

/**
 * The count may be left out; the dialog then reckons with 0 barrels.
 */
type LeaveFacilityOnPickupDialogData = { barrelsCount?: number }

export const useLeaveFacilityOnPickupController = () =>
  useModalController<LeaveFacilityOnPickupDialogData, LeaveFacilityOnPickupDialogResult>()
export type LeaveFacilityOnPickupController = ReturnType<typeof useLeaveFacilityOnPickupController>
