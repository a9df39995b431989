/*
 * Test helper that mounts a screen using the screen guard inside the providers it needs, and
 * records what the guard does. The recording and the latest guard sit in one object, which the
 * screen fills on each render and the caller gets back.
 */
import { NavigationContainer, useIsFocused } from '@react-navigation/native'
import { render } from '@testing-library/react'
import { TextInput } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'
import { store } from '@/app/shell/core/store'
import { THEME_TYPE, ThemeArea } from '@/app/shell/core/theme'
import { OverlayHost } from '../../OverlayHost'
import { useScreenGuard } from '../useScreenGuard'
import { PlainStack } from './PlainStack'

type Guard = ReturnType<typeof useScreenGuard>
type Options = Omit<Parameters<typeof useScreenGuard>[0], 'isFocused'>

/**
 * Given up front, because the safe area provider otherwise waits for a native measurement before
 * it shows its children.
 */
const metrics = { frame: { x: 0, y: 0, width: 412, height: 915 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } }

/** Opens a screen over a first one. `seen` tells in order which statuses it went through and how it was called back. */
export const openScreen = (options: Options, PaneInScreen = () => null as React.ReactNode) => {
  const seen: string[] = []
  // The guard is filled in by the first render of the screen, hence the cast.
  const opened = { seen, guard: undefined as unknown as Guard }
  // Starts unset, so the first status is recorded too.
  let status: string

  function WorkScreen() {
    // The caller's options are spread last: a callback given there replaces the recording one, and
    // its calls no longer show up in `seen`.
    const guard = useScreenGuard({
      isFocused: useIsFocused(),
      onInitSyncError: error => seen.push(`sync failed: ${error.message}`),
      onSubmitted: () => seen.push('submitted'),
      onSubmitFailed: error => seen.push(`not saved: ${error.message}`),
      ...options,
    })
    // Only changes are kept: renders with statuses A, A, B leave A, B.
    if (guard.blockingStatus !== status) seen.push(guard.blockingStatus)
    status = guard.blockingStatus
    // Replaced on every render, so read it from the returned object each time instead of keeping a
    // copy.
    opened.guard = guard
    return (
      <guard.ScreenGuardUI>
        <TextInput aria-label="Weight" />
        <PaneInScreen />
      </guard.ScreenGuardUI>
    )
  }

  // Both routes are there from the start, with 'work' on top and 'home' beneath it to go back to.
  render(
    <Provider store={store}>
      <ThemeArea type={THEME_TYPE.FACILITY}>
        <SafeAreaProvider initialMetrics={metrics}>
          <OverlayHost>
            <NavigationContainer initialState={{ routes: [{ name: 'home' }, { name: 'work' }] }}>
              <PlainStack.Navigator>
                <PlainStack.Screen name="home">{() => null}</PlainStack.Screen>
                <PlainStack.Screen name="work" component={WorkScreen} />
              </PlainStack.Navigator>
            </NavigationContainer>
          </OverlayHost>
        </SafeAreaProvider>
      </ThemeArea>
    </Provider>,
  )
  return opened
}
