import { DatetimeProvider } from '@/client'

const getDatetime = () => DatetimeProvider.getInstance().getCurrentDateTime()

const clock = {
  getDatetime,
  getTimestamp: (): string => getDatetime().toISO(),
}

/** The clock that stamps the events: the handset's, corrected by the satellites. */
export const useDatetime = () => clock
