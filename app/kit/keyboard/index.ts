export { dismissKeyboard } from '@/app/platform/keyboard'
export { useHardwareBackButton } from './useHardwareBackButton'
export { useKeyboardHeight, useKeyboardInset } from './useKeyboardInset'
