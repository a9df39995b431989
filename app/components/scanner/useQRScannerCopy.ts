/*
 * Looks up the scanner's texts for missing permission and invalid codes.
 */
import { t } from '@/app/shell/core/texts'

export const useQRScannerCopy = () => ({
  noPermissionHint: t('general.qrScanner.noPermissionHint'),
  invalidQrCodeError: t('general.qrScanner.invalidQrCodeError'),
})
