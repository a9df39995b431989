/*
 * Prepares the label of a note by loading its sources and adding the date of signing, the current
 * facility and the current user. A failure to load is passed on in the result, and no label is
 * filled.
 */
import { useCallback } from 'react'
import { useStore } from 'react-redux'
import { type RootState, selectUserProfile } from '@/app/core/store'
import { useFormatDate } from '@/app/frame/dates'
import { useEm } from '@/client'
import type { Grn } from '@/domain/collection'
import type { ResultAsync } from '@/domain/kernel'
import type { GrnLabelData } from '../../printing/grn-label'
import { fillGrnLabel } from './fillGrnLabel'
import { loadGrnLabelSources } from './grnLabelSources'

/** Gives the function that prepares a note for the printer. A reprint names who prints it now, and where. */
export const useGrnLabelData = () => {
  const em = useEm()
  // The profile is read from the store when a label is built, so a change of user neither renews
  // the callback nor leaves an old name in it.
  const store = useStore<RootState>()
  const { formatDate } = useFormatDate()

  const buildLabelData = useCallback(
    (grn: Grn, signature: string | undefined): ResultAsync<GrnLabelData> =>
      loadGrnLabelSources(em, grn).map(sources => {
        // Without a profile both names are undefined, and the user name becomes an empty text.
        const { firstName, lastName } = selectUserProfile(store.getState()) ?? {}
        return fillGrnLabel(grn, sources, {
          signature,
          date: formatDate(grn.signedAt, 'yyyy-MM-dd HH:mm') ?? '',
          facility: em.getCurrentFacility().unwrapOr(undefined),
          userName: [firstName, lastName].filter(Boolean).join(' '),
        })
      }),
    [em, store, formatDate],
  )
  return { buildLabelData }
}
