import { RuntimeError } from '@/domain/kernel'

interface FailedRequest {
  method: string
  path: string
  status?: number
  cause?: unknown
}

/**
 * A request that got no answer, or an answer that refuses it. It ends up in logs and crash reports, so it names the
 * request but carries neither its headers nor any body: there the tokens and passwords are.
 */
export class HttpError extends RuntimeError<FailedRequest> {
  /** Absent when no answer came: no network, the time ran out, or the request was cancelled. */
  readonly response?: { readonly status: number }

  constructor(message: string, request: FailedRequest) {
    super(message, request)
    if (request.status !== undefined) this.response = { status: request.status }
  }
}

/** People are told about this one by its message. */
export const NETWORK_ERROR = 'Network Error'

export const getHttpStatus = (error: unknown): number | undefined =>
  error instanceof HttpError ? error.response?.status : undefined

/** Whether the server refused who asked. */
export function isAuthHttpError(error: unknown): boolean {
  const status = getHttpStatus(error)
  return status === 401 || status === 403
}

/** Whether the server refused to renew a session. Any other answer, such as "too many requests", says nothing of it. */
export const isRenewalRefused = (error: unknown): boolean => [400, 401, 403].includes(getHttpStatus(error) ?? 0)

/** Whether the same request may well succeed a little later. */
export function isTransientHttpError(error: unknown): boolean {
  return error instanceof HttpError && (error.response?.status ?? 500) >= 500
}
