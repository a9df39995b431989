/*
 * Looks up the texts of the code dialog; the failure text takes its reason when called.
 */
import { t } from '@/app/core/texts'

export const useQrCodeDialogCopy = () => ({
  closeCtaLabel: t('general.qrCode.closeCta'),
  printCtaLabel: t('general.qrCode.printCta'),
  printFailedLabel: (reason: string) => t('general.qrCode.printFailedLabel', { reason }),
  noPermissionLabel: t('general.qrCode.noPermissionLabel'),
})
