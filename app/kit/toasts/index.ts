export { checkIsNetworkError, useOnNetworkError } from './networkErrors'
export { toasts } from './toastStore'
export { useCustomToast } from './useCustomToast'
