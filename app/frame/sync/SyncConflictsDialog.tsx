/*
 * Shows a dialog for as long as the store counts lost changes, and clears that count when it is
 * confirmed. The count is fed by `useSdkSync`, which dispatches the number of conflicts a
 * synchronisation brought.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { useDispatch, useSelector } from 'react-redux'
import { clearSyncConflicts } from '@/app/core/store/sdkSlice'
import { selectSyncConflictsCount } from '@/app/core/store/selectors'
import { t } from '@/app/core/texts'
import { useAppTheme } from '@/app/core/theme'
import { DialogModal } from '@/app/kit/dialogs'

/** Tells of changes that were lost because somebody else changed the same things. It stays until it is answered. */
export function SyncConflictsDialog() {
  const copy = useSyncConflictsDialogCopy()
  const dispatch = useDispatch()
  const { colors } = useAppTheme()
  // The count also decides whether the dialog is visible, so there is no separate open flag that
  // could disagree with it.
  const count = useSelector(selectSyncConflictsCount)
  return (
    <DialogModal
      visible={count > 0}
      title={copy.titleLabel}
      content={copy.contentLabel}
      extraContent={<Text style={styles.lostChanges}>{copy.lostChangesLabel(count)}</Text>}
      confirmLabel={copy.continueCtaLabel}
      confirmButtonColor={colors.onSurface}
      onConfirm={() => dispatch(clearSyncConflicts())}
    />
  )
}

/**
 * Defined below the component that calls it. That works because the call happens on drawing, when
 * the whole module has been evaluated.
 */
const useSyncConflictsDialogCopy = () => ({
  titleLabel: t('common.syncConflicts.title'),
  contentLabel: t('common.syncConflicts.text'),
  lostChangesLabel: (count: number) => t('common.syncConflicts.lostChanges', { count }),
  continueCtaLabel: t('common.syncConflicts.continueCta'),
})

const styles = StyleSheet.create({ lostChanges: { fontWeight: '700', textAlign: 'center' } })
