/*
 * Joins the state and the checks of the form with the sign-in request. The typed values decide
 * whether the form may be sent; submit then hands the credentials to signin, and a request under
 * way disables the form until its answer.
 */
import { PASSWORD_MIN_LENGTH } from '@/app/core/config'
import { t } from '@/app/core/texts'
import { checkPassword, type FieldError, MISSING, useForm } from '@/app/kit/forms'
import { useSignin } from './useSignin'

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/

const checkEmail = (email: string): FieldError | undefined => {
  if (email === '') return MISSING
  return EMAIL.test(email) ? undefined : t('auth.signin.emailError')
}

export const useSigninForm = () => {
  const form = useForm({ checks: { email: checkEmail, password: checkPassword } })
  const { signin, isSigningIn, isRefused } = useSignin()
  const { values, errors } = form
  const isComplete = values.email !== '' && values.password.length >= PASSWORD_MIN_LENGTH
  const hasErrors = errors.email !== undefined || errors.password !== undefined
  const isDisabled = isSigningIn || !isComplete || hasErrors

  const submit = () => {
    // Checked here too, because a caller may submit without the button, and a second request could
    // then start during the first.
    if (isDisabled) return
    const credentials = form.submit()
    if (credentials) signin(credentials)
  }
  return { form, submit, isDisabled, isSigningIn, isRefused }
}

export const useSigninScreenCopy = () => ({
  emailLabel: t('auth.signin.email'),
  passwordLabel: t('auth.signin.password'),
  ctaLabel: t('auth.signin.cta'),
  signinErrorLabel: t('auth.signin.signinError'),
})
