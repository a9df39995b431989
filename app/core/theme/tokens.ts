/**
 * Holds the lengths and shadows that styles share. A shadow level carries the offset, opacity and
 * radius that iOS draws from as well as the elevation that Android uses: level 2 falls 2 units
 * down at 23 percent opacity, with elevation 4.
 */
const shadow = (height: number, shadowOpacity: number, shadowRadius: number, elevation: number) => ({
  shadowColor: '#000',
  shadowOffset: { width: 0, height },
  shadowOpacity,
  shadowRadius,
  elevation,
})

/** Lengths in density-independent units. */
export const styleTokens = {
  fontSize: { button: 21 },
  spacing: {
    xxs: 2,
    xs: 4,
    sm: 8,
    padded: 10,
    normal: 12,
    md: 16,
    lg: 24,
    xl: 32,
    xxl: 40,
    xxxl: 48,
    xxxxl: 56,
    xxxxxl: 64,
  },
  radius: { xs: 4, sm: 8, md: 12, lg: 16, lgInc: 20, xl: 28, xlInc: 32, xxl: 48, full: 50 },
  shadow: {
    1: shadow(1, 0.22, 2.5, 3),
    2: shadow(2, 0.23, 4, 4),
    3: shadow(3, 0.24, 6, 8),
    4: shadow(4, 0.24, 7, 12),
    5: shadow(6, 0.25, 8, 16),
  },
} as const

/** The least height of anything a wet thumb must hit. */
export const TOUCH_TARGET = 48
