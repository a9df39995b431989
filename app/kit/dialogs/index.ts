export { DialogModal } from './DialogModal'
export { useAlert } from './useAlert'
