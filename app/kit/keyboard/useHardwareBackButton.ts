import { useIsFocused } from '@react-navigation/native'
import { useBackPress } from '@/app/platform/useBackPress'

const stay = () => {}

/**
 * Takes the back button for a screen while it has the focus. Every press ends here, also
 * without `onPress`: the screen alone decides what going back means.
 */
export const useHardwareBackButton = ({ onPress, isLocked }: { onPress?: () => void; isLocked?: boolean }) => {
  const onBack = (!isLocked && onPress) || stay
  useBackPress(useIsFocused() ? onBack : undefined)
}
