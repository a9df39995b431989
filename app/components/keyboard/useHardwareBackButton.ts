import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { onBackPress } from '@/app/platform/backButton'

/**
 * Takes the back button for a screen while it has the focus. Every press ends here, also
 * without `onPress`: the screen alone decides what going back means.
 */
export const useHardwareBackButton = ({ onPress, isLocked = false }: { onPress?: () => void; isLocked?: boolean }) => {
  const isFocused = useIsFocused()
  const latest = useRef<() => void>(undefined)
  latest.current = isLocked ? undefined : onPress

  useEffect(() => {
    if (!isFocused) return
    return onBackPress(() => {
      latest.current?.()
      return true
    })
  }, [isFocused])
}
