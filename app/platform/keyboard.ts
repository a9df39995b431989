import { Keyboard, Platform } from 'react-native'

/** The keyboard that can't be seen going is taken for gone after this time. */
const HIDE_LIMIT_MS = 400

/** Closes the on-screen keyboard. Resolves once it is gone. */
export const dismissKeyboard = (): Promise<void> =>
  new Promise(resolve => {
    if (!Keyboard.isVisible()) return resolve()
    const finish = () => {
      clearTimeout(limit)
      subscription.remove()
      resolve()
    }
    const subscription = Keyboard.addListener('keyboardDidHide', finish)
    const limit = setTimeout(finish, HIDE_LIMIT_MS)
    Keyboard.dismiss()
  })

/**
 * Tells at once and at every change how much of the window the keyboard covers above the system's bar. Gives the function
 * that ends it.
 */
export const followKeyboardHeight = (onChange: (height: number) => void): (() => void) => {
  // Our window reaches behind the bars, so no version of Android moves it above the keyboard. A browser does.
  if (Platform.OS !== 'android') return () => {}
  onChange(Keyboard.metrics()?.height ?? 0)
  const shown = Keyboard.addListener('keyboardDidShow', event => onChange(event.endCoordinates.height))
  const hidden = Keyboard.addListener('keyboardDidHide', () => onChange(0))
  return () => {
    shown.remove()
    hidden.remove()
  }
}
