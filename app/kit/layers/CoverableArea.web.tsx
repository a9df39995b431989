import { createContext, use, useEffect, useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import type { CoverableAreaProps } from './CoverableArea'

const FOCUS_FIRST = '[role=dialog], [role=alertdialog], [role=menuitem], [role=menuitemradio], [role=main]'

/** Whether an area around this one is covered. */
const CoveredContext = createContext(false)

/**
 * A part of the window that keyboard, pointer and screen reader leave out while it is
 * covered. Uncovered, it gives the focus back to what had it.
 */
export function CoverableArea({ isCovered, takesFocus, style, pointerEvents, children }: CoverableAreaProps) {
  const areaRef = useRef<View>(null)
  const lastFocused = useRef<HTMLElement>(undefined)
  const isOutOfReach = use(CoveredContext) || isCovered

  useLayoutEffect(() => {
    const area = areaRef.current as unknown as HTMLElement
    area.inert = isCovered
    // The handset's keyboard would come up again for a field that somebody has left.
    if (isOutOfReach && !hasFocus(area) && lastFocused.current?.matches('input, textarea')) {
      lastFocused.current = undefined
    }
  }, [isCovered, isOutOfReach])

  // The innermost areas come first, when all around them can be reached again.
  useEffect(() => {
    const area = areaRef.current as unknown as HTMLElement
    if (isOutOfReach || hasFocus(area)) return
    const last = lastFocused.current
    if (last ? giveFocus(findAgain(last, area)) : !takesFocus) return
    for (const part of area.querySelectorAll<HTMLElement>(FOCUS_FIRST)) {
      if (!part.hasAttribute('tabindex')) part.tabIndex = -1
      if (giveFocus(part)) return
    }
  }, [isOutOfReach, takesFocus])

  return (
    <View
      ref={areaRef}
      onFocus={({ target }) => {
        lastFocused.current = target as unknown as HTMLElement
      }}
      style={style}
      pointerEvents={pointerEvents}
    >
      <CoveredContext value={isOutOfReach}>{children}</CoveredContext>
    </View>
  )
}

const hasFocus = (area: HTMLElement) => area.contains(document.activeElement)

/** Answers whether it took the focus: what is hidden or can't be pressed doesn't. */
function giveFocus(part: HTMLElement | undefined): boolean {
  part?.focus({ preventScroll: true })
  return part !== undefined && part === document.activeElement
}

/** A screen that has read anew may have drawn the same button anew. */
function findAgain(part: HTMLElement, area: HTMLElement): HTMLElement | undefined {
  if (part.isConnected) return part
  const nameOf = ({ ariaLabel, textContent }: HTMLElement) => ariaLabel ?? textContent
  return [...area.querySelectorAll<HTMLElement>(part.tagName)].find(other => nameOf(other) === nameOf(part))
}
