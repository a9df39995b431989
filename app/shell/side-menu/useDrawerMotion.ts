import { useCallback, useEffect, useRef, useState } from 'react'
import { Animated, PanResponder, Platform, useWindowDimensions } from 'react-native'

const DURATION_MS = 200
/** A swipe that opens the drawer starts this near to the edge. */
const EDGE = 40
const LEAST_SWIPE = 8
/** In points per millisecond: a flick decides by its direction, a slow drag by where it ends. */
const FLICK = 0.3

type DrawerOptions = { isOpen: boolean; width: number; onOpen: () => void; onClose: () => void }

/** Slides a drawer in from the right, by itself or under the finger. */
export function useDrawerMotion(options: DrawerOptions) {
  const { isOpen, width } = options
  const window = useWindowDimensions()
  const latest = useRef({ ...options, edge: 0 })
  latest.current = { ...options, edge: window.width - EDGE }

  /** How much of the drawer shows, from 0 to 1. */
  const [shown] = useState(() => new Animated.Value(0))
  const [isDrawn, setIsDrawn] = useState(false)

  const settle = useCallback(
    (toOpen: boolean) => {
      const toValue = toOpen ? 1 : 0
      Animated.timing(shown, { toValue, duration: DURATION_MS, useNativeDriver: Platform.OS !== 'web' }).start(
        ({ finished }) => finished && setIsDrawn(toOpen),
      )
    },
    [shown],
  )
  useEffect(() => {
    if (isOpen) setIsDrawn(true)
    settle(isOpen)
  }, [isOpen, settle])

  const [swipes] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_, { moveX, dx, dy }) => {
        const { isOpen, edge } = latest.current
        const distance = isOpen ? dx : -dx
        const startX = moveX - dx
        return distance > LEAST_SWIPE && distance > 2 * Math.abs(dy) && (isOpen || startX > edge)
      },
      onPanResponderGrant: () => setIsDrawn(true),
      onPanResponderMove: (_, { dx }) => {
        const { isOpen, width } = latest.current
        shown.setValue(Math.min(1, Math.max(0, (isOpen ? 1 : 0) - dx / width)))
      },
      onPanResponderRelease: (_, { dx, vx }) => {
        const { isOpen, width, onOpen, onClose } = latest.current
        const isPulledFar = Math.abs(dx) > width / 2
        const toOpen = Math.abs(vx) > FLICK ? vx < 0 : isPulledFar !== isOpen
        if (toOpen === isOpen) settle(isOpen)
        else if (toOpen) onOpen()
        else onClose()
      },
      onPanResponderTerminate: () => settle(latest.current.isOpen),
    }),
  )

  const translateX = shown.interpolate({ inputRange: [0, 1], outputRange: [width, 0] })
  return { isDrawn, shown, translateX, swipeHandlers: swipes.panHandlers }
}
