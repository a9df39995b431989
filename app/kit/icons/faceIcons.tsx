/*
 * Draws three faces in line style from one shared artwork, so that they match in size, colour and
 * stroke.
 */
import { Circle, Path } from 'react-native-svg'
import { colors } from '@/app/core/theme'
import { Drawing, type IconProps } from './Drawing'

/**
 * Half the stroke lies outside the circle: 18 + 0.75 stays within the 20 from centre to edge.
 */
const face = { viewBox: '0 0 40 40', size: [40, 40], color: colors.facilityPrimary[30], lineWidth: 1.5 } as const

export const HappyFace = (icon: IconProps) => (
  <Drawing artwork={face} icon={icon}>
    <Circle cx={20} cy={20} r={18} />
    <Path d="M10.5 16.5c1-3.6 4.8-3.6 5.8 0M23.7 16.5c1-3.6 4.8-3.6 5.8 0" />
    <Path d="M10.5 22.5h19c0 5.2-4.2 9-9.5 9s-9.5-3.8-9.5-9Z" />
  </Drawing>
)

/**
 * The eyes name their own fill, since the group around them has none and they would be rings.
 */
export const SmileFace = (icon: IconProps) => (
  <Drawing artwork={face} icon={icon}>
    <Circle cx={20} cy={20} r={18} />
    <Circle cx={13.5} cy={15.5} r={1.6} fill="currentColor" />
    <Circle cx={26.5} cy={15.5} r={1.6} fill="currentColor" />
    <Path d="M11.5 24.5c3.6 5 13.4 5 17 0" />
  </Drawing>
)

/**
 * Differs from SmileFace in the mouth alone, which bends up instead of down.
 */
export const SadFace = (icon: IconProps) => (
  <Drawing artwork={face} icon={icon}>
    <Circle cx={20} cy={20} r={18} />
    <Circle cx={13.5} cy={15.5} r={1.6} fill="currentColor" />
    <Circle cx={26.5} cy={15.5} r={1.6} fill="currentColor" />
    <Path d="M11.5 29c3.6-5 13.4-5 17 0" />
  </Drawing>
)
