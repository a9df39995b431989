import { useEffect, useState } from 'react'
import { followKeyboardHeight } from '@/app/platform/keyboard'

/** How much of the window the keyboard covers now. */
export const useKeyboardHeight = (): number => {
  const [height, setHeight] = useState(0)
  useEffect(() => followKeyboardHeight(setHeight), [])
  return height
}
