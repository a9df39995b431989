/*
 * Wraps the general dialog with a fixed icon and fixed texts. It keeps no state: the parent shows
 * and hides it through `isVisible`, and decides in `onCancel` and `onConfirm` what follows from
 * the answer.
 */
import { t } from '@/app/core/texts'
import { useAppTheme } from '@/app/core/theme'
import { DialogModal } from '@/app/kit/dialogs'

type ScanBackDialogProps = { isVisible: boolean; onCancel: () => void; onConfirm: () => void }

/** Asks before a scan list is thrown away. */
export function ScanBackDialog({ isVisible, onCancel, onConfirm }: ScanBackDialogProps) {
  const { colors } = useAppTheme()
  return (
    <DialogModal
      visible={isVisible}
      icon="arrow-left"
      iconColor={colors.onSurface}
      title={t('general.backDialog.title')}
      content={t('general.backDialog.message')}
      cancelLabel={t('general.backDialog.cancelLabel')}
      confirmLabel={t('general.backDialog.confirmLabel')}
      onCancel={onCancel}
      onConfirm={onConfirm}
    />
  )
}
