import { styleTokens } from '@/app/core/theme'

export { dismissKeyboard } from '@/app/platform/keyboard'
export { useHardwareBackButton } from './useHardwareBackButton'
export { useKeyboardHeight } from './useKeyboardHeight'
export { useKeyboardInset } from './useKeyboardInset'

/** The content padding of text fields with several lines. */
export const multilineInputContent = { paddingTop: styleTokens.spacing.md, paddingBottom: styleTokens.spacing.md }
