import { useQueryClient } from '@tanstack/react-query'
import { checkIsNetworkError, useOnNetworkError } from '@/app/kit/toasts'
import { getHttpStatus, useUserAuthenticationControllerSigninByEmail } from '@/client'
import { openSession } from '../session/openSession'
import type { Credentials } from './SigninForm'

const RETRY_PAUSE_MS = 500

/** A refused password is sent once more, a silent server asked five times more. */
const mayRetry = (failures: number, error: Error) => {
  const status = getHttpStatus(error) ?? 0
  return failures < (status >= 400 && status < 500 ? 1 : 5)
}

export function useSignin() {
  const answers = useQueryClient()
  const { onNetworkError } = useOnNetworkError()
  const { mutate, isPending, error } = useUserAuthenticationControllerSigninByEmail({
    retry: mayRetry,
    retryDelay: RETRY_PAUSE_MS,
    onSuccess: ({ tokens }) =>
      openSession({ accessToken: tokens.access.token, refreshToken: tokens.refresh.token }, answers),
    onError: failure => onNetworkError(failure),
  })

  return {
    signin: (credentials: Credentials) => mutate({ data: credentials }),
    isSigningIn: isPending,
    /** The network's failures are told in a toast, and say nothing about what was typed. */
    isRefused: error !== null && !checkIsNetworkError(error),
  }
}
