import { asyncResult, err, ok, type Result, type ResultAsync } from '@/domain/kernel'
import { getHttpStatus, HttpError, isRenewalRefused } from './HttpError'
import { type KeyValueStore, SESSION_KEYS } from './KeyValueStore'
import { readJson } from './readJson'
import { NoRefreshToken, renewTokens } from './renewTokens'
import { maskSecrets, type RequestLog } from './requestLog'
import { type Answer, type Request, send } from './send'

export interface HttpSetup {
  /** The server's origin. */
  baseUrl: string
  /** The application's version, for the server's records. */
  version: string
  keyValueStore: KeyValueStore
  /** Set in development builds: gets every request and its answer, without their secrets. */
  logRequest?: RequestLog
  onTokenRenewed(accessToken: string): void
  /** The session is over, and nothing of it is left on the device. */
  onSessionClosed(): void
}

export interface ServiceRequest extends Omit<Request, 'headers' | 'body' | 'timeoutMs'> {
  query?: Record<string, string>
  /** Sent as JSON; a form as it is. */
  body?: unknown
  timeoutMs?: number
  /** The answer's body is of no interest, whatever its form. */
  ignoresBody?: boolean
}

/** A synchronisation on a bad line takes its time. */
const DEFAULT_TIMEOUT_MS = 600_000
/** Every other request waits for it, and somebody for each of those. */
const RENEWAL_TIMEOUT_MS = 15_000

/** The way to the server: every request carries the session, and a session whose token ran out is renewed on the way. */
export class HttpService {
  private session = { authorization: '' }
  private renewal?: ResultAsync<void> = undefined

  constructor(private readonly setup: HttpSetup) {}

  request(request: ServiceRequest): ResultAsync<Answer> {
    return asyncResult(() => this.requestInSession(request))
  }

  /** An absent or empty token leaves the requests without one. */
  setSession(accessToken?: string): void {
    this.session = { authorization: accessToken ? `Bearer ${accessToken}` : '' }
  }

  clearSession(): ResultAsync<void> {
    this.setSession()
    return this.setup.keyValueStore.remove(Object.values(SESSION_KEYS)).andFinally(() => this.setup.onSessionClosed())
  }

  private async requestInSession(request: ServiceRequest, hasRenewed = false): Promise<Result<Answer>> {
    const sentWith = this.session.authorization
    const answer = await this.sendOnce(request, sentWith)
    const isRefused = answer.isErr() && getHttpStatus(answer.error) === 401
    if (!isRefused || hasRenewed || request.path.includes('/refresh-token')) return answer

    if (this.renewal) {
      const renewed = await this.renewal
      return renewed.isErr() ? err(renewed.error) : this.requestInSession(request)
    }
    // A renewal came to its end while this request was under way.
    const { authorization } = this.session
    if (authorization && authorization !== sentWith) return this.requestInSession(request)

    this.renewal = this.renewSession().andFinally(() => {
      this.renewal = undefined
    })
    const renewed = await this.renewal
    if (renewed.isOk()) return this.requestInSession(request, true)
    return renewed.error instanceof NoRefreshToken ? answer : err(renewed.error)
  }

  private renewSession(): ResultAsync<void> {
    const { session } = this
    const { authorization } = session
    session.authorization = ''
    const isWanted = () => this.session === session

    return asyncResult(async () => {
      const accessToken = await renewTokens(this.setup.keyValueStore, {
        refresh: refreshToken => {
          const path = '/api/v1/auth/refresh-token'
          const timeoutMs = RENEWAL_TIMEOUT_MS
          return this.request({ method: 'POST', path, body: { refreshToken }, timeoutMs }).map(({ data }) => data)
        },
        isWanted,
        onRenewed: this.setup.onTokenRenewed,
      })
      if (accessToken.isOk()) {
        this.setSession(accessToken.value)
        return ok()
      }
      const { error } = accessToken
      const goesOn = error instanceof HttpError && !isRenewalRefused(error)
      // The old token may still do. A session that somebody opened meanwhile is not ours to close.
      if (goesOn) session.authorization = authorization
      else if (isWanted()) await this.clearSession()
      return err(error)
    })
  }

  private sendOnce(request: ServiceRequest, authorization: string): ResultAsync<Answer> {
    const { baseUrl, version, logRequest } = this.setup
    const { query, body, ignoresBody, timeoutMs = DEFAULT_TIMEOUT_MS, ...rest } = request
    const address = `${baseUrl.replace(/\/$/, '')}${rest.path}${query ? `?${new URLSearchParams(query)}` : ''}`
    const isForm = body instanceof FormData
    const headers: Record<string, string> = {
      Expires: '0',
      Pragma: 'no-cache',
      'Cache-Control': 'no-cache',
      'X-User-Agent': `TAPRO/op/${version}`,
      ...(authorization && { Authorization: authorization }),
      // A form's own header names its boundary, which only the platform knows.
      ...(body !== undefined && !isForm && { 'Content-Type': 'application/json' }),
    }
    const sent = { ...rest, headers, timeoutMs, body: isForm || body === undefined ? body : JSON.stringify(body) }
    logRequest?.('request: ', maskSecrets({ ...request, headers }))
    return send(address, sent, ignoresBody ? skipBody : readJson).andTee(answer =>
      logRequest?.('response: ', maskSecrets(answer)),
    )
  }
}

async function skipBody(response: Response): Promise<undefined> {
  await response.text()
}
