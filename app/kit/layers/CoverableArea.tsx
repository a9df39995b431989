import { type ReactNode, useLayoutEffect } from 'react'
import { Keyboard, View, type ViewProps } from 'react-native'

export type CoverableAreaProps = {
  /** Something that must be answered first lies above. */
  isCovered: boolean
  /** The area takes the keyboard focus when it appears. */
  takesFocus?: boolean
  style: ViewProps['style']
  pointerEvents?: ViewProps['pointerEvents']
  children: ReactNode
}

/** A part of the window that a screen reader leaves out while it is covered. The keyboard closes as soon as it is. */
export function CoverableArea({ isCovered, style, pointerEvents, children }: CoverableAreaProps) {
  // Before what lies above can open the keyboard for a field of its own.
  useLayoutEffect(() => {
    if (isCovered) Keyboard.dismiss()
  }, [isCovered])

  return (
    <View
      // It would be one of the system's views only while it is covered, and all that it holds would leave the window and
      // come back each time.
      collapsable={false}
      style={style}
      pointerEvents={pointerEvents}
      importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
    >
      {children}
    </View>
  )
}
