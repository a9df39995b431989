import { t } from '@/app/core/texts'
import { useAppTheme } from '@/app/core/theme'
import { DialogModal } from '@/app/kit/dialogs'

/** Tells what went wrong, for as long as there is something to tell. */
export function ErrorDialog({ error, onClose }: { error?: string; onClose: () => void }) {
  const { colors } = useAppTheme()
  return (
    <DialogModal
      visible={error !== undefined}
      icon="alert-circle"
      iconColor={colors.error}
      title={t('general.nfcTags.errorDialogTitle')}
      content={error}
      confirmLabel={t('general.nfcTags.errorDialogCta')}
      confirmButtonColor={colors.primary}
      onConfirm={onClose}
    />
  )
}
