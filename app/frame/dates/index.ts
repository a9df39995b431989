export { useDatetime } from './useDatetime'
export { useFormatDate } from './useFormatDate'
