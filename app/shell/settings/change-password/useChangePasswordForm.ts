import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { useSentry } from '@/app/components/crash-reports'
import { checkIsNetworkError, useCustomToast } from '@/app/components/toasts'
import { getHttpStatus, userAuthenticationControllerChangePassword } from '@/client'
import { PASSWORD_MIN_LENGTH } from '../../core/config'
import { checkPassword, useForm } from '../../forms'
import { useChangePasswordCopy } from './useChangePasswordCopy'

const WRONG_PASSWORD = 403

export function useChangePasswordForm() {
  const copy = useChangePasswordCopy()
  const navigation = useNavigation()
  const { showInfoToast, showErrorToast, showNoInternetToast } = useCustomToast()
  const { capture } = useSentry('ChangePasswordScreen')
  const [isPending, setIsPending] = useState(false)
  const form = useForm({
    checks: {
      currentPassword: checkPassword,
      newPassword: checkPassword,
      confirmPassword: (repeated, { newPassword }) =>
        checkPassword(repeated) ?? (repeated === newPassword ? undefined : copy.notMatchErrorLabel),
    },
    checkedAlong: { newPassword: 'confirmPassword' },
  })
  const isTooShort = Object.values(form.values).some(password => password.length < PASSWORD_MIN_LENGTH)
  const isDisabled = isPending || isTooShort

  const submit = async () => {
    const passwords = isDisabled ? undefined : form.submit()
    if (!passwords) return
    const { currentPassword, newPassword } = passwords

    setIsPending(true)
    const changed = await userAuthenticationControllerChangePassword({ currentPassword, newPassword })
    setIsPending(false)
    if (changed.isOk()) {
      // Whoever has left by now would lose the screen that they are on.
      if (navigation.isFocused()) navigation.goBack()
      showInfoToast(copy.toastMessage)
    } else if (checkIsNetworkError(changed.error)) {
      showNoInternetToast()
    } else if (getHttpStatus(changed.error) === WRONG_PASSWORD) {
      form.setError('currentPassword', copy.wrongPasswordLabel)
    } else {
      capture(changed.error, { action: 'changePassword' })
      showErrorToast(copy.failedLabel)
    }
  }
  return { form, submit: () => void submit(), isPending, isDisabled }
}
