/*
 * Shows the sign-in form while the application is fetched behind it, then gives way to the
 * application and hands over what was typed. Submitting doesn't sign in here: it makes sure the
 * code is there, and the component it draws receives the credentials.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { BuildLabelProvider } from '@/app/core/build-label'
import { THEME_TYPE, ThemeArea } from '@/app/core/theme'
import { Toasts } from '@/app/kit/toasts/Toasts'
import { useCustomToast } from '@/app/kit/toasts/useCustomToast'
import type { AppProps } from './App'
import type { LaterPart } from './Later'
import { type Credentials, SigninForm } from './sign-in/SigninForm'

/** The sign-in on a device that has nothing of the application yet. The rest is fetched while the person types. */
export function FirstVisit({ application }: { application: LaterPart<AppProps> }) {
  const { showNoInternetToast } = useCustomToast()
  // Doubles as the sign of work in progress: while it is set, the form shows as signing in.
  const [entered, setEntered] = useState<Credentials>()
  // Writing to application.Component redraws nothing, so this state brings the change of screen.
  const [isThere, setIsThere] = useState(false)

  // When the line breaks meanwhile, signing in fetches it again.
  useEffect(() => void application.load().catch(() => {}), [application])

  const submit = async (credentials: Credentials) => {
    // Returns before anything is set, so the form stays ready for another try.
    if (!navigator.onLine) return showNoInternetToast()
    setEntered(credentials)
    try {
      // Loads only if no component is kept yet. The early load on mounting doesn't keep its
      // result, so this is where it is stored.
      application.Component ??= await application.load()
      setIsThere(true)
    } catch {
      // Without this the form would go on showing as signing in after a failed fetch.
      setEntered(undefined)
      showNoInternetToast()
    }
  }

  if (isThere && application.Component) return <application.Component entered={entered} />
  return (
    <ThemeArea type={THEME_TYPE.FACILITY}>
      <SafeAreaProvider>
        <BuildLabelProvider>
          <SigninForm isSigningIn={entered !== undefined} onSubmit={submit} />
          <View style={styles.toasts}>
            <Toasts />
          </View>
        </BuildLabelProvider>
      </SafeAreaProvider>
    </ThemeArea>
  )
}

/**
 * The toasts lie over the whole form, so touches must pass through them.
 */
const styles = StyleSheet.create({ toasts: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
