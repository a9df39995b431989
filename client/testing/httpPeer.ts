import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { buffer } from 'node:stream/consumers'
import { afterAll } from 'vitest'

export interface PeerRequest {
  method: string
  path: string
  authorization: string
  headers: NodeJS.Dict<string | string[]>
  text: string
  // biome-ignore lint/suspicious/noExplicitAny: a test reads what it knows to be there
  json: any
}

export interface PeerAnswer {
  status?: number
  json?: unknown
  text?: string
  /** Cuts the line in place of an answer. */
  isCut?: boolean
}

/** A server on the loopback address that answers as a test says, until the tests of the file are over. */
export async function startPeer(answer: (request: PeerRequest) => PeerAnswer | Promise<PeerAnswer>) {
  const requests: PeerRequest[] = []
  const server = createServer(async (incoming, outgoing) => {
    const text = (await buffer(incoming)).toString()
    const { method = '', url: path = '', headers } = incoming
    const isJson = headers['content-type'] === 'application/json'
    const authorization = headers.authorization ?? ''
    const request = { method, path, headers, authorization, text, json: isJson ? JSON.parse(text) : undefined }
    requests.push(request)
    const { status = 200, json, text: body = JSON.stringify(json), isCut } = await answer(request)
    if (isCut) outgoing.destroy()
    else outgoing.writeHead(status).end(body)
  })
  server.listen(0, '127.0.0.1')
  await once(server, 'listening')
  afterAll(() => {
    server.close()
    server.closeAllConnections()
  })
  return { baseUrl: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, requests }
}
