import { useEffect, useState } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { followKeyboardHeight } from '@/app/platform/keyboard'

/** How much of the window the keyboard covers now. */
const useKeyboardHeight = (): number => {
  const [height, setHeight] = useState(0)
  useEffect(() => followKeyboardHeight(setHeight), [])
  return height
}

/** The room that a screen leaves at its bottom: for the keyboard while it is shown, else for the system's bar. */
export const useKeyboardInset = () => {
  const height = useKeyboardHeight()
  const { bottom } = useSafeAreaInsets()
  return height === 0 ? { keyboardInset: 0, bottomInset: bottom } : { keyboardInset: height + bottom, bottomInset: 0 }
}
