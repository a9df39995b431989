/*
 * Picks the header's default title by scan state and supplies its default hint.
 */
import { t } from '@/app/core/texts'

export const useScanListHeaderCopy = (isScanned: boolean) => ({
  defaultTitleLabel: t(isScanned ? 'general.scanList.titleScanned' : 'general.scanList.titlePending'),
  defaultHintLabel: t('general.scanList.hint'),
})
