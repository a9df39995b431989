import type { ReactNode } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'
import { store } from '@/app/core/store'
import { THEME_TYPE, ThemeArea } from '@/app/core/theme'

const metrics = { frame: { x: 0, y: 0, width: 412, height: 915 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } }

/** The state, the theme and the window that every piece asks for. */
export const Surroundings = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>
    <ThemeArea type={THEME_TYPE.FACILITY}>
      <SafeAreaProvider initialMetrics={metrics}>{children}</SafeAreaProvider>
    </ThemeArea>
  </Provider>
)
