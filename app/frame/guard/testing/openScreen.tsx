/*
 * Mounts a screen that uses the guard in a working navigator, and records what happens to it. Each
 * drawing of `WorkScreen` adds a changed status to `seen` and puts the newest guard into `opened`,
 * so tests must read `guard` from the returned object at the moment they use it.
 */
import { NavigationContainer, useIsFocused } from '@react-navigation/native'
import { render } from '@testing-library/react'
import type { ReactElement } from 'react'
import { TextInput } from 'react-native'
import { OverlayHost } from '@/app/kit/OverlayHost'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { ScreenScope } from '../ScreenScope'
import { useScreenGuard } from '../useScreenGuard'
import { PlainStack } from './PlainStack'

type Guard = ReturnType<typeof useScreenGuard>
type Options = Omit<Parameters<typeof useScreenGuard>[0], 'isFocused'>

const inScope = ({ children }: { children: ReactElement }) => <ScreenScope>{children}</ScreenScope>

/** Opens a screen over a first one. `seen` tells in order which statuses it went through and how it was called back. */
export const openScreen = (options: Options, PaneInScreen = () => null as React.ReactNode) => {
  const seen: string[] = []
  const opened = { seen, guard: undefined as unknown as Guard }
  let status: string

  function WorkScreen() {
    // The options are spread last, so a test can replace a callback, even with undefined, and
    // `seen` then no longer records it.
    const guard = useScreenGuard({
      isFocused: useIsFocused(),
      onInitSyncError: error => seen.push(`sync failed: ${error.message}`),
      onSubmitted: () => seen.push('submitted'),
      onSubmitFailed: error => seen.push(`not saved: ${error.message}`),
      ...options,
    })
    // `status` starts undefined, so the first drawing is recorded too.
    if (guard.blockingStatus !== status) seen.push(guard.blockingStatus)
    status = guard.blockingStatus
    opened.guard = guard
    return (
      <guard.ScreenGuardUI>
        <TextInput aria-label="Weight" />
        <PaneInScreen />
      </guard.ScreenGuardUI>
    )
  }

  // The stack starts with `home` below `work`, so that giving up has a screen to return to.
  render(
    <Surroundings>
      <OverlayHost>
        <NavigationContainer initialState={{ routes: [{ name: 'home' }, { name: 'work' }] }}>
          <PlainStack.Navigator screenLayout={inScope}>
            <PlainStack.Screen name="home">{() => null}</PlainStack.Screen>
            <PlainStack.Screen name="work" component={WorkScreen} />
          </PlainStack.Navigator>
        </NavigationContainer>
      </OverlayHost>
    </Surroundings>,
  )
  return opened
}
