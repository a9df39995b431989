import type { z } from 'zod'
import { err, ok, type Result, type ResultAsync, RuntimeError } from '@/domain/kernel'
import { HttpService, type HttpSetup, type ServiceRequest } from './HttpService'
import type { Answer } from './send'

let service: HttpService | undefined

/** Makes the process's way to the server. */
export function connectHttpService(setup: HttpSetup): void {
  service = new HttpService(setup)
}

function getService(): HttpService {
  if (service) return service
  throw new RuntimeError('The HTTP service is not connected')
}

export const setSession = (accessToken?: string): void => getService().setSession(accessToken)
export const clearSession = (): ResultAsync<void> => getService().clearSession()

/** The process's way to the server. Gives the whole answer. */
export const xhrService = {
  request: (request: ServiceRequest): ResultAsync<Answer> => getService().request(request),
}

/** The answer's body, as it comes. */
export const xhrServiceInstance = (request: ServiceRequest): ResultAsync<unknown> =>
  xhrService.request(request).map(({ data }) => data)

/** The answer's body, once it is what the schema says. */
export function ask<Body>(request: ServiceRequest, schema: z.ZodType<Body>): ResultAsync<Body> {
  return xhrServiceInstance(request).andThen((data): Result<Body> => {
    const body = schema.safeParse(data)
    if (body.success) return ok(body.data)
    const { method, path } = request
    return err(new RuntimeError('The server gave an unexpected answer', { method, path, cause: body.error }))
  })
}

/** For answers whose body says nothing. */
export function tell(request: ServiceRequest): ResultAsync<void> {
  return xhrService.request({ ...request, ignoresBody: true }).map(() => undefined)
}
