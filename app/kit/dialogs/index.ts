export { AlertHost } from './AlertHost'
export { DialogModal } from './DialogModal'
export { useAlert } from './useAlert'
