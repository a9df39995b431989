import { DefaultTheme, NavigationContainer, useIsFocused } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { type ComponentType, type ReactElement, type ReactNode, useEffect, useMemo, useState } from 'react'
import { StyleSheet } from 'react-native'
import { navigationRef, type RouteName } from '@/app/core/routes'
import { useAppTheme } from '@/app/core/theme'
import { ScreenScope } from '@/app/frame/guard/ScreenScope'
import { CoverableArea } from '@/app/kit/layers/CoverableArea'
import { SecondTapCatcher } from '@/app/kit/layers/SecondTapCatcher'
import { onBackPress } from '@/app/platform/backButton'

export type Screens = Partial<Record<RouteName, ComponentType>>

type RoleNavigationProps = { home: RouteName; screens: Screens }

const Stack = createStackNavigator()
/** In a browser the page would scroll, and not the screen in it. */
const screenOptions = { headerShown: false, cardStyle: { flex: 1 } }
const inScope = ({ children }: { children: ReactElement }) => (
  <ScreenScope>
    <ScreenArea>{children}</ScreenArea>
  </ScreenScope>
)
/** From one batch to another is a way forward, and back leads to the first. */
const batchOf = ({ params }: { params?: { batchId?: string } }) => params?.batchId
/** Below every screen, which may take the press first. */
const BELOW_SCREENS = -1

/** One stack of screens, each with a header of its own. It is the one that `navigate` moves. */
export function RoleNavigation({ home, screens }: RoleNavigationProps) {
  const { colors } = useAppTheme()
  const theme = useMemo(
    () => ({ ...DefaultTheme, colors: { ...DefaultTheme.colors, background: colors.background } }),
    [colors.background],
  )
  useEffect(() => onBackPress(goBack, BELOW_SCREENS), [])

  return (
    <NavigationContainer ref={navigationRef} theme={theme} documentTitle={{ enabled: false }}>
      <Stack.Navigator initialRouteName={home} screenOptions={screenOptions} screenLayout={inScope}>
        {Object.entries(screens).map(([name, screen]) => (
          <Stack.Screen key={name} name={name} component={screen} getId={batchOf} />
        ))}
      </Stack.Navigator>
      <BetweenScreens />
    </NavigationContainer>
  )
}

/** Who works by keyboard begins at the top of a new screen, and goes on where they left one that they come back to. */
function ScreenArea({ children }: { children: ReactNode }) {
  return (
    <CoverableArea isCovered={!useIsFocused()} takesFocus style={styles.screen}>
      {children}
    </CoverableArea>
  )
}

/** The second half of a double tap on "Back" would go back from the next screen too. */
function BetweenScreens() {
  const [screen, setScreen] = useState<string>()
  useEffect(() => navigationRef.addListener('state', () => setScreen(navigationRef.getCurrentRoute()?.key)), [])
  return <SecondTapCatcher key={screen} />
}

function goBack(): boolean {
  if (!navigationRef.isReady() || !navigationRef.canGoBack()) return false
  navigationRef.goBack()
  return true
}

const styles = StyleSheet.create({ screen: { flex: 1 } })
