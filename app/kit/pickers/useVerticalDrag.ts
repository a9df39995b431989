import { useRef, useState } from 'react'
import { type GestureResponderEvent, PanResponder, type PanResponderGestureState, type ViewStyle } from 'react-native'

type VerticalDrag = {
  onStart: () => void
  /** Gets how far the finger is below the place where it went down. */
  onMove: (distance: number) => void
  onEnd?: (end: Release) => void
}

type Release = {
  distance: number
  /** Downwards, in units per millisecond. */
  speed: number
  /** Where in the dragged piece the finger was. */
  height: number
}

/** A finger that rested so long before it lifted was not swinging. */
const REST_MS = 50

/** Follows a finger up and down, and lets nothing around scroll meanwhile. */
export const useVerticalDrag = (drag: VerticalDrag) => {
  const latest = useRef(drag)
  latest.current = drag
  const [{ panHandlers }] = useState(() => {
    let movedAtMs = 0
    const end = ({ nativeEvent }: GestureResponderEvent, { dy, vy }: PanResponderGestureState) => {
      const hasRested = nativeEvent.timestamp - movedAtMs > REST_MS
      latest.current.onEnd?.({ distance: dy, speed: hasRested ? 0 : vy, height: nativeEvent.locationY })
    }
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponder: () => true,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: () => latest.current.onStart(),
      onPanResponderMove({ nativeEvent }, { dy }) {
        movedAtMs = nativeEvent.timestamp
        latest.current.onMove(dy)
      },
      onPanResponderRelease: end,
      onPanResponderTerminate: end,
    })
  })
  return panHandlers
}

/** Whatever is dragged needs this look, or a browser scrolls the page or marks its text instead. */
export const draggable = { touchAction: 'none', userSelect: 'none' } as ViewStyle
