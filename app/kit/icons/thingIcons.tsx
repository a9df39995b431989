/*
 * Draws three filled icons, each with its own box and a default size and colour that the caller
 * can replace.
 */
import { Path } from 'react-native-svg'
import { colors } from '@/app/core/theme'
import { Drawing, type IconProps } from './Drawing'

/**
 * The box is wider than high but is drawn in a square. It keeps its proportions: 20 / 17 makes it
 * about 16.5 high, with some 1.8 left free above and below.
 */
export const IdCardIcon = (icon: IconProps) => (
  <Drawing artwork={{ viewBox: '0 0 17 14', size: [20, 20], color: colors.fieldNeutralVariant[30] }} icon={icon}>
    <Path
      fillRule="evenodd"
      d="M1.7 0h13.6A1.7 1.7 0 0 1 17 1.7v10.6a1.7 1.7 0 0 1-1.7 1.7H1.7A1.7 1.7 0 0 1 0 12.3V1.7A1.7 1.7 0 0 1 1.7 0Zm0 1.5a.2.2 0 0 0-.2.2v10.6c0 .1.1.2.2.2h13.6a.2.2 0 0 0 .2-.2V1.7a.2.2 0 0 0-.2-.2Z"
    />
    <Path d="M5.5 3.5a1.7 1.7 0 1 1 0 3.4 1.7 1.7 0 0 1 0-3.4ZM2.7 10.5c0-1.8 1.2-2.9 2.8-2.9s2.8 1.1 2.8 2.9Z" />
    <Path d="M10 4.5h4.2v1.3H10ZM10 8h4.2v1.3H10Z" />
  </Drawing>
)

/**
 * Each of the three squares loses an inner one to the even-odd rule, which leaves a frame of 1.5.
 * Five small squares fill the fourth corner.
 */
export const QRCodeIcon = (icon: IconProps) => (
  <Drawing artwork={{ viewBox: '0 0 24 24', size: [24, 24], color: colors.fieldNeutral[10] }} icon={icon}>
    <Path d="M1 1h6v2H3v4H1ZM17 1h6v6h-2V3h-4ZM1 17h2v4h4v2H1ZM21 17h2v6h-6v-2h4Z" />
    <Path
      fillRule="evenodd"
      d="M5.5 5.5h5.5V11H5.5ZM7 7v2.5h2.5V7ZM13 5.5h5.5V11H13ZM14.5 7v2.5H17V7ZM5.5 13H11v5.5H5.5ZM7 14.5V17h2.5v-2.5Z"
    />
    <Path d="M13 13h1.8v1.8H13ZM16.7 13h1.8v1.8h-1.8ZM14.8 14.8h1.9v1.9h-1.9ZM13 16.7h1.8v1.8H13ZM16.7 16.7h1.8v1.8h-1.8Z" />
  </Drawing>
)

/**
 * Crown, trunk and ground are one closed outline, so no seams show between them.
 */
export const TreeIcon = (icon: IconProps) => (
  <Drawing artwork={{ viewBox: '0 0 20 20', size: [20, 20], color: colors.fieldNeutralVariant[30] }} icon={icon}>
    <Path d="M10 1.5a4.7 4.7 0 0 1 4.6 3.7 4.2 4.2 0 0 1-.8 8.3h-3v3.5H17v1.5H3V17h6.2v-3.5h-3a4.2 4.2 0 0 1-.8-8.3A4.7 4.7 0 0 1 10 1.5Z" />
  </Drawing>
)
