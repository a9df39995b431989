import { useEffect, useRef } from 'react'
import { onBackPress } from './backButton'

/**
 * Takes the back button while a handler is given. The press reaches the latest handler: registering anew at each
 * drawing could lose the order.
 */
export const useBackPress = (onBack: (() => void) | undefined, level?: number) => {
  const latest = useRef(onBack)
  latest.current = onBack
  const isTaken = onBack !== undefined

  useEffect(() => {
    if (!isTaken) return
    return onBackPress(() => {
      latest.current?.()
      return true
    }, level)
  }, [isTaken, level])
}
