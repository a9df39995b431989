/*
 * Draws barrels in two styles: filled shapes for the bottom tabs and thin lines for the badges.
 * The tab pair shares lid, body and handles and differs in the bands on the body; Drawing adds
 * size and colour.
 */
import { Path, Rect } from 'react-native-svg'
import { colors } from '@/app/core/theme'
import { Drawing, type IconProps } from './Drawing'

const tab = { viewBox: '0 0 24 24', size: [24, 24], color: colors.facilityNeutral[40] } as const
/**
 * It has no size, so each badge adds its own. The line width scales with the drawing: 1 in a box
 * of 16 becomes 1.5 at size 24.
 */
const badge = { viewBox: '0 0 16 16', color: colors.facilityNeutral[10], lineWidth: 1 } as const

/**
 * It ends at height 4 and the body starts at 5, which leaves a gap between them.
 */
const LID = 'M6.5 1.5h11a1.25 1.25 0 0 1 0 2.5h-11a1.25 1.25 0 0 1 0-2.5Z'
/** The staves and the two handles: each an outer edge with an inner one cut out. */
const BODY =
  'M5.9 5h12.2c1 5.8 1 11.6 0 17.5H5.9C4.9 16.6 4.9 10.8 5.9 5Zm1.3 1.4c-.7 4.9-.7 9.8 0 14.7h9.6c.7-4.9.7-9.8 0-14.7Z'
/**
 * Starts with an absolute move, as LID does, so the two can be joined into one path.
 */
const HANDLES =
  'M4.6 10.5v1.3H3.3v3.4h1.3v1.3H3a1 1 0 0 1-1-1v-4a1 1 0 0 1 1-1ZM19.4 10.5v1.3h1.3v3.4h-1.3v1.3H21a1 1 0 0 0 1-1v-4a1 1 0 0 0-1-1Z'

export const BottomTabBarrelIcon = (icon: IconProps) => (
  <Drawing artwork={tab} icon={icon}>
    <Path d={`${LID}${HANDLES}`} />
    <Path d={BODY} fillRule="evenodd" />
    <Path d="M6.5 6h11l.5 4H6ZM6 17.5h12l-.5 4h-11Z" />
  </Drawing>
)

/**
 * Two thin hoops take the place of the filled areas, so the body stays hollow.
 */
export const BottomTabBarrelIconOutline = (icon: IconProps) => (
  <Drawing artwork={tab} icon={icon}>
    <Path d={`${LID}${HANDLES}`} />
    <Path d={BODY} fillRule="evenodd" />
    <Path d="M6 9.5h12v1H6ZM6 17h12v1H6Z" />
  </Drawing>
)

/**
 * The body's line is open at the top: it begins at 3.8, just where the lid ends (2 + 1.8).
 */
export const SmallBarrelIcon = (icon: IconProps) => (
  <Drawing artwork={{ ...badge, size: [24, 24] }} icon={icon}>
    <Rect x={5} y={2} width={6} height={1.8} rx={0.9} />
    <Path d="M5.4 3.8c-.6 3.4-.6 6.8 0 10.2h5.2c.6-3.4.6-6.8 0-10.2M5 7h6M5 11h6" />
    <Path d="M4.9 8h-.6a.6.6 0 0 0-.6.6v.8a.6.6 0 0 0 .6.6h.6M11.1 8h.6a.6.6 0 0 1 .6.6v.8a.6.6 0 0 1-.6.6h-.6" />
  </Drawing>
)

export const StandartBarrelIcon = (icon: IconProps) => (
  <Drawing artwork={{ ...badge, size: [30, 30] }} icon={icon}>
    <Rect x={3.2} y={1} width={9.6} height={2} rx={1} />
    <Path d="M3.6 3c-.8 4-.8 8 0 12h8.8c.8-4 .8-8 0-12M3.1 6.5h9.8M3.1 11.5h9.8" />
    <Path d="M3 7.8h-.8a.8.8 0 0 0-.8.8v.8a.8.8 0 0 0 .8.8H3M13 7.8h.8a.8.8 0 0 1 .8.8v.8a.8.8 0 0 1-.8.8H13" />
  </Drawing>
)
