import { useEffect, useState } from 'react'
import { Animated, Easing, type ViewStyle } from 'react-native'

type Motion = Animated.WithAnimatedObject<ViewStyle>

/** The native driver plays each motion, so it goes on while the script is busy. */
const useProgress = (durationMs: number, isEndless: boolean) => {
  const [progress] = useState(() => new Animated.Value(0))
  useEffect(() => {
    progress.setValue(0)
    const easing = isEndless ? Easing.linear : Easing.out(Easing.cubic)
    const once = Animated.timing(progress, { toValue: 1, duration: durationMs, easing, useNativeDriver: true })
    const motion = isEndless ? Animated.loop(once) : once
    motion.start()
    return () => motion.stop()
  }, [progress, durationMs, isEndless])
  return progress
}

/** Turns a piece round and round. */
export const useTurning = (durationMs: number): Motion => {
  const rotate = useProgress(durationMs, true).interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] })
  return { transform: [{ rotate }] }
}

/** Brings a piece up from the bottom edge as it appears. */
export const useRising = (): Motion => {
  const progress = useProgress(200, false)
  return {
    opacity: progress,
    transform: [{ translateY: progress.interpolate({ inputRange: [0, 1], outputRange: [120, 0] }) }],
  }
}

/** Covers a piece for a moment, to show that it is new. */
export const useFlashing = (): Motion => ({
  opacity: useProgress(400, false).interpolate({ inputRange: [0, 1], outputRange: [1, 0] }),
})
