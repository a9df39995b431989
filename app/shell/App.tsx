/*
 * Starts the crash reports and wraps the router in the providers that the screens draw on. The
 * first import is there for its effects, and modules are evaluated in the order of their imports,
 * so it must stay on top.
 */
import './handset/surroundings'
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
import type { Credentials } from './sign-in/SigninForm'

// Not awaited, so drawing doesn't wait for the service to load.
startCrashReports()
/**
 * Made outside the component, so that each drawing gets the same client; one made inside would
 * lose its cached answers at every redraw.
 */
const answers = new QueryClient()

export type AppProps = {
  /** What a first visitor entered before the application was there. */
  entered?: Credentials
}

export function App({ entered }: AppProps) {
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
                    <Router entered={entered} />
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
