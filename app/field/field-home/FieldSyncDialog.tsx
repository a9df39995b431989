/*
 * Turns the current prompt of the field synchronisation into a dialog with a matching icon,
 * message and confirm button. It keeps no state: useFieldSync sets the prompt and waits for
 * onConfirm or onCancel.
 */
import { type TextKey, t } from '@/app/core/texts'
import { type GlyphName, useAppTheme } from '@/app/core/theme'
import { DialogModal } from '@/app/kit/dialogs'
import { FieldSyncPrompt } from './useFieldSync'

type Question = { icon: GlyphName; message: TextKey; confirm: TextKey }

/**
 * The Record type demands an entry for each prompt except 'none', so a prompt added to
 * FieldSyncPrompt does not compile until its texts are given here.
 */
const questions: Record<Exclude<FieldSyncPrompt, 'none'>, Question> = {
  [FieldSyncPrompt.Confirm]: {
    icon: 'sync',
    message: 'field.home.sync.confirmMessage',
    confirm: 'field.home.sync.confirmCta',
  },
  [FieldSyncPrompt.NoConnection]: {
    icon: 'wifi-off',
    message: 'field.home.sync.noConnectionMessage',
    confirm: 'field.home.sync.retryCta',
  },
  [FieldSyncPrompt.Failed]: {
    icon: 'sync-alert',
    message: 'field.home.sync.failedMessage',
    confirm: 'field.home.sync.retryCta',
  },
}

type FieldSyncDialogProps = { prompt: FieldSyncPrompt; onConfirm: () => void; onCancel: () => void }

/** What a driver is asked before a synchronisation in the field, and after one that came to nothing. */
export function FieldSyncDialog({ prompt, onConfirm, onCancel }: FieldSyncDialogProps) {
  const { colors } = useAppTheme()
  // Leaving here also narrows the type, which makes the lookup in questions valid. The theme hook
  // stays above this line, since hooks must run in the same order on each render.
  if (prompt === FieldSyncPrompt.None) return null
  const { icon, message, confirm } = questions[prompt]
  return (
    <DialogModal
      visible
      icon={icon}
      content={t(message)}
      cancelLabel={t('field.home.sync.cancelCta')}
      confirmLabel={t(confirm)}
      confirmButtonColor={colors.primary}
      onCancel={onCancel}
      onConfirm={onConfirm}
    />
  )
}
