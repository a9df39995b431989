/** Where the person works now: at the facility, or with farmers in the field. */
export const THEME_TYPE = { FACILITY: 'facility', FIELD: 'field' } as const
export type ThemeType = (typeof THEME_TYPE)[keyof typeof THEME_TYPE]

export const selectThemeType = (state: { app: { themeType: ThemeType } }) => state.app.themeType
