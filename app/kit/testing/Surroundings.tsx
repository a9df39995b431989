import type { ReactNode } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'
import { store } from '@/app/core/store'
import { THEME_TYPE, ThemeArea } from '@/app/core/theme'
import { TaproSdk } from '@/client'
import { SdkContext } from '@/client/SdkProvider'
import { entityManager, errAsync } from '@/domain/kernel'

const metrics = { frame: { x: 0, y: 0, width: 412, height: 915 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } }

/** The client that the test has started. Without one, the entities of the test's own day, and nobody who works there. */
const sdk: typeof TaproSdk = Object.create(TaproSdk, {
  client: {
    get: () => {
      if (TaproSdk.isInitialized) return TaproSdk.client
      return { em: entityManager(), getFacilityUser: () => errAsync(new Error('Nobody is known here')) }
    },
  },
})

/** The state, the client, the theme and the window that every piece asks for. */
export const Surroundings = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>
    <SdkContext value={sdk}>
      <ThemeArea type={THEME_TYPE.FACILITY}>
        <SafeAreaProvider initialMetrics={metrics}>{children}</SafeAreaProvider>
      </ThemeArea>
    </SdkContext>
  </Provider>
)
