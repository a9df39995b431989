/*
 * Looks up the scanner's texts for a missing permission and an invalid code.
 */
import { t } from '@/app/core/texts'

export const useQRScannerCopy = () => ({
  noPermissionHint: t('general.qrScanner.noPermissionHint'),
  invalidQrCodeError: t('general.qrScanner.invalidQrCodeError'),
})
