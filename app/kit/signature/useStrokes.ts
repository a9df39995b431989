/*
 * Turns touch events into a list of strokes. The list is state, while two refs beside it say which
 * stroke belongs to which finger and what index comes next. The refs change at once, so two
 * fingers landing in one event get different indexes before anything is redrawn.
 */
import { useRef, useState } from 'react'
import type { GestureResponderEvent, NativeTouchEvent } from 'react-native'
import type { Point, Stroke } from './strokes'

const pointOf = ({ locationX, locationY }: NativeTouchEvent): Point => [locationX, locationY]

/** What fingers draw on a view that gets these handlers. Each finger draws its own strokes. */
export const useStrokes = (onBegin?: () => void) => {
  const [strokes, setStrokes] = useState<readonly Stroke[]>([])
  const strokeOfFinger = useRef(new Map<string, number>())
  const count = useRef(0)

  const begin = ({ nativeEvent }: GestureResponderEvent) => {
    for (const touch of nativeEvent.changedTouches) {
      // A finger that comes back under the same identifier overwrites its entry and so begins a
      // new stroke.
      strokeOfFinger.current.set(touch.identifier, count.current++)
      const point = pointOf(touch)
      setStrokes(strokes => [...strokes, [point]])
    }
    onBegin?.()
  }
  const goOn = ({ nativeEvent }: GestureResponderEvent) => {
    for (const touch of nativeEvent.changedTouches) {
      const index = strokeOfFinger.current.get(touch.identifier)
      const point = pointOf(touch)
      // Untouched strokes stay the same arrays, which lets a memoised path skip its redraw. A
      // finger missing from the map, as after `clear` in mid-stroke, matches no index and adds
      // nothing.
      setStrokes(strokes => strokes.map((stroke, other) => (other === index ? [...stroke, point] : stroke)))
    }
  }
  // The count must go back to 0 together with the list, or later indexes would point past its end.
  const clear = () => {
    strokeOfFinger.current.clear()
    count.current = 0
    setStrokes([])
  }

  const handlers = {
    onStartShouldSetResponder: () => true,
    // No swipe of the screen around it may take a stroke away.
    onResponderTerminationRequest: () => false,
    onResponderStart: begin,
    onResponderMove: goOn,
  }
  return { strokes, clear, handlers }
}
