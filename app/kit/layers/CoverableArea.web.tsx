import { type FocusEvent, useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import type { CoverableAreaProps } from './CoverableArea'

const FOCUS_FIRST = '[role=dialog], [role=alertdialog], [role=menuitem], [role=menuitemradio]'

/**
 * A part of the window that keyboard, pointer and screen reader leave out while it is
 * covered. Uncovered, it gives the focus back to what had it.
 */
export function CoverableArea({ isCovered, takesFocus, style, pointerEvents, children }: CoverableAreaProps) {
  const areaRef = useRef<View>(null)
  const focused = useRef<HTMLElement>(undefined)

  useLayoutEffect(() => {
    const area = areaRef.current as unknown as HTMLElement
    area.inert = isCovered
    if (isCovered || area.contains(document.activeElement)) return
    const next = focused.current ?? (takesFocus ? area.querySelector<HTMLElement>(FOCUS_FIRST) : undefined)
    next?.focus({ preventScroll: true })
  }, [isCovered, takesFocus])

  const followFocus = {
    onFocus: ({ target }: FocusEvent<HTMLElement>) => {
      focused.current = target
    },
    // What is covered, by whatever lies around it, loses the focus only until then.
    onBlur: ({ target }: FocusEvent<HTMLElement>) => {
      if (!target.closest('[inert]')) focused.current = undefined
    },
  }

  return (
    <View ref={areaRef} style={style} pointerEvents={pointerEvents} {...(followFocus as object)}>
      {children}
    </View>
  )
}
