/*
 * Gathers the texts of the settings screen and of its two dialogs in one object, looked up through
 * t at each call.
 */
import { t } from '@/app/core/texts'

/**
 * The logout dialog has a confirm label of its own, while the reset dialog answers with the common
 * yes and no.
 */
export const useSettingsScreenCopy = () => ({
  titleLabel: t('general.settings.title'),
  changePasswordLabel: t('general.settings.changePassword'),
  logoutLabel: t('general.settings.logout'),
  roleLockedInFieldLabel: t('general.settings.roleLockedInFieldLabel'),
  logoutDialogTitleLabel: t('general.settings.logoutDialog.title'),
  logoutDialogContentLabel: t('general.settings.logoutDialog.content'),
  logoutDialogConfirmLabel: t('general.settings.logoutDialog.confirmLabel'),
  logoutDialogCancelLabel: t('common.cancel'),
  resetAndLogoutLabel: t('general.settings.resetAndLogout'),
  resetDialogTitleLabel: t('general.settings.resetDialog.title'),
  resetDialogContentLabel: t('general.settings.resetDialog.content'),
  resetDialogConfirmLabel: t('common.yes'),
  resetDialogCancelLabel: t('common.no'),
})
