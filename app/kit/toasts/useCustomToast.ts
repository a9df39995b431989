/*
 * Hands out the toast functions from one shared object, so its identity stays the same between
 * renders.
 */
import { t } from '@/app/core/texts'
import { toasts } from './toastStore'

const messages = {
  showInfoToast: (text: string) => toasts.show(text),
  showErrorToast: (text: string) => toasts.show(text, 'danger'),
  showNoInternetToast: () => toasts.show(t('common.errors.noInternet')),
}

export const useCustomToast = () => messages
