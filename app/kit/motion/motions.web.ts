import { StyleSheet, type ViewStyle } from 'react-native'
import type { GlowHeldMs } from './motions'

/** Style sheets of the web know keyframes; the browser plays them while the script is busy. */
const keyframes = (style: object) => style as ViewStyle

const glowing = (durationMs: number, fadePercent: number) =>
  keyframes({
    opacity: 0,
    animationKeyframes: {
      from: { opacity: 0 },
      [`${fadePercent}%`]: { opacity: 1 },
      [`${100 - fadePercent}%`]: { opacity: 1 },
      to: { opacity: 0 },
    },
    animationDuration: `${durationMs}ms`,
    animationTimingFunction: 'linear',
  })

const styles = StyleSheet.create({
  turning: keyframes({
    animationKeyframes: { from: { transform: 'rotate(0deg)' }, to: { transform: 'rotate(360deg)' } },
    animationIterationCount: 'infinite',
    animationTimingFunction: 'linear',
  }),
  rising: keyframes({
    animationKeyframes: { from: { opacity: 0, transform: 'translateY(120px)' }, to: { opacity: 1, transform: 'none' } },
    animationDuration: '200ms',
    animationTimingFunction: 'cubic-bezier(0.2, 0.8, 0.2, 1)',
  }),
  flashing: keyframes({
    opacity: 0,
    animationKeyframes: { from: { opacity: 1 }, to: { opacity: 0 } },
    animationDuration: '400ms',
    animationTimingFunction: 'ease-out',
  }),
  glowing600: glowing(1100, 23),
  glowing700: glowing(1200, 21),
})

/** Turns a piece round and round. */
export const useTurning = (durationMs: number) => [styles.turning, keyframes({ animationDuration: `${durationMs}ms` })]

/** Brings a piece up from the bottom edge as it appears. */
export const useRising = () =>
  window.matchMedia('(prefers-reduced-motion: reduce)').matches ? undefined : styles.rising

/** Covers a piece for a moment, to show that it is new. */
export const useFlashing = () => styles.flashing

/** Covers a piece long enough to be found in a list. */
export const useGlowing = (heldMs: GlowHeldMs = 600) => styles[`glowing${heldMs}`]
