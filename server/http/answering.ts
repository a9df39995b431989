import type { IncomingMessage } from 'node:http'
import { asyncResult } from '@/domain'
import { Call } from './Call'
import { Refusal } from './Refusal'
import { type Reply, refuseWith, replyWith } from './Reply'
import { type Routes, routeFinder } from './routes'

/** Without a reply the connection breaks off. */
export type Answer = (request: IncomingMessage) => Promise<Reply | undefined>

/** Answers with what the request's route gives. What no route foresaw is told here, and not to the caller. */
export function answering(routes: Routes): Answer {
  const findRoute = routeFinder(routes)
  return async request => {
    const [path = '', query] = (request.url ?? '').split('?')
    const route = findRoute(`${request.method} ${path}`)
    if (!route) return refuseWith(new Refusal(404, 'There is nothing here'))

    const call = new Call(request, route.params, new URLSearchParams(query))
    const outcome = await asyncResult(async () => route.handler(call))
    return outcome.match(replyWith, error => {
      if (error instanceof Refusal) return refuseWith(error)
      console.error(request.method, path, error)
      return refuseWith(new Refusal(500, 'The server failed'))
    })
  }
}
