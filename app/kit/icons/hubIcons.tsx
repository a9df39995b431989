/*
 * Draws three filled tab icons and a refresh arrow. The tab icons share size and colour, but their
 * paths were drawn in different boxes, so each one names its own viewBox.
 */
import { Path } from 'react-native-svg'
import { colors } from '@/app/core/theme'
import { Drawing, type IconProps } from './Drawing'

const tab = { size: [24, 24], color: colors.facilityNeutral[40] } as const

/**
 * The second arrow is the first after a half turn about the centre (16, 16); a change to one needs
 * the mirrored change in the other.
 */
export const BottomTabBatchIcon = (icon: IconProps) => (
  <Drawing artwork={{ ...tab, viewBox: '0 0 32 32' }} icon={icon}>
    <Path d="m24 3.5 6.3 7.3h-4.8V21a6.5 6.5 0 0 1-6.5 6.5h-6.5v-3H19a3.5 3.5 0 0 0 3.5-3.5V10.8h-4.8Z" />
    <Path d="m8 28.5-6.3-7.3h4.8V11A6.5 6.5 0 0 1 13 4.5h6.5v3H13A3.5 3.5 0 0 0 9.5 11v10.2h4.8Z" />
  </Drawing>
)

/**
 * The arches have a radius of 66 and the wheels 44. The 22 between them come to about one unit at
 * size 24, enough to keep the wheels apart from the body.
 */
export const BottomTabShipmentIcon = (icon: IconProps) => (
  <Drawing artwork={{ ...tab, viewBox: '0 0 512 512' }} icon={icon}>
    <Path d="M32 104h272a16 16 0 0 1 16 16v232H212a66 66 0 0 0-120 0H32a16 16 0 0 1-16-16V120a16 16 0 0 1 16-16Z" />
    <Path
      fillRule="evenodd"
      d="M344 176h70a24 24 0 0 1 20 10l56 80a32 32 0 0 1 6 18v52a16 16 0 0 1-16 16h-16a66 66 0 0 0-120-2Zm32 32v64h76l-44-64Z"
    />
    <Path d="M152 336a44 44 0 1 1 0 88 44 44 0 0 1 0-88ZM404 336a44 44 0 1 1 0 88 44 44 0 0 1 0-88Z" />
  </Drawing>
)

/**
 * The upper boxes are shifted by 1.95, half the step of 3.9 in the lower row.
 */
export const BottomTabStorageIcon = (icon: IconProps) => (
  <Drawing artwork={{ ...tab, viewBox: '0 0 15 15' }} icon={icon}>
    <Path d="M7.5.6 15 4.9 14.3 6.2 7.5 2.3.7 6.2 0 4.9Z" />
    <Path d="M3.9 6.7h3.3V10H3.9ZM7.8 6.7h3.3V10H7.8Z" />
    <Path d="M1.95 10.7h3.3V14h-3.3ZM5.85 10.7h3.3V14h-3.3ZM9.75 10.7h3.3V14h-3.3Z" />
  </Drawing>
)

/**
 * Takes no props, so it is black and 20 by 20 wherever it stands.
 */
export const RefreshIcon = () => (
  <Drawing artwork={{ viewBox: '0 0 329.028 329.028', size: [20, 20], color: '#000000' }} icon={{}}>
    <Path d="M164.5 40a124.5 124.5 0 1 0 121 154l-33-8.5A90.5 90.5 0 1 1 164.5 74c22 0 42 8 57.5 21l-36 36h112V19l-52 52A124 124 0 0 0 164.5 40Z" />
  </Drawing>
)
