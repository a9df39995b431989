/*
 * Builds the colours of both themes from one table that assigns a palette and a tone to each role.
 * A theme passes in its five palettes and gets back an object with the same role names as the
 * other. The colours for error, success and warning come straight from the shared palettes, so
 * they are equal in both themes.
 */
import { colors, type NeutralPalette, type Palette } from './palettes'

/**
 * The palettes in which the themes differ. All five are required, so a theme can't leave out a
 * group of roles.
 */
type ThemePalettes = {
  primary: Palette
  secondary: Palette
  tertiary: Palette
  /**
   * Needs the wider neutral type, because the surface roles read the tones 87, 92, 94 and 96,
   * which an ordinary palette lacks.
   */
  neutral: NeutralPalette
  /**
   * Gives the background and the outlines, while the surfaces come from neutral. At the facility
   * tone 98 therefore differs slightly between the two: #FFF8F5 for the background, #FFF8F3 for
   * the surface.
   */
  neutralVariant: Palette
}

/** The colours of a theme by their role. Both themes take the same tones, each from its own palettes. */
const colorRoles = ({ primary, secondary, tertiary, neutral, neutralVariant }: ThemePalettes) => ({
  primary: primary[30],
  surfaceTint: primary[35],
  onPrimary: primary[100],
  primaryContainer: primary[70],
  onPrimaryContainer: primary[15],
  inversePrimary: primary[80],
  primaryFixed: primary[90],
  primaryFixedDim: primary[80],
  onPrimaryFixed: primary[10],
  onPrimaryFixedVariant: primary[30],

  secondary: secondary[40],
  onSecondary: secondary[100],
  secondaryContainer: secondary[90],
  onSecondaryContainer: secondary[30],
  secondaryFixed: secondary[90],
  secondaryFixedDim: secondary[80],
  onSecondaryFixed: secondary[10],
  onSecondaryFixedVariant: secondary[30],

  tertiary: tertiary[40],
  onTertiary: tertiary[100],
  tertiaryContainer: tertiary[90],
  onTertiaryContainer: tertiary[30],
  tertiaryFixed: tertiary[90],
  tertiaryFixedDim: tertiary[80],
  onTertiaryFixed: tertiary[10],
  onTertiaryFixedVariant: tertiary[30],

  surface: neutral[98],
  onSurface: neutral[10],
  shadow: neutral[0],
  scrim: neutral[0],
  inverseSurface: neutral[20],
  inverseOnSurface: neutral[95],
  surfaceDim: neutral[87],
  surfaceBright: neutral[98],
  surfaceContainerLowest: neutral[100],
  surfaceContainerLow: neutral[96],
  surfaceContainer: neutral[94],
  surfaceContainerHigh: neutral[92],
  surfaceContainerHighest: neutral[90],

  background: neutralVariant[98],
  onBackground: neutralVariant[10],
  surfaceVariant: neutralVariant[90],
  onSurfaceVariant: neutralVariant[30],
  outline: neutralVariant[50],
  outlineVariant: neutralVariant[80],

  error: colors.red[40],
  onError: colors.red[100],
  errorContainer: colors.red[90],
  onErrorContainer: colors.red[30],

  success: colors.green[40],
  onSuccess: colors.green[100],
  successContainer: colors.green[90],
  onSuccessContainer: colors.green[30],

  warning: colors.yellow[40],
  onWarning: colors.yellow[100],
  warningContainer: colors.yellow[80],
  onWarningContainer: colors.yellow[20],
})

/**
 * Its type is also the one that the theme builder asks of both themes. Primary is tone 30 of the
 * facility palette, #6E3900.
 */
export const facilityColors = colorRoles({
  primary: colors.facilityPrimary,
  secondary: colors.facilitySecondary,
  tertiary: colors.facilityTertiary,
  neutral: colors.facilityNeutral,
  neutralVariant: colors.facilityNeutralVariant,
})

/**
 * The same roles from the field palettes: primary is again tone 30, here #77236D.
 */
export const fieldColors = colorRoles({
  primary: colors.fieldPrimary,
  secondary: colors.fieldSecondary,
  tertiary: colors.fieldTertiary,
  neutral: colors.fieldNeutral,
  neutralVariant: colors.fieldNeutralVariant,
})
