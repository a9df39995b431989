/*
 * Types the modal controller for the question about leftover barrels: a count goes in, `back` or
 * `finish` comes out.
 */
import { useModalController } from '@/app/kit/sheets'

export const BarrelsLeftDialogResult = { Back: 'back', Finish: 'finish' } as const
export type BarrelsLeftDialogResult = (typeof BarrelsLeftDialogResult)[keyof typeof BarrelsLeftDialogResult]

type BarrelsLeftDialogData = { barrelsLeftCount: number }

export const useBarrelsLeftController = () => useModalController<BarrelsLeftDialogData, BarrelsLeftDialogResult>()
export type BarrelsLeftController = ReturnType<typeof useBarrelsLeftController>
