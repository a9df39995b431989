import { useWindowDimensions } from 'react-native'
import { useKeyboardInset } from './useKeyboardInset'

const HEIGHT_WITH_TITLE = 420

/** Off while a keyboard on a short phone leaves so little that a sheet's title would take the room of its list. */
export const useHasRoomForTitle = (): boolean => {
  const { height } = useWindowDimensions()
  const { keyboardInset } = useKeyboardInset()
  return height - keyboardInset > HEIGHT_WITH_TITLE
}
