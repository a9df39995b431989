import { useRef, useState } from 'react'
import { type GestureResponderEvent, PanResponder, type ViewStyle } from 'react-native'

/** A finger that went so far to the side drags. */
const DRAG_DISTANCE = 8
/** A finger that went so far up or down means what scrolls around. */
const SCROLL_DISTANCE = 12

/**
 * Tells where a finger taps or drags from side to side, measured from the left end. Up and down it moves what is around.
 * `dragArea` is for the outer piece and `tapArea` for the one that fills it, in which nothing else takes touches: what
 * scrolls may take a tap back from the inner one, but never a drag from the outer one.
 */
export const useHorizontalDrag = (onTouch: (x: number) => void) => {
  const latest = useRef(onTouch)
  latest.current = onTouch
  const [areas] = useState(() => {
    let left = 0
    let isScrolling = false
    const touch = ({ nativeEvent }: GestureResponderEvent) => latest.current(nativeEvent.pageX - left)

    const dragging = PanResponder.create({
      onStartShouldSetPanResponderCapture({ nativeEvent }) {
        left = nativeEvent.pageX - nativeEvent.locationX
        isScrolling = false
        return false
      },
      onMoveShouldSetPanResponderCapture(_, { dx, dy }) {
        isScrolling ||= Math.abs(dy) > SCROLL_DISTANCE
        return !isScrolling && Math.abs(dx) > DRAG_DISTANCE
      },
      onPanResponderMove: touch,
      onPanResponderTerminationRequest: () => false,
    })
    return {
      dragArea: dragging.panHandlers,
      tapArea: {
        onStartShouldSetResponder: () => true,
        onResponderRelease(event: GestureResponderEvent) {
          if (!isScrolling) touch(event)
        },
      },
    }
  })
  return areas
}

/** What is dragged from side to side needs this look, or a browser marks its text and keeps the finger for itself. */
export const draggableSideways = { touchAction: 'pan-y', userSelect: 'none' } as ViewStyle
