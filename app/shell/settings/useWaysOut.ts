import { useState } from 'react'
import { useSelector } from 'react-redux'
import { readTokens } from '@/app/core/session'
import { logout } from '@/app/core/session/logout'
import { selectIsAuthenticated, selectUserId, store } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { useSentry } from '@/app/frame/crash-reports'
import { checkIsNetworkError, useCustomToast, useOnNetworkError } from '@/app/kit/toasts'
import { isAccessTokenExpired, TaproSdk, userAuthenticationControllerLogout, userProfileControllerMe } from '@/client'
import { asyncResult, type ResultAsync, sleep } from '@/domain/kernel'

const GOODBYE_MS = 1500
const SYNC_WAIT_MS = 5000

/** Both end in a new start of the application, which takes a moment. */
export function useWaysOut() {
  const userId = useSelector(selectUserId)
  const { capture } = useSentry('SettingsScreen')
  const { onNetworkError } = useOnNetworkError()
  const { showErrorToast } = useCustomToast()
  const [isLeaving, setIsLeaving] = useState(false)

  const leave = async (way: () => Promise<void>) => {
    if (isLeaving) return
    setIsLeaving(true)
    await way().finally(() => setIsLeaving(false))
  }

  const tellStillSignedIn = (error: Error) => {
    if (checkIsNetworkError(error)) return onNetworkError(error)
    // The server may have refused the session itself, and then it's closed already.
    if (!selectIsAuthenticated(store.getState())) return
    capture(error, { action: 'logout' })
    showErrorToast(t('general.settings.logoutDialog.failedLabel'))
  }

  /** Ends the session on the server too. When that fails, the person stays signed in. */
  const logOut = async () => {
    const ended = await endServerSession()
    if (ended.isErr()) return tellStillSignedIn(ended.error)
    await sleep(GOODBYE_MS)
    await logout()
  }

  /** Erases what the person has on this device. It needs no network. */
  const reset = async () => {
    if (!userId) return
    // A synchronisation that still runs would put back half of what is erased.
    await Promise.race([TaproSdk.client.waitForSync(), sleep(SYNC_WAIT_MS)])
    const erased = await TaproSdk.eraseUserData(userId)
    if (erased.isErr()) capture(erased.error)
    await logout()
  }

  return { isLeaving, logOut: () => void leave(logOut), reset: () => void leave(reset) }
}

const endServerSession = (): ResultAsync<void> =>
  asyncResult(async () => {
    const { accessToken } = await readTokens().unwrapOr({ accessToken: '' })
    // An expired pair is renewed on the way of any request. The one that ends the session must name the new pair.
    if (isAccessTokenExpired(accessToken)) await userProfileControllerMe()
    return readTokens().andThen(({ refreshToken }) => userAuthenticationControllerLogout({ refreshToken }))
  })
