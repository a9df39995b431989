import { useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'

export const BarrelRejectionType = {
  /** The screen has no use for the barrel as it is. */
  ContextMismatch: 'contextMismatch',
  /** Somebody else works with it. */
  Locked: 'locked',
} as const
export type BarrelRejectionType = (typeof BarrelRejectionType)[keyof typeof BarrelRejectionType]

type BarrelRejectedDialogData = { barrel?: Barrel; rejectionType: BarrelRejectionType }

export const useBarrelRejectedController = () => useModalController<BarrelRejectedDialogData, undefined>()
export type BarrelRejectedController = ReturnType<typeof useBarrelRejectedController>
