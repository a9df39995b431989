export { checkIsNetworkError, useOnNetworkError } from './networkErrors'
export { ToastHost } from './ToastHost'
export { toasts } from './toastStore'
export { useCustomToast } from './useCustomToast'
