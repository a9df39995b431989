import { xhrService } from '@/client'
import { sleep } from '@/domain/kernel'

const TIMEOUT_MS = 3000

/** Whether the server answers soon enough to be worth a synchronisation. A network alone says little in the field. */
export const hasInternetConnection = async (): Promise<boolean> => {
  const timer = sleep(TIMEOUT_MS)
  const answer = xhrService
    .request({ method: 'GET', path: '/api/v1/status', timeoutMs: TIMEOUT_MS })
    .map(({ status, data }) => status === 200 && (data as { status?: unknown } | undefined)?.status === true)
  // The request may take longer than its own limit, when the session must be renewed first.
  const isReachable = await Promise.race([answer.then(reached => reached.unwrapOr(false)), timer.then(() => false)])
  timer.abort()
  return isReachable
}
