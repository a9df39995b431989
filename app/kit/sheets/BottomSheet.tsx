import { type ReactNode, type Ref, useEffect, useImperativeHandle, useState } from 'react'
import type { ColorValue } from 'react-native'
import { Layer, useLayerBackButton } from '../layers'
import { SheetPanel } from './SheetPanel'
import type { SheetHandle } from './useModalController'

type BottomSheetProps = {
  children: ReactNode
  bottomSheetRef?: Ref<SheetHandle>
  isOpen: boolean
  onBack?: () => void
  /** A sheet with a list of its own passes false, so that the list can scroll by itself. */
  scrolls?: boolean
  snapPoints?: readonly (number | `${number}%`)[]
  disableDynamicSizing?: boolean
  backgroundColor?: ColorValue
}

/** A panel that slides up over the screen. It closes through its controller alone, never by a stray touch. */
export function BottomSheet({ isOpen, onBack, bottomSheetRef, children, snapPoints, ...panel }: BottomSheetProps) {
  const [isClosed, setIsClosed] = useState(false)
  useImperativeHandle(bottomSheetRef, () => ({ close: () => setIsClosed(true) }), [])
  useEffect(() => {
    if (isOpen) setIsClosed(false)
  }, [isOpen])

  const isShown = isOpen && !isClosed
  useLayerBackButton('sheet', isShown ? onBack : undefined)
  if (!isShown) return null

  return (
    <Layer kind="sheet">
      <SheetPanel height={snapPoints?.[0]} {...panel}>
        {children}
      </SheetPanel>
    </Layer>
  )
}
