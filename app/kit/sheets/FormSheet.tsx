import { Fragment, type ReactNode } from 'react'
import { BottomSheet } from './BottomSheet'
import type { ModalController } from './useModalController'

type FormSheetProps<Data, Result> = {
  controller: ModalController<Data, Result>
  /** A form with a list of its own passes false, so that the list can scroll by itself. */
  scrolls?: boolean
  children: (data: Data, onAnswer: (result?: Result) => void) => ReactNode
}

/** A sheet that is one form. It begins anew at each opening, and whoever goes back answers nothing. */
export function FormSheet<Data, Result>({ controller, scrolls, children }: FormSheetProps<Data, Result>) {
  const { data, isOpen, opening, ref, resolve } = controller
  if (!data) return null
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={() => resolve()} scrolls={scrolls}>
      <Fragment key={opening}>{children(data, resolve)}</Fragment>
    </BottomSheet>
  )
}
