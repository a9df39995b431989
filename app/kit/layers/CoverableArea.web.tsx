import { useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import type { CoverableAreaProps } from './CoverableArea'

const FOCUS_FIRST = '[role=dialog], [role=alertdialog], [role=menu]'

/**
 * A part of the window that keyboard, pointer and screen reader leave out while it is
 * covered. Uncovered, it gives the focus back to what had it.
 */
export function CoverableArea({ isCovered, takesFocus, style, pointerEvents, children }: CoverableAreaProps) {
  const areaRef = useRef<View>(null)
  const focusedBefore = useRef<HTMLElement>(undefined)

  useLayoutEffect(() => {
    const area = areaRef.current as unknown as HTMLElement
    const focused = document.activeElement as HTMLElement | null
    const hasFocus = focused !== null && area.contains(focused)
    if (isCovered) focusedBefore.current = hasFocus ? focused : undefined
    area.inert = isCovered
    if (isCovered || hasFocus) return
    const next = focusedBefore.current ?? (takesFocus ? area.querySelector<HTMLElement>(FOCUS_FIRST) : undefined)
    next?.focus({ preventScroll: true })
  }, [isCovered, takesFocus])

  return (
    <View ref={areaRef} style={style} pointerEvents={pointerEvents}>
      {children}
    </View>
  )
}
