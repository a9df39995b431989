/*
 * Draws single marks as filled shapes, each with its own box, default size and theme colour. Where
 * a mark has a hole, the even-odd rule cuts it out of the shape, and whatever lies behind shows
 * through.
 */
import { Circle, Path } from 'react-native-svg'
import { colors } from '@/app/core/theme'
import { Drawing, type IconProps } from './Drawing'

export const CheckIcon = (icon: IconProps) => (
  <Drawing artwork={{ viewBox: '0 0 24 24', size: [24, 24], color: colors.green[30] }} icon={icon}>
    <Path d="M20.9 5.1a1.5 1.5 0 0 1 .1 2.1L10.6 18.8a1.5 1.5 0 0 1-2.2 0L3 13a1.5 1.5 0 0 1 2.2-2l4.3 4.6L18.8 5.2a1.5 1.5 0 0 1 2.1-.1Z" />
  </Drawing>
)

/**
 * The circle fills its box to the edge. That works because it is filled; a stroke would be cut
 * off.
 */
export const ListDotIcon = (icon: IconProps) => (
  <Drawing artwork={{ viewBox: '0 0 6 6', size: [6, 6], color: colors.green[30] }} icon={icon}>
    <Circle cx={3} cy={3} r={3} />
  </Drawing>
)

/**
 * The star is a hole in the disc, so the colour given is that of the disc and not of the star.
 */
export const StarIcon = (icon: IconProps) => (
  <Drawing artwork={{ viewBox: '0 0 20 20', size: [20, 20], color: colors.facilityPrimary[30] }} icon={icon}>
    <Path
      fillRule="evenodd"
      d="M10 0a10 10 0 1 1 0 20 10 10 0 0 1 0-20Zm0 3.7-1.85 4.05-4.42.5 3.27 3.02-.88 4.37L10 13.45l3.88 2.19-.88-4.37 3.27-3.02-4.42-.5Z"
    />
  </Drawing>
)

/**
 * Bar and dot are two holes in one path with the disc; as paths of their own they would vanish in
 * its colour.
 */
export const WarningIcon = (icon: IconProps) => (
  <Drawing artwork={{ viewBox: '0 0 40 40', size: [40, 40], color: colors.facilityNeutralVariant[30] }} icon={icon}>
    <Path
      fillRule="evenodd"
      d="M20 2a18 18 0 1 1 0 36 18 18 0 0 1 0-36Zm0 7.5a2.4 2.4 0 0 0-2.4 2.5l.5 10.2a1.9 1.9 0 0 0 3.8 0L22.4 12A2.4 2.4 0 0 0 20 9.5Zm0 16.7a2.3 2.3 0 1 0 0 4.6 2.3 2.3 0 0 0 0-4.6Z"
    />
  </Drawing>
)

/**
 * Only the lowest part needs the even-odd rule: a disc of radius 3 less one of 1.2 leaves a ring.
 * The two arcs above are closed outlines.
 */
export const WifiIcon = (icon: IconProps) => (
  <Drawing artwork={{ viewBox: '0 0 24 24', size: [24, 24], color: colors.facilityNeutral[10] }} icon={icon}>
    <Path fillRule="evenodd" d="M12 14.5a3 3 0 1 1 0 6 3 3 0 0 1 0-6Zm0 1.8a1.2 1.2 0 1 0 0 2.4 1.2 1.2 0 0 0 0-2.4Z" />
    <Path d="M12 8.7c2.7 0 5.1 1.1 6.9 2.9l-1.4 1.4a7.8 7.8 0 0 0-11 0l-1.4-1.4A9.7 9.7 0 0 1 12 8.7Z" />
    <Path d="M12 3.5c4.1 0 7.9 1.7 10.6 4.4l-1.4 1.4a13 13 0 0 0-18.4 0L1.4 7.9A15 15 0 0 1 12 3.5Z" />
  </Drawing>
)
