/*
 * Holds the requests that begin, renew and end a session, and those around passwords and verified
 * addresses. Requests sent through `ask` have their answer read against `TokensAnswerSchema`,
 * while `tell` and `xhrServiceInstance` are given no schema here. Four of the requests are also
 * wrapped by `mutationOf`, which yields an options getter and a hook for screens.
 */
import { mutationOf, withData } from '../answerCache'
import { TokensAnswerSchema } from '../records'
import { ask, tell, xhrServiceInstance } from '../xhrService'

/** Somebody waits in front of a form. */
const FORM_TIMEOUT_MS = 30_000

/**
 * Gives the access and refresh tokens, both of which must be filled texts for the answer to fit
 * the schema.
 */
export const userAuthenticationControllerSigninByEmail = (
  body: { email: string; password: string },
  signal?: AbortSignal,
) =>
  ask(
    { method: 'POST', path: '/api/v1/auth/signin/email', body, signal, timeoutMs: FORM_TIMEOUT_MS },
    TokensAnswerSchema,
  )

export const userAuthenticationControllerSignInByLoginToken = (body: unknown, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'POST', path: '/api/v1/auth/signin/token', body, signal })

/**
 * A caller that can't wait as long as a form may pass its own `timeoutMs`; left out, it is 30
 * seconds.
 */
export const userAuthenticationControllerRefreshToken = (
  body: { refreshToken: string },
  signal?: AbortSignal,
  timeoutMs = FORM_TIMEOUT_MS,
) => ask({ method: 'POST', path: '/api/v1/auth/refresh-token', body, signal, timeoutMs }, TokensAnswerSchema)

export const userAuthenticationControllerVerifyEmail = (query?: Record<string, string>, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'GET', path: '/api/v1/auth/verify-email', query, signal })

export const userAuthenticationControllerResendVerificationEmail = (body: unknown, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'POST', path: '/api/v1/auth/resend-verification-email', body, signal })

export const userAuthenticationControllerSendPasswordResetEmail = (body: unknown, signal?: AbortSignal) =>
  xhrServiceInstance({ method: 'POST', path: '/api/v1/auth/send-password-reset-email', body, signal })

/** 403 says that the current password is wrong. */
export const userAuthenticationControllerChangePassword = (
  body: { currentPassword: string; newPassword: string },
  signal?: AbortSignal,
) => tell({ method: 'POST', path: '/api/v1/auth/change-password', body, signal, timeoutMs: FORM_TIMEOUT_MS })

export const userAuthenticationControllerLogout = (body: { refreshToken: string }, signal?: AbortSignal) =>
  tell({ method: 'POST', path: '/api/v1/auth/logout', body, signal, timeoutMs: FORM_TIMEOUT_MS })

/**
 * The pair is taken apart by position: the options getter comes first, the hook second. Variables
 * arrive as `{ data: { email, password } }`, and `withData` hands on only the inner body.
 */
export const [
  getUserAuthenticationControllerSigninByEmailMutationOptions,
  useUserAuthenticationControllerSigninByEmail,
] = mutationOf('userAuthenticationControllerSigninByEmail', withData(userAuthenticationControllerSigninByEmail))

/**
 * `withData` passes neither a signal nor a timeout, so a renewal sent through this hook runs with
 * the default limit.
 */
export const [getUserAuthenticationControllerRefreshTokenMutationOptions, useUserAuthenticationControllerRefreshToken] =
  mutationOf('userAuthenticationControllerRefreshToken', withData(userAuthenticationControllerRefreshToken))

export const [
  getUserAuthenticationControllerChangePasswordMutationOptions,
  useUserAuthenticationControllerChangePassword,
] = mutationOf('userAuthenticationControllerChangePassword', withData(userAuthenticationControllerChangePassword))

export const [getUserAuthenticationControllerLogoutMutationOptions, useUserAuthenticationControllerLogout] = mutationOf(
  'userAuthenticationControllerLogout',
  withData(userAuthenticationControllerLogout),
)
