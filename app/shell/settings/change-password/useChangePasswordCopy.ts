/*
 * Gathers the texts for changing a password, from the title to the error messages, under one
 * common key prefix.
 */
import { PASSWORD_MIN_LENGTH } from '@/app/core/config'
import { t } from '@/app/core/texts'

const TEXTS = 'general.settings.changePasswordScreen'

/**
 * The hint is given PASSWORD_MIN_LENGTH as a parameter, so the number people read follows the
 * configured one.
 */
export const useChangePasswordCopy = () => ({
  titleLabel: t(`${TEXTS}.title`),
  hintLabel: t(`${TEXTS}.hint`, { passwordLength: PASSWORD_MIN_LENGTH }),
  currentPasswordLabel: t(`${TEXTS}.currentPasswordLabel`),
  newPasswordLabel: t(`${TEXTS}.newPasswordLabel`),
  confirmPasswordLabel: t(`${TEXTS}.confirmPasswordLabel`),
  ctaLabel: t(`${TEXTS}.ctaLabel`),
  toastMessage: t(`${TEXTS}.toastMessage`),
  failedLabel: t(`${TEXTS}.failedLabel`),
  notMatchErrorLabel: t(`${TEXTS}.notMatchErrorLabel`),
  wrongPasswordLabel: t(`${TEXTS}.wrongPasswordLabel`),
})
