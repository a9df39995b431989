/*
 * Looks up the texts of the sign-in screen on each call.
 */
import { t } from '@/app/core/texts'

export const useSigninScreenCopy = () => ({
  emailLabel: t('auth.signin.email'),
  passwordLabel: t('auth.signin.password'),
  ctaLabel: t('auth.signin.cta'),
  signinErrorLabel: t('auth.signin.signinError'),
})
