import { MD3LightTheme, useTheme } from 'react-native-paper'
import { facilityColors, fieldColors } from './colorRoles'
import { THEME_TYPE, type ThemeType } from './themeType'

const makeTheme = (type: ThemeType, colors: typeof facilityColors) => ({
  ...MD3LightTheme,
  /** For pictures, which take no colours from the theme: each theme has its own. */
  type,
  colors: { ...MD3LightTheme.colors, ...colors },
})

export const facilityTheme = makeTheme(THEME_TYPE.FACILITY, facilityColors)
export type AppTheme = typeof facilityTheme
export const fieldTheme = makeTheme(THEME_TYPE.FIELD, fieldColors)

export const themeOf = (type: ThemeType): AppTheme => (type === THEME_TYPE.FACILITY ? facilityTheme : fieldTheme)

/** The current theme, with the roles that Paper doesn't know. */
export const useAppTheme = () => useTheme<AppTheme>()
