import './sharpPictures'
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { StatusBar } from 'expo-status-bar'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider as StoreProvider } from 'react-redux'
import { BuildLabelProvider } from '@/app/core/build-label'
import { store } from '@/app/core/store'
import { ThemeProvider } from '@/app/core/theme'
import { OverlayHost } from '@/app/kit/OverlayHost'
import { startCrashReports } from './crash-reports/startCrashReports'
import { ClientProvider } from './providers/ClientProvider'
import { NetInfoProvider } from './providers/NetInfoProvider'
import { Router } from './Router'

startCrashReports()
const answers = new QueryClient()

export function App() {
  return (
    <QueryClientProvider client={answers}>
      <StoreProvider store={store}>
        <ThemeProvider>
          <NetInfoProvider>
            <ClientProvider>
              <SafeAreaProvider>
                <BuildLabelProvider>
                  <OverlayHost>
                    <StatusBar style="dark" />
                    <Router />
                  </OverlayHost>
                </BuildLabelProvider>
              </SafeAreaProvider>
            </ClientProvider>
          </NetInfoProvider>
        </ThemeProvider>
      </StoreProvider>
    </QueryClientProvider>
  )
}
