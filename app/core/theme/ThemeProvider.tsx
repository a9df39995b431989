import type { ReactNode } from 'react'
import { PaperProvider } from 'react-native-paper'
import { useSelector } from 'react-redux'
import { Glyph, type GlyphName } from './Glyph'
import { themeOf } from './themes'
import { selectThemeType, type ThemeType } from './themeType'

const settings = {
  icon: ({ name, size, color }: { name: string; size: number; color?: string }) => (
    <Glyph name={name as GlyphName} size={size} color={color ?? 'black'} />
  ),
}

/** Draws its children in the given theme, whatever the application's theme is. */
export function ThemeArea({ type, children }: { type: ThemeType; children: ReactNode }) {
  return (
    <PaperProvider theme={themeOf(type)} settings={settings}>
      {children}
    </PaperProvider>
  )
}

/** Draws the application in the theme of where the person works now. */
export function ThemeProvider({ children }: { children: ReactNode }) {
  return <ThemeArea type={useSelector(selectThemeType)}>{children}</ThemeArea>
}
