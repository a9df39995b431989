/*
 * Holds the state and rules of the change-password form and sends the request. submit lets the
 * form check its values, then passes two of the three passwords to the mutation. Success leaves
 * the screen with a toast, while a failure ends in a toast or in an error at the field that caused
 * it.
 */
import { useNavigation } from '@react-navigation/native'
import { PASSWORD_MIN_LENGTH } from '@/app/core/config'
import { t } from '@/app/core/texts'
import { useSentry } from '@/app/frame/crash-reports'
import { checkPassword, useForm } from '@/app/kit/forms'
import { checkIsNetworkError, useCustomToast } from '@/app/kit/toasts'
import { getHttpStatus, useUserAuthenticationControllerChangePassword } from '@/client'

/**
 * The status that onError takes to mean that the current password was wrong.
 */
const WRONG_PASSWORD = 403

export function useChangePasswordForm() {
  const copy = useChangePasswordCopy()
  const navigation = useNavigation()
  const { showInfoToast, showErrorToast, showNoInternetToast } = useCustomToast()
  const { capture } = useSentry('ChangePasswordScreen')
  const form = useForm({
    checks: {
      currentPassword: checkPassword,
      newPassword: checkPassword,
      // The general check comes first, so the mismatch text shows only for a value that passes it.
      // This check also reads newPassword, so a later edit there can change its outcome; that is
      // why checkedAlong ties the two fields.
      confirmPassword: (repeated, { newPassword }) =>
        checkPassword(repeated) ?? (repeated === newPassword ? undefined : copy.notMatchErrorLabel),
    },
    checkedAlong: { newPassword: 'confirmPassword' },
  })
  const { mutate, isPending } = useUserAuthenticationControllerChangePassword({
    onSuccess() {
      // Whoever has left by now would lose the screen that they are on.
      if (navigation.isFocused()) navigation.goBack()
      // Stands outside the focus check: somebody who has moved on to another screen still learns
      // that the password was changed.
      showInfoToast(copy.toastMessage)
    },
    // The order goes from the expected to the unexpected. A lost connection and a wrong password
    // return early, so only what is left reaches capture and the general toast.
    onError(error) {
      if (checkIsNetworkError(error)) return showNoInternetToast()
      if (getHttpStatus(error) === WRONG_PASSWORD) return form.setError('currentPassword', copy.wrongPasswordLabel)
      capture(error, { action: 'changePassword' })
      showErrorToast(copy.failedLabel)
    },
  })
  // One short field is enough. If the minimum were 8, lengths of 8, 8 and 7 would still keep the
  // button disabled.
  const isTooShort = Object.values(form.values).some(password => password.length < PASSWORD_MIN_LENGTH)
  const isDisabled = isPending || isTooShort

  const submit = () => {
    const passwords = isDisabled ? undefined : form.submit()
    if (!passwords) return
    const { currentPassword, newPassword } = passwords
    // The repetition stays behind: it only guards against typing errors, and the request has no
    // use for it.
    mutate({ data: { currentPassword, newPassword } })
  }
  return { form, submit, isPending, isDisabled }
}

const TEXTS = 'general.settings.changePasswordScreen'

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
