import { useQueryClient } from '@tanstack/react-query'
import { useRef } from 'react'
import { t } from '@/app/core/texts'
import { useSentry } from '@/app/frame/crash-reports'
import { checkIsNetworkError, useCustomToast, useOnNetworkError } from '@/app/kit/toasts'
import { getHttpStatus, useUserAuthenticationControllerSigninByEmail } from '@/client'
import { openSession } from '../session/openSession'
import type { Credentials } from './SigninForm'

const RETRY_PAUSE_MS = 500
/** A line that neither answers nor breaks would keep the person waiting for minutes. */
const PATIENCE_MS = 25_000
const TOO_MANY_REQUESTS = 429

/** The server has looked at what was typed, and refuses it. */
const isRefusal = (error: Error) => {
  const status = getHttpStatus(error) ?? 0
  return status >= 400 && status < 500 && status !== TOO_MANY_REQUESTS
}

/** A refused password is sent once more, a silent server asked five times more, and one with too much to do never. */
const retriesAfter = (error: Error) => {
  if (getHttpStatus(error) === TOO_MANY_REQUESTS) return 0
  return isRefusal(error) ? 1 : 5
}

const mayRetry = (failures: number, error: Error, startedAtMs: number) =>
  failures < retriesAfter(error) && Date.now() - startedAtMs < PATIENCE_MS

export function useSignin() {
  const answers = useQueryClient()
  const { capture } = useSentry('useSignin')
  const { onNetworkError } = useOnNetworkError()
  const { showErrorToast } = useCustomToast()
  const startedAtMs = useRef(0)
  const { mutate, isPending, error } = useUserAuthenticationControllerSigninByEmail({
    retry: (failures, failure) => mayRetry(failures, failure, startedAtMs.current),
    retryDelay: RETRY_PAUSE_MS,
    onSuccess: ({ tokens }) =>
      openSession({ accessToken: tokens.access.token, refreshToken: tokens.refresh.token }, answers),
    onError(failure) {
      if (isRefusal(failure)) return
      if (checkIsNetworkError(failure)) return onNetworkError(failure)
      capture(failure)
      showErrorToast(t('auth.signin.failedLabel'))
    },
  })

  return {
    signin(credentials: Credentials) {
      startedAtMs.current = Date.now()
      mutate({ data: credentials })
    },
    isSigningIn: isPending,
    /** All other failures are told in a message, and say nothing about what was typed. */
    isRefused: error !== null && isRefusal(error),
  }
}
