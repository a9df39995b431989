import { type AgoOptions, ago, formatDate, type SomeDate } from './formatDate'
import { useDatetime } from './useDatetime'

export const useFormatDate = () => {
  const { getDatetime } = useDatetime()
  return { ago: (date: SomeDate, options?: AgoOptions) => ago(date, getDatetime(), options), formatDate }
}
