import { MD3LightTheme, useTheme } from 'react-native-paper'
import { facilityColors, fieldColors } from './colorRoles'
import { THEME_TYPE, type ThemeType } from './themeType'

export const facilityTheme = { ...MD3LightTheme, colors: { ...MD3LightTheme.colors, ...facilityColors } }
export type AppTheme = typeof facilityTheme
export const fieldTheme: AppTheme = { ...MD3LightTheme, colors: { ...MD3LightTheme.colors, ...fieldColors } }

export const themeOf = (type: ThemeType): AppTheme => (type === THEME_TYPE.FACILITY ? facilityTheme : fieldTheme)

/** The current theme, with the roles that Paper doesn't know. */
export const useAppTheme = () => useTheme<AppTheme>()
