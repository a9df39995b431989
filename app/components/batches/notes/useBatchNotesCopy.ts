/*
 * Supplies the texts for the notes on a batch. A date such as 2025-03-07T09:05 reads "Mar 07,
 * 09:05", and one that cannot be formatted becomes an empty string.
 */
import { t } from '@/app/core/texts'
import { useFormatDate } from '@/app/frame/dates'
import type { CDateTime } from '@/domain/kernel'

export const useBatchNotesCopy = () => {
  const { formatDate } = useFormatDate()
  return {
    notesTitle: t('general.batchNotes.title'),
    addNoteCtaLabel: t('general.batchNotes.addNoteCta'),
    allNotesTitleLabel: t('general.batchNotes.allNotesTitle'),
    noteDateLabel: (date?: CDateTime | string) => formatDate(date, 'LLL dd, HH:mm') ?? '',
    viewAllNotesLabel: (count: number) => t('general.batchNotes.viewAllNotes', { count }),
  }
}
