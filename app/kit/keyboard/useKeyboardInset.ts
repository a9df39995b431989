import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useKeyboardHeight } from './useKeyboardHeight'

/** The room that a screen leaves at its bottom: for the keyboard while it is shown, else for the system's bar. */
export const useKeyboardInset = () => {
  const height = useKeyboardHeight()
  const { bottom } = useSafeAreaInsets()
  return height === 0 ? { keyboardInset: 0, bottomInset: bottom } : { keyboardInset: height + bottom, bottomInset: 0 }
}
