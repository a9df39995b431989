export { dismissKeyboard } from '@/app/platform/keyboard'
export { useHardwareBackButton } from './useHardwareBackButton'
export { useHasRoomForTitle } from './useHasRoomForTitle'
export { useKeyboardHeight, useKeyboardInset } from './useKeyboardInset'
