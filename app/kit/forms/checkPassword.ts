/*
 * Tells whether a password is missing, too short or acceptable.
 */
import { PASSWORD_MIN_LENGTH } from '@/app/core/config'
import { t } from '@/app/core/texts'
import { type FieldError, MISSING } from './useForm'

export const checkPassword = (password: string): FieldError | undefined => {
  if (password === '') return MISSING
  // A password of exactly the minimum length passes.
  if (password.length >= PASSWORD_MIN_LENGTH) return undefined
  return t('auth.signin.passwordError', { passLength: PASSWORD_MIN_LENGTH })
}
