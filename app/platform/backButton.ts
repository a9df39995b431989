import { BackHandler as HandsetBackButton } from 'react-native'
import { type BackHandler, createBackPresses } from './backPresses'

const presses = createBackPresses()
let subscription: { remove: () => void } | undefined

/**
 * Listens to the handset's back button until the returned function is called. The level
 * tells how high the listener lies on the screen; screens are on level 0.
 */
export const onBackPress = (handler: BackHandler, level = 0): (() => void) => {
  const unregister = presses.register(handler, level)
  // The system asks its latest listener first, and the navigation listens too.
  subscription?.remove()
  subscription = HandsetBackButton.addEventListener('hardwareBackPress', presses.press)
  return unregister
}
