import type { ReactNode } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { THEME_TYPE, ThemeArea } from '@/app/core/theme'

const metrics = { frame: { x: 0, y: 0, width: 412, height: 915 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } }

/** The theme and the screen that the kit asks for. */
export const Surroundings = ({ children }: { children: ReactNode }) => (
  <ThemeArea type={THEME_TYPE.FACILITY}>
    <SafeAreaProvider initialMetrics={metrics}>{children}</SafeAreaProvider>
  </ThemeArea>
)
