/*
 * Ties the generic modal controller to this sheet: a barrel and a flag go in, one of two results
 * comes out.
 */
import { useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'

export const BarrelInfoDialogResult = { Close: 'close', ChangeFillLevel: 'changeFillLevel' } as const
export type BarrelInfoDialogResult = (typeof BarrelInfoDialogResult)[keyof typeof BarrelInfoDialogResult]

/**
 * `isFillLevelEditable` alone decides whether the sheet offers `ChangeFillLevel`.
 */
type BarrelInfoDialogData = { barrel: Barrel; isFillLevelEditable: boolean }

export const useBarrelInfoDialogController = () => useModalController<BarrelInfoDialogData, BarrelInfoDialogResult>()
export type BarrelInfoDialogController = ReturnType<typeof useBarrelInfoDialogController>
