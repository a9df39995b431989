import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { StaticHandler } from '../staticFiles'
import type { Answer } from './answering'
import { admitOwnPages } from './crossOrigin'
import { send } from './Reply'

interface Listener {
  port: number
  /** By the beginnings of the paths that they answer. */
  answers: Readonly<Record<string, Answer>>
  /** Serves what is left. */
  serveApp: StaticHandler
}

export interface Listening {
  address: string
  /** Ends when every request that was begun has done its work. */
  stop(): Promise<void>
}

/** Sending a day's photos over a bad line takes its time; handsets give up after as long. */
const REQUEST_TIMEOUT_MS = 600_000

/** Answers on the loopback address alone. */
export function listen({ port, answers, serveApp }: Listener): Promise<Listening> {
  const working = new Set<Promise<void>>()
  const server = createServer({ requestTimeout: REQUEST_TIMEOUT_MS }, (request, response) => {
    if (admitOwnPages(request, response)) return
    const path = Object.keys(answers).find(beginning => request.url?.startsWith(beginning))
    const answer = path && answers[path]
    if (answer) {
      const work = reply(answer, request, response).finally(() => working.delete(work))
      working.add(work)
    } else if (!serveApp(request, response)) response.writeHead(404).end()
  })

  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, '127.0.0.1', () =>
      resolve({
        address: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
        async stop() {
          const closed = new Promise(done => server.close(done))
          server.closeAllConnections()
          await Promise.all([closed, ...working])
        },
      }),
    )
  })
}

async function reply(answer: Answer, request: IncomingMessage, response: ServerResponse) {
  try {
    const given = await answer(request)
    if (given) send(response, given)
    else request.socket.destroy()
  } catch (error) {
    console.error(request.method, request.url, error)
    request.socket.destroy()
  }
}
