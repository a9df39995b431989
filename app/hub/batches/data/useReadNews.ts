import { t } from '@/app/core/texts'
import { useCustomToast } from '@/app/kit/toasts'
import type { ResultAsync } from '@/domain/kernel'

/**
 * Reads what a sheet is about to show after a synchronisation: what a colleague has just changed would else be written
 * back as it was. Nothing when there was no synchronisation, or nothing could be read, which people are told.
 */
export const useReadNews = (syncNow: () => Promise<boolean>) => {
  const { showErrorToast } = useCustomToast()
  return async <News>(read: () => ResultAsync<News>): Promise<News | undefined> => {
    if (!(await syncNow())) return undefined
    const news = await read()
    if (news.isErr()) showErrorToast(t('hub.batchProgress.failedToLoadLabel'))
    return news.unwrapOr(undefined)
  }
}
