import { View } from 'react-native'
import { useKeyboardInset } from './useKeyboardInset'

/** Keeps what stands above it in sight. When the keyboard comes, only this is drawn anew, and not the whole screen. */
export function KeyboardSpace() {
  return <View style={{ height: useKeyboardInset().keyboardInset }} />
}
