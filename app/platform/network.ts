import { addEventListener } from '@react-native-community/netinfo'

/**
 * Tells at once and at every change whether the handset is connected to a network. What
 * the system doesn't know yet counts as not connected. Gives the function that ends it.
 */
export const watchNetwork = (listener: (isConnected: boolean) => void): (() => void) => {
  let isConnected = false
  listener(isConnected)
  return addEventListener(state => {
    if ((state.isConnected ?? false) === isConnected) return
    isConnected = !isConnected
    listener(isConnected)
  })
}
