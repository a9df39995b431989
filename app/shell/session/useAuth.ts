import { useMutation, useQueryClient } from '@tanstack/react-query'
import { useRef } from 'react'
import { checkIsNetworkError, useOnNetworkError } from '@/app/components/toasts'
import { getHttpStatus, userAuthenticationControllerLogout, userAuthenticationControllerSigninByEmail } from '@/client'
import { sleep } from '@/domain/kernel'
import { isAccessTokenExpired, readTokens } from '../core/session'
import { logout } from '../core/session/logout'
import { openSession } from './openSession'
import { refreshTokens } from './restoreSession'

type Credentials = { email: string; password: string }

const RETRY_PAUSE_MS = 500
const GOODBYE_MS = 1500

/** A refused password is sent once more, a silent server asked five times more. */
const mayRetry = (failures: number, error: Error) => {
  const status = getHttpStatus(error) ?? 0
  return failures < (status >= 400 && status < 500 ? 1 : 5)
}

export function useAuth() {
  const answers = useQueryClient()
  const { onNetworkError } = useOnNetworkError()
  const isLoggingOut = useRef(false)

  const { mutate, isPending, error } = useMutation({
    mutationFn: (credentials: Credentials) => userAuthenticationControllerSigninByEmail(credentials)._unwrapOrThrow(),
    retry: mayRetry,
    retryDelay: RETRY_PAUSE_MS,
    // Without a network the request must fail at once, and not wait for one.
    networkMode: 'always',
    // What was asked for holds the password: it goes with the answer.
    gcTime: 0,
    onSuccess: ({ tokens }) =>
      openSession({ accessToken: tokens.access.token, refreshToken: tokens.refresh.token }, answers),
    onError: failure => onNetworkError(failure),
  })

  /** Ends the session on the server too. When that fails, the person stays signed in. */
  const logoutWithApi = async () => {
    if (isLoggingOut.current) return
    isLoggingOut.current = true
    // An expired token would be renewed on the way, and the request would then name the old pair.
    if (isAccessTokenExpired((await readTokens().unwrapOr(noTokens)).accessToken)) await refreshTokens()
    const { refreshToken } = await readTokens().unwrapOr(noTokens)
    const ended = await userAuthenticationControllerLogout({ refreshToken })
    if (ended.isOk()) {
      await sleep(GOODBYE_MS)
      await logout()
    } else {
      onNetworkError(ended.error)
    }
    isLoggingOut.current = false
  }

  return {
    signin: (credentials: Credentials) => mutate(credentials),
    isSigningIn: isPending,
    signinError: error && !checkIsNetworkError(error) ? error.message : '',
    logout,
    logoutWithApi,
  }
}

const noTokens = { accessToken: '', refreshToken: '' }
