import type { ReactNode } from 'react'
import { View, type ViewProps } from 'react-native'

export type CoverableAreaProps = {
  /** Something that must be answered first lies above. */
  isCovered: boolean
  /** The area takes the keyboard focus when it appears. */
  takesFocus?: boolean
  style: ViewProps['style']
  pointerEvents?: ViewProps['pointerEvents']
  children: ReactNode
}

/** A part of the window that a screen reader leaves out while it is covered. */
export function CoverableArea({ isCovered, style, pointerEvents, children }: CoverableAreaProps) {
  return (
    <View
      style={style}
      pointerEvents={pointerEvents}
      importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
    >
      {children}
    </View>
  )
}
