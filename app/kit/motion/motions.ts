import { useEffect, useState } from 'react'
import { Animated, Easing, type ViewStyle } from 'react-native'

const GLOW_FADE_MS = 250

type Motion = Animated.WithAnimatedObject<ViewStyle>

/** How long a glowing piece stays in its full colour. */
export type GlowHeldMs = 600 | 700

const slowingDown = Easing.out(Easing.cubic)

/** The native driver plays each motion, so it goes on while the script is busy. */
const useProgress = (durationMs: number, { isEndless = false, easing = slowingDown } = {}) => {
  const [progress] = useState(() => new Animated.Value(0))
  useEffect(() => {
    progress.setValue(0)
    const once = Animated.timing(progress, { toValue: 1, duration: durationMs, easing, useNativeDriver: true })
    const motion = isEndless ? Animated.loop(once) : once
    motion.start()
    return () => motion.stop()
  }, [progress, durationMs, isEndless, easing])
  return progress
}

/** Turns a piece round and round. */
export const useTurning = (durationMs: number): Motion => {
  const progress = useProgress(durationMs, { isEndless: true, easing: Easing.linear })
  return { transform: [{ rotate: progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] }) }] }
}

/** Brings a piece up from the bottom edge as it appears. */
export const useRising = (): Motion => {
  const progress = useProgress(200)
  return {
    opacity: progress,
    transform: [{ translateY: progress.interpolate({ inputRange: [0, 1], outputRange: [120, 0] }) }],
  }
}

/** Covers a piece for a moment, to show that it is new. */
export const useFlashing = (): Motion => ({
  opacity: useProgress(400).interpolate({ inputRange: [0, 1], outputRange: [1, 0] }),
})

/** Covers a piece long enough to be found in a list. */
export const useGlowing = (heldMs: GlowHeldMs = 600): Motion => {
  const durationMs = heldMs + 2 * GLOW_FADE_MS
  const fadePart = GLOW_FADE_MS / durationMs
  return {
    opacity: useProgress(durationMs, { easing: Easing.linear }).interpolate({
      inputRange: [0, fadePart, 1 - fadePart, 1],
      outputRange: [0, 1, 1, 0],
    }),
  }
}
