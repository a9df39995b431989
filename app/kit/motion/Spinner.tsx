/*
 * Draws a two-coloured ring that turns without end and is announced as a progress bar. The drawing
 * itself stands still in its box; the style from `useTurning` turns the view around it.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { t } from '@/app/core/texts'
import { useAppTheme } from '@/app/core/theme'
import { MovingView } from './MovingView'
import { useTurning } from './motions'

type SpinnerProps = { size?: number; durationMs?: number; style?: StyleProp<ViewStyle> }

/** A ring 8 wide. The short arc stands in the gap of the long one, at the upper right. */
const RING = 'M17.95 4.46A18 18 0 1 0 39.54 26.05'
/**
 * Both arcs lie on a circle of radius 18 around the point 22, 22. Half the stroke adds 4, so the
 * ring just reaches the edge of the 44 wide view box.
 */
const ARC = 'M30.17 5.96A18 18 0 0 1 38.04 13.83'

export function Spinner({ size = 44, durationMs = 900, style }: SpinnerProps) {
  const { colors } = useAppTheme()
  const turning = useTurning(durationMs)
  // `turning` stands last in the list, so a `transform` in the caller's `style` can't replace the
  // rotation.
  return (
    <MovingView
      role="progressbar"
      aria-label={t('general.screenGuard.loadingLabel')}
      style={[{ width: size, height: size }, style, turning]}
    >
      <Svg width={size} height={size} viewBox="0 0 44 44" fill="none" strokeWidth={8} strokeLinecap="round">
        <Path d={RING} stroke={colors.primaryContainer} />
        <Path d={ARC} stroke={colors.primary} />
      </Svg>
    </MovingView>
  )
}
