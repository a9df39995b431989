import type { StyleProp, ViewStyle } from 'react-native'
import { toasts } from './toastStore'

const MESSAGES = ['Network Error', 'Network request failed']

/** Whether a request failed for want of a network. */
export const checkIsNetworkError = (error: { message?: string } | null | undefined): boolean =>
  MESSAGES.includes(error?.message ?? '')

/** Tells the person when a request failed for want of a network. Any other error is the caller's to report. */
const onNetworkError = (error: { message?: string } | null | undefined, style?: StyleProp<ViewStyle>) => {
  if (checkIsNetworkError(error)) toasts.show('No internet connection', 'error', style)
}

export const useOnNetworkError = () => ({ onNetworkError })
