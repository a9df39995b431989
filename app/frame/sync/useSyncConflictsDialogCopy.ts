/*
 * Looks up the texts of a dialog about sync conflicts, afresh at each call.
 */
import { t } from '@/app/core/texts'

export const useSyncConflictsDialogCopy = () => ({
  titleLabel: t('common.syncConflicts.title'),
  contentLabel: t('common.syncConflicts.text'),
  lostChangesLabel: (count: number) => t('common.syncConflicts.lostChanges', { count }),
  continueCtaLabel: t('common.syncConflicts.continueCta'),
})
