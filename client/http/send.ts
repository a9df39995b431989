import { asyncResult, err, ok, type ResultAsync } from '@/domain/kernel'
import { HttpError, NETWORK_ERROR } from './HttpError'

export interface Request {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE'
  /** Where the request goes, as it may stand in a log. */
  path: string
  headers?: Record<string, string>
  body?: string | FormData
  timeoutMs: number
  /**
   * Gives up when nothing came from the server for so long, once the request had time to get there. Without it, only the
   * whole request is limited.
   */
  silenceMs?: number
  signal?: AbortSignal
}

export interface Answer<T = unknown> {
  status: number
  data: T
}

/** On the slowest line that people still use. */
const CHARACTERS_SENT_PER_MS = 2

const sendingMs = ({ body }: Request) => (typeof body === 'string' ? body.length / CHARACTERS_SENT_PER_MS : 0)

/** One request, from its first byte to the last one of its answer. Only a status from 200 to 299 is a success. */
export function send<T>(
  url: string,
  request: Request,
  read: (response: Response, onPiece?: () => void) => Promise<T>,
): ResultAsync<Answer<T>> {
  const { method, path, headers, body, timeoutMs, silenceMs, signal } = request
  const attempt = new AbortController()
  const abort = () => attempt.abort()
  const fail = (message: string, details: { status?: number; cause?: unknown }) =>
    err(new HttpError(message, { method, path, ...details }))

  return asyncResult(async () => {
    const timer = setTimeout(abort, timeoutMs)
    let silence = setTimeout(abort, silenceMs ? sendingMs(request) + silenceMs : timeoutMs)
    const hear = () => {
      clearTimeout(silence)
      silence = setTimeout(abort, silenceMs ?? timeoutMs)
    }
    signal?.addEventListener('abort', abort)
    if (signal?.aborted) abort()
    try {
      const response = await fetch(url, { method, headers, body, signal: attempt.signal })
      hear()
      const { status } = response
      if (response.ok) {
        const data = await read(response, silenceMs ? hear : undefined)
        // A handset ends a cancelled answer like one that is whole.
        if (attempt.signal.aborted) throw new Error('Cancelled before the end of the answer')
        return ok({ status, data })
      }
      // A connection is free for the next request only once its answer was read.
      await response.text().catch(() => {})
      return fail(`The server answered ${status}`, { status })
    } catch (cause) {
      return fail(signal?.aborted ? 'Query was cancelled' : NETWORK_ERROR, { cause })
    } finally {
      clearTimeout(timer)
      clearTimeout(silence)
      signal?.removeEventListener('abort', abort)
    }
  })
}
