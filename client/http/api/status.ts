import { StatusAnswerSchema } from '../records'
import { ask } from '../xhrService'

export const statusControllerStatus = (signal?: AbortSignal) =>
  ask({ method: 'GET', path: '/api/v1/status', signal }, StatusAnswerSchema)
